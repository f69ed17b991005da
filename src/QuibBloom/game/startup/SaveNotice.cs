/*
 * Watch starts one routine that first reports, once, what Preferences found when it read the save,
 * then polls Preferences for trouble with writing for the rest of the run. The message text
 * doubles as the state: the routine remembers the text it told last and speaks again only when
 * SavingTrouble yields a different one.
 */
namespace QuibBloom;

/// <summary>Tells the player that the save was damaged, and whenever it cannot be written any more.</summary>
public static class SaveNotice
{
    const string CannotSave = "Your progress cannot be saved right now. Is the disk full, or the save folder locked? "
        + "The game keeps trying. If you close it before it succeeds, what you play or buy now is lost.";

    const string Unreachable = "Your saved game cannot be opened, so a new one has started. The old one is untouched, "
        + "and nothing you play or buy now is saved. Check the save folder, then start again.";

    const string ShutOut = "Your saved game could not be opened when the game started, so you are playing an older copy. "
        + "Nothing you play or buy now is saved. Please start again.";

    /// <summary>
    /// IsShutOut counts only while IsFailing holds; null means that saving works.
    /// </summary>
    static string? SavingTrouble => !Preferences.IsFailing ? null : Preferences.IsShutOut ? ShutOut : CannotSave;

    public static void Watch() => TaskManager.StartRoutine(Tell());

    static IEnumerator Tell()
    {
        if (Preferences.Damage == SaveDamage.Unreachable)
        {
            NativeInterface.ShowAlert("Sorry!", Unreachable, "Quit", "Play anyway", QuitIf);
            // Ending here skips the loop, as this alert has already said that nothing will be
            // saved.
            yield break;
        }

        if (Describe(Preferences.Damage) is { } damage)
        {
            NativeInterface.ShowAlert("Damaged save", damage, "OK", _ => { });
        }

        string? told = null;
        var isRead = true;
        while (true)
        {
            // A disk that is full by turns would pile the same words up before somebody who is away.
            yield return Wait.Until(() => isRead && SavingTrouble != told);
            told = SavingTrouble;
            // With no trouble there is no alert to close, so the wait must not hang on one. Full
            // disk, recovery, full disk again gives told = CannotSave, null, CannotSave, and so
            // two alerts, provided the first was closed before the recovery ended.
            isRead = told == null;
            if (told == ShutOut)
            {
                NativeInterface.ShowAlert("Not saved", told, "Quit", "Play anyway", isAsked =>
                {
                    isRead = true;
                    QuitIf(isAsked);
                });
            }
            else if (told != null)
            {
                NativeInterface.ShowAlert("Not saved", told, "OK", _ => isRead = true);
            }
        }
    }

    static void QuitIf(bool isAsked)
    {
        if (isAsked)
        {
            Application.Quit();
        }
    }

    /// <summary>
    /// Null, and so no alert, for any other value; Unreachable would land there too, but Tell deals
    /// with it first.
    /// </summary>
    static string? Describe(SaveDamage damage) => damage switch
    {
        SaveDamage.Restored =>
            "Your saved game was damaged, so its last good copy is back. Your very latest progress may be missing.",
        SaveDamage.PartlyLost => "Your saved game was damaged. All that could be read is kept, but some progress may be missing.",
        SaveDamage.AllLost => "Your saved game was damaged and could not be read, so a new one has started. We are sorry.",
        _ => null,
    };
}
