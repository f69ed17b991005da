namespace QuibBloom;

/// <summary>Tells the player, once in a run, that the save was damaged, and once that it cannot be written.</summary>
public static class SaveNotice
{
    const string CannotSave = "Your progress cannot be saved right now. Is the disk full, or the save folder locked? "
        + "The game keeps trying. If you close it before it succeeds, what you play or buy now is lost.";

    const string Unreachable = "Your saved game cannot be opened, so a new one has started. The old one is untouched, "
        + "and nothing you play or buy now is saved. Check the save folder, then start again.";

    public static void Watch() => TaskManager.StartRoutine(Tell());

    static IEnumerator Tell()
    {
        if (Preferences.Damage == SaveDamage.Unreachable)
        {
            NativeInterface.ShowAlert("Sorry!", Unreachable, "Quit", "Play anyway", QuitIf);
            yield break;
        }

        if (Describe(Preferences.Damage) is { } damage)
        {
            NativeInterface.ShowAlert("Damaged save", damage, "OK", _ => { });
        }

        yield return Wait.Until(() => Preferences.IsFailing);
        NativeInterface.ShowAlert("Not saved", CannotSave, "OK", _ => { });
    }

    static void QuitIf(bool isAsked)
    {
        if (isAsked)
        {
            Application.Quit();
        }
    }

    static string? Describe(SaveDamage damage) => damage switch
    {
        SaveDamage.Restored =>
            "Your saved game was damaged, so its last good copy is back. Your very latest progress may be missing.",
        SaveDamage.PartlyLost => "Your saved game was damaged. All that could be read is kept, but some progress may be missing.",
        SaveDamage.AllLost => "Your saved game was damaged and could not be read, so a new one has started. We are sorry.",
        _ => null,
    };
}
