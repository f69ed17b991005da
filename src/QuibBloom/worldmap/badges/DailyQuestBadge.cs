/*
 * Shows quest progress in two steps. While ReservedCount holds something back, Refresh draws the
 * ring and the claim button as they stood before those gains. TakeReserved hands the reserve over
 * and zeroes it, and MoveRing then fills the ring to the true count and ends with Refresh, which
 * settles the button. The reserve is static, so it outlasts any one badge.
 */
namespace QuibBloom;

/// <summary>Today's quest, with a ring for its progress and a call to claim once it is done.</summary>
public sealed class DailyQuestBadge() : ProgressBadge(new BadgeFace("bdg_quest", new DailyQuestTimer()))
{
    const float RingSeconds = 0.3f;

    static DateTime reservedOn;

    readonly Sprite claimButton = new("btn-medium-green")
    {
        Name = "Claim",
        Y = -0.8f,
        Zoom = 0.55f,
        Width = 3.1f,
        Order = 3,
        Children = { new Label("Claim", Lettering.OnPicture) { Y = 0.1f } },
        Components = { new HeartBeatLoop() },
    };

    /// <summary>The progress made in levels that the map has not shown yet. Midnight brings another quest, and ends it.</summary>
    public static int ReservedCount
    {
        // A count stored on an earlier day reads as 0, though the field still holds it.
        get => reservedOn == OfferClock.Today ? field : 0;
        set
        {
            field = value;
            reservedOn = OfferClock.Today;
        }
    }

    public override bool GetEnabled() =>
        DailyQuestEvent.IsAvailable() && DailyQuestEvent.HasShownTutorial && !DailyQuestEvent.HasGotRewardToday;

    public override BadgePosition GetPosition() => BadgePosition.LEFT;

    public override int GetPriority() => 10;

    public override void Refresh()
    {
        if (DailyQuestEvent.TodayQuest is not { } quest)
        {
            return;
        }

        var count = DailyQuestEvent.MissionCount;
        var isHeldBack = ReservedCount != 0 && count != 0;
        // With a count of 5, a reserve of 2 and a goal of 5, 3 is shown: the ring stands at 0.6
        // and the claim button stays hidden.
        var shown = isHeldBack ? Math.Clamp(count - ReservedCount, 0, count) : count;
        var share = Share(shown, quest.missionCount);
        Face.Icon.Image = quest.badgeSpriteName;
        claimButton.Active = shown >= quest.missionCount;
        // While gains are held back the ring may not drop; otherwise it takes the exact share, so
        // a new quest can start lower.
        progress.Percent = isHeldBack ? Math.Max(progress.Percent, share) : share;
    }

    protected override void Build()
    {
        base.Build();
        Face.Add(claimButton).Active = false;
    }

    protected override (string? Picture, int Count) TakeReserved()
    {
        var count = ReservedCount;
        ReservedCount = 0;
        return (Face.Icon.Image, count);
    }

    protected override IEnumerator MoveRing()
    {
        yield return Wait.Seconds(GainSeconds);
        ZNSoundHelper.Play("badge_animation");
        var goal = DailyQuestEvent.TodayQuest?.missionCount ?? 0;
        yield return FillTo(Share(DailyQuestEvent.MissionCount, goal), RingSeconds, Ease.Linear);
        Refresh();
    }
}
