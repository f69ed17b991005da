namespace QorvPlatform;

/// <summary>A package that the platform start-up brings up, once and in registration order.</summary>
public interface IModuleContext
{
    /// <summary>Returns without waiting; slow work is started, not awaited.</summary>
    void Initialize();
}
