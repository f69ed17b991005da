/*
 * Shows one step's count as a number, a bar and a badge. Show and ShowCount set the picture at
 * once, while Fill is a coroutine that animates from what is on display to the step's present
 * count. A level-up therefore first puts the old count on display, then runs Fill for one step
 * after another, each of which leaves the gauge empty and ready for the next.
 */
using static System.FormattableString;

namespace QuibBloom;

/// <summary>The head of the ladder: what is counted, the bar of the step at hand, and that step's number.</summary>
sealed class PassGauge : Component
{
    const float FillSeconds = 1;
    const float NumberDelay = 0.2f;

    static readonly TextStyle Count = Lettering.Counter with { Size = 0.6f };

    readonly Sprite progressIcon = new() { X = -3.85f, Y = 0.05f, Width = 1.35f };
    readonly MaskBarProgress stepProgress = new(7.2f, 0.9f);
    readonly NumberCounter progressCounter = new(Count) { Align = TextAlign.Right, onThousandSep = false };
    readonly Label progressMaxCount = new("", Count) { Align = TextAlign.Left };
    readonly Sprite progressLevel = new("icn_active") { X = 3.8f, Width = 1.5f };
    readonly Label progressStepText = new("", Lettering.Outlined(0.66f, Palette.Rust)) { Y = 0.02f, MaxWidth = 0.85f };

    public void Show(SeasonPassInfo season, SeasonPassStep step)
    {
        // Tweens of an earlier Fill would otherwise go on moving the bar and the badge. The zoom
        // is reset because a punch may have been stopped halfway.
        progressLevel.KillTweens();
        stepProgress.KillTweens();
        progressLevel.Zoom = 1;
        progressIcon.Image = season.progressIcon;
        progressStepText.Text = Invariant($"{step.Index + 1:D}");
        ShowCount(step, step.MissionCount);
    }

    public void ShowCount(SeasonPassStep step, int count)
    {
        progressCounter.Show(count, count);
        progressMaxCount.Text = Invariant($"/{step.maxMissionCount:D}");
        // The cast keeps the fraction: 3 of 12 gives 0.25, where whole numbers would give 0.
        stepProgress.Percent = (float)count / step.maxMissionCount;
    }

    /// <summary>Runs the bar up to the step's count. A full one turns over to the next step.</summary>
    public IEnumerator Fill(SeasonPassStep step)
    {
        progressCounter.ShowFromCurrent(step.MissionCount, FillSeconds);
        ZNSoundHelper.Play("season_gaugeup");
        // Set by the bar's callback, so the routine goes on when the bar has arrived and not after
        // a guessed time.
        var hasArrived = false;
        stepProgress.SetProgress((float)step.MissionCount / step.maxMissionCount, () => hasArrived = true, FillSeconds);
        yield return Wait.Until(() => hasArrived);
        // After the last step there is no next one, and the gauge stays full.
        if (step.IsAchieved && SeasonPass.Steps.ElementAtOrDefault(step.Index + 1) is { } next)
        {
            ZNSoundHelper.Play("season_levelup");
            progressLevel.PunchScale(0.45f, 0.6f);
            // The number changes 0.2 seconds into the punch, while the count and the bar drop to
            // the next step's zero at once.
            After(NumberDelay, () => progressStepText.Text = Invariant($"{next.Index + 1:D}"));
            ShowCount(next, 0);
        }
    }

    protected override void Build()
    {
        // As a child of the badge, the number swells with it when it is punched.
        progressLevel.Add(progressStepText);
        Object.Children.Add([stepProgress, progressCounter, progressMaxCount, progressIcon, progressLevel]);
    }
}
