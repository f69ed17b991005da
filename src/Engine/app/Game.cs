namespace Engine;

/// <summary>
/// What a host needs to know of a game. The five load phases are called once each, in the order in which they stand here.
/// </summary>
public abstract class Game
{
    public abstract string ProductName { get; }
    public abstract string CompanyName { get; }
    public abstract string Identifier { get; }

    /// <summary>The template that is loaded as the first scene.</summary>
    public abstract string FirstScene { get; }

    /// <summary>The assemblies whose code is compiled ahead of its first use.</summary>
    public virtual IEnumerable<System.Reflection.Assembly> Code => [GetType().Assembly];

    /// <summary>The sprite that is the window's icon.</summary>
    public virtual string? Icon => null;

    /// <summary>The window opens in a monitor's shape, not in a phone's.</summary>
    public virtual bool OpensWide => false;

    /// <summary>The first picture. It is made before any load phase, and never enters the world.</summary>
    public virtual SceneObject? MakeSplash() => null;

    /// <summary>Runs on another thread while the window opens, to have code compiled. It must change nothing.</summary>
    public virtual void Rehearse() { }

    public virtual void SubsystemRegistration() { }
    public virtual void AfterAssembliesLoaded() { }
    public virtual void BeforeSplashScreen() { }
    public virtual void BeforeSceneLoad() { }

    /// <summary>The first scene is awake, but none of its components has started.</summary>
    public virtual void AfterSceneLoad() { }
}
