namespace QuibBloom;

/// <summary>Not available yet: tells which advert an install came from. It starts nothing.</summary>
public sealed class AppsFlyerManager : IModuleContext
{
    public void Initialize()
    {
    }
}
