/*
 * Dresses the badge from the current season and keeps its ring in step with the missions of the
 * pass. Refresh sets the ring at once when no gain is reserved. Otherwise ShowAnimation in the
 * base class takes the reserved count through TakeReserved and lets MoveRing carry the ring to its
 * new share.
 */
namespace QuibBloom;

/// <summary>The season pass in its season's dress, with a ring for the step at hand.</summary>
public sealed class SeasonPassBadge : ProgressBadge
{
    const float SoundSeconds = 1.4f;
    const float RingSeconds = 0.4f;

    public readonly SeasonPassTimer timer = new();

    readonly Sprite lockIcon;

    public SeasonPassBadge() : base(new BadgeFace("bdg_pass"))
    {
        Face.Caption.Components.Add(timer);
        lockIcon = Face.AddMark("lock");
    }

    static float StepShare => SeasonPass.HasAchievedAllMission() ? 1
        : SeasonPass.CurrentStep is { } step ? Share(step.MissionCount, step.maxMissionCount)
        : 0;

    public override bool GetEnabled() => SeasonPass.OnExposed();

    public override BadgePosition GetPosition() => BadgePosition.LEFT;

    public override int GetPriority() => 15;

    public override void Refresh()
    {
        lockIcon.Active = !SeasonPass.IsAvailable();
        if (SeasonPass.Current is { } season)
        {
            Face.Plate.Image = season.badgeBg;
            Face.Icon.Image = season.badgeIcon;
            Face.Tag.Image = season.badgeTimeBg;
        }

        if (lockIcon.Active)
        {
            progress.Percent = 0;
        }
        else if (SeasonPass.ReservedCount <= 0)
        {
            // With a gain still reserved, the ring keeps its old value, so that MoveRing has
            // somewhere to start from.
            progress.Percent = StepShare;
        }
    }

    protected override (string? Picture, int Count) TakeReserved()
    {
        var count = SeasonPass.ReservedCount;
        // Cleared as it is read, so one gain is shown once and later calls of Refresh may set the
        // ring directly again.
        SeasonPass.ReservedCount = 0;
        return (SeasonPass.Current?.progressIcon, count);
    }

    protected override IEnumerator MoveRing()
    {
        var stepBefore = SeasonPass.LastStep;
        var isStepDone = stepBefore != null && stepBefore != SeasonPass.CurrentStep;
        After(SoundSeconds, () => ZNSoundHelper.Play("badge_animation"));
        yield return Wait.Seconds(GainSeconds);
        if (isStepDone)
        {
            // A finished step takes two moves: from 0.6, say, the ring fills to 1, drops to 0,
            // then climbs to the new step's share.
            yield return FillTo(1, RingSeconds, Ease.OutSine);
            progress.Percent = 0;
        }

        yield return FillTo(StepShare, RingSeconds, Ease.OutSine);
        if (isStepDone || SeasonPass.HasAchievedAllMission())
        {
            // The base class runs onEnd only after this routine, so its caller waits for the
            // popups too.
            yield return new WaitUntilCloseAllPopup();

            // The season may have ended beneath them.
            if (SeasonPass.InSeason())
            {
                var levelUp = new SeasonPassPopupHandler.Param { isLevelUpAnim = true, lastStep = stepBefore };
                SeasonPassPopupHandler.Show(levelUp, via: Scene.QueuePopup);
            }
        }
    }
}
