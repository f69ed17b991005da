namespace QuibBloom;

/// <summary>The language of the consent and account dialogs that are open. Each of them has a string table of its own.</summary>
static class DialogLanguage
{
    public static AppLanguage Current =>
        World.Find<FindAndLocalizeAllText>()?.customLocalizationManager.GetLanguage() ?? DeviceLanguage.Current;

    /// <summary>Closes the pad too, so that the result can be seen.</summary>
    public static void Choose(AppLanguage language)
    {
        foreach (var dialog in World.Root.GetAll<FindAndLocalizeAllText>().ToList())
        {
            dialog.customLocalizationManager.ChangeLanguage(language);
            dialog.Object.ArrangeAll();
        }

        CheatPadManager.Instance.CloseCheatPad();
    }
}
