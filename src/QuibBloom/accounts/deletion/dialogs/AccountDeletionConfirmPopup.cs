/*
 * Ties the player's agreement to a typed word: MayAgree compares the field with the label shown
 * above it, each edit calls ShowWhetherMayAgree, and submitting the field calls Agree.
 */
namespace QorvModule.ZNConsent;

/// <summary>The last step: the player types a word.</summary>
[Template(Name)]
public sealed class AccountDeletionConfirmPopup() : AccountDeletionQuestion("DeleteAgree")
{
    public const string Name = "AccountDeletion/AccountDeletionConfirm";

    // Not translated: the field takes nothing but Latin letters.
    readonly Label confirmAnswer = new("DELETE", Lettering.Heading with { Size = 0.9f, Fill = Palette.Crimson });
    readonly TextField inputField = new(6) { Filter = char.IsAsciiLetter, Limit = 16 };

    /// <summary>
    /// The match is exact, so delete in small letters or DELETEX does not count.
    /// </summary>
    protected override bool MayAgree => inputField.Text == confirmAnswer.Text;

    public void OnInputValueChanged(string text) => ShowWhetherMayAgree();

    protected override void Build()
    {
        inputField.Changed = OnInputValueChanged;
        inputField.Submitted = _ => Agree();
        BuildDialog(AccountDialog.Text("DeleteConfirmText", 1.6f), confirmAnswer, inputField);
    }

    protected override void Start() => inputField.Focus();
}
