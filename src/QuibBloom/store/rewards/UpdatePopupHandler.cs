/*
 * Pays a fixed set of rewards on the first entry and remembers that in the preferences, while
 * Build lays the same set out as icons with amounts. Claim and the close button merely close the
 * popup. Show does not check IsDue, so that is up to its caller.
 */
namespace QuibBloom;

/// <summary>The gift for updating to one certain version. It is paid as it shows, since it never shows again.</summary>
[Template(Name)]
public sealed class UpdatePopupHandler : Popup
{
    public const string Name = "UpdatePopup";
    public const string Version = "20.1020.00";

    /// <summary>
    /// The heart count is in minutes: Prize.Of turns it into the infinite lives item, and
    /// ShortAmount writes 1440 as 24h.
    /// </summary>
    static readonly (string itemId, int count)[] Rewards =
        [(ItemId.SuperGuide, 1), (ItemId.Rainbow, 1), (Payout.Heart, 1440), (ItemId.Lightning, 1), (ItemId.Fire, 1)];

    /// <summary>
    /// Paired with Rewards by position. Zip stops at the shorter list, so a reward without a place
    /// here would be paid but not shown.
    /// </summary>
    static readonly Vector2[] Places =
        [new(-2.45f, 1.35f), new(-2.45f, -1.05f), new(0, 0.25f), new(2.45f, 1.35f), new(2.45f, -1.05f)];

    /// <summary>
    /// Holds the running version, so each version has its own mark and one left by another version
    /// does not count.
    /// </summary>
    public static string SeenKey => $"UpdatePopupSeen_{Profile.CurrentVersion}";

    public static bool Seen
    {
        get => Preferences.GetInt(SeenKey) == 1;
        set => Preferences.SetInt(SeenKey, value ? 1 : 0);
    }

    /// <summary>The player comes from an older version, however many runs ago.</summary>
    public static bool IsDue => !Seen && Profile.CurrentVersion == Version && Profile.InstallVersion != Version;

    protected override bool SlidesAudibly => false;

    public static void Show(Action? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public override void OnEnterPopup(object param)
    {
        if (Seen)
        {
            return;
        }

        // Set ahead of the payments, so that entering again shows the gift but pays nothing more.
        Seen = true;
        foreach (var (itemId, count) in Rewards)
        {
            var prize = Prize.Of(itemId);
            Payout.Pay(prize.Id, count);
            BrimwellLogger.InventoryLog(BrimwellStatus.EARN, "update", prize.Id, count);
        }
    }

    public void OnClickClaim() => Close();

    protected override void Build()
    {
        var showcase = new Showcase(5.4f) { Y = 1.7f };
        foreach (var ((itemId, count), place) in Rewards.Zip(Places))
        {
            var prize = Prize.Of(itemId);
            var width = prize.IsMinutes ? 2.7f : 1.7f;
            // The amount is a child of its icon and hangs half the icon's width below it: 1.35 for
            // minutes, 0.85 for the others.
            showcase.Add(new Sprite(prize.CounterSprite) { Position = place, Width = width })
                .Add(new Label(prize.ShortAmount(count), Lettering.OnPicture) { Y = -width / 2 });
        }

        // A quiet thank-you: neither it nor its buttons make a sound.
        Object.Add(new Panel("Update Gift", 11, OnClickClaim)
        {
            Y = -0.8f,
            CloseButton = { Sound = null },
            Children =
            {
                new Sprite("quib-love") { Y = 7.85f, Width = 3.4f, Order = -1 },
                showcase,
                new Label("Thank you for updating!\nThese are for you.", Lettering.Body) { Y = -2, MaxWidth = 7.3f },
                new TextButton("Claim", ButtonColor.Orange, 5.4f, ButtonSize.Large)
                {
                    Y = -3.85f,
                    Sound = null,
                    Clicked = OnClickClaim,
                },
            },
        });
    }
}
