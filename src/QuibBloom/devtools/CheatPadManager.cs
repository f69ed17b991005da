namespace QuibBloom;

/// <summary>Not available yet: the developers' debug pad. There is no pad to add a tab to.</summary>
public sealed class CheatPadManager
{
    public static CheatPadManager Instance { get; } = new();

    public void AddCheatPadView(ICheatPadViewCreator creator, string removeKey, bool isOn)
    {
    }

    public void RemoveCheatPadView(string removeKey)
    {
    }
}

/// <summary>Offers a tab to the debug pad.</summary>
public interface ICheatPadViewCreator
{
    string GetTabTitle();

    string GetPrefabName();
}
