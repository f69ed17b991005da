/*
 * Offers the languages of the account deletion dialogs in a dropdown. A choice goes to
 * DialogLanguage, which switches the open dialogs and closes the pad; each time the tab is shown,
 * the dropdown is set to the language in use.
 */
namespace QorvModule.ZNConsent;

/// <summary>Shows the deletion dialogs in each of their languages.</summary>
[Template(Name)]
public sealed class AccountDeletionCheatView : PadView
{
    public const string Name = "AccountDeletionCheatView";

    /// <summary>
    /// The dropdown's options are made from this array in the same order, so an index means the
    /// same in both: 1 is Korean.
    /// </summary>
    static readonly AppLanguage[] accountDeletionLanguages = [AppLanguage.English, AppLanguage.Korean, AppLanguage.Japanese];

    readonly Dropdown accountDeletionLanguageDropdown = List("Language", accountDeletionLanguages.Select(one => $"{one}"));

    public static void SelectAccountDeletionLanguage(int index) => DialogLanguage.Choose(accountDeletionLanguages[index]);

    protected override void Build()
    {
        base.Build();
        accountDeletionLanguageDropdown.Changed = SelectAccountDeletionLanguage;
        Rows.Add(Row(accountDeletionLanguageDropdown.Name, accountDeletionLanguageDropdown));
    }

    protected override void OnEnable() =>
        accountDeletionLanguageDropdown.Selected = Array.IndexOf(accountDeletionLanguages, DialogLanguage.Current);
}
