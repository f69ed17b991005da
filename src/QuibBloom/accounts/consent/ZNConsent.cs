/*
 * Makes ordinary use of this name a compile error that points to the replacement; the empty bodies
 * ignore their callbacks.
 */
namespace QuibBloom;

/// <summary>Does nothing, and never calls back.</summary>
[Obsolete($"Its name clashed with the module's: use {nameof(ZNConsentHelper)}.", error: true)]
public static class ZNConsent
{
    public static void Begin(Action? callback)
    {
    }

    public static void ShowOptOutAdsSetting(Action? callback)
    {
    }

    public static void BeginATT(Action? callback)
    {
    }
}
