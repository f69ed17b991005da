namespace QorvModule.CheatPad;

/// <summary>Offers a tab to the debug pad.</summary>
public interface ICheatPadViewCreator
{
    string GetTabTitle();

    /// <summary>A template of the pool.</summary>
    string GetTemplateName();
}

/// <summary>The tabs that a pad starts with, and its size.</summary>
public interface ICheatPadInitializer
{
    IReadOnlyList<ICheatPadViewCreator> CheatPadViewCreators { get; }

    /// <summary>The screen that the pad is laid out for: the larger, the smaller the pad.</summary>
    Vector2 ReferenceScale { get; }
}

public sealed class DefaultCheatPadInitializer : ICheatPadInitializer
{
    internal const float Side = 720;

    public IReadOnlyList<ICheatPadViewCreator> CheatPadViewCreators =>
        [new CheatViewCreator(), new SolverViewCreator(), new PlayRecordViewCreator()];

    public Vector2 ReferenceScale => new(Side);
}

public abstract class ViewCreator(string title, string template) : ICheatPadViewCreator
{
    public string GetTabTitle() => title;

    public string GetTemplateName() => template;
}

public sealed class CheatViewCreator() : ViewCreator("Cheat", CheatView.Name);

public sealed class SolverViewCreator() : ViewCreator("Solver", SolverView.Name);

public sealed class PlayRecordViewCreator() : ViewCreator("PlayRecord", PlayRecordView.Name);
