namespace QuibBloom;

/// <summary>Marks an empty cell of the editor's grid.</summary>
[Template("widgets/DefaultBoard")]
public sealed class DefaultBoardHandler : Component, IWidget
{
    protected override void Build() => Object.Add(new Sprite("guide-target") { Width = 1, Alpha = 0.25f });
}
