namespace QuibBloom;

/// <summary>Hides a developer's object unless the profile's cheat flag is on.</summary>
public sealed class ActiveWhen : Component
{
    public bool cheat;

    protected override void Awake() => Object.Active = cheat && Profile.IsEnableCheat;
}
