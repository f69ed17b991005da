using System.Reflection;

namespace QorvModule.CheatPad;

/// <summary>Gives a public method without parameters a button on the "Cheat" tab, once its owner is registered.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CheatAttribute(string buttonName) : Attribute
{
    public string ButtonName => buttonName;
}

public sealed record CheatInfo(object caller, MethodInfo method, CheatAttribute attribute);

/// <summary>The actions of the "Cheat" tab, by owner.</summary>
public sealed class CheatManager : Singleton<CheatManager>
{
    readonly OrderedDictionary<object, List<CheatInfo>> cheatInfos = [];

    public void AddCheatButtons(object caller)
    {
        List<CheatInfo> infos = [];
        if (!cheatInfos.TryAdd(caller, infos))
        {
            return;
        }

        foreach (var method in caller.GetType().GetMethods())
        {
            if (method.GetCustomAttribute<CheatAttribute>() is { } attribute)
            {
                EngineLog.Info("attribute: " + attribute.ButtonName);
                infos.Add(new(caller, method, attribute));
            }
        }
    }

    public void RemoveCheatButtons(object caller) => cheatInfos.Remove(caller);

    public List<CheatInfo> GetCheatInfos() => [.. cheatInfos.Values.SelectMany(infos => infos)];
}
