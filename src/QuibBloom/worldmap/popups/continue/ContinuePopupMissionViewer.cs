/*
 * Shows what giving up a run would cost: a heart or a challenge badge, up to two loss cards, and
 * one message below them. Set gathers the current level, the running events and the puzzle's
 * counts into a RunStakes and hands it to Show. RunStakes decides what counts as a loss, and Show
 * only turns its answers into pictures and words.
 */
namespace QuibBloom;

/// <summary>The warning before giving up: the life, and what this run has collected for the quest and the season.</summary>
public sealed class ContinuePopupMissionViewer : SceneObject
{
    readonly Sprite heart = new("heart-broken") { Width = 2.5f, Components = { new HeartBeatLoop() } };
    readonly Sprite challenge = new("bdg_challenge") { Width = 2.6f };
    readonly Loss quest = new();
    readonly Loss season = new();

    public ContinuePopupMissionViewer() =>
        Children.Add([new Stack(Axis.Horizontal, 0.25f) { Y = 0.62f, Children = { heart, challenge, quest, season } }, Message]);

    public Label Message { get; } = new("", Lettering.Body) { Y = -1.5f, MaxWidth = 6.9f };

    /// <summary>
    /// A null controller counts as nothing gathered, so the season card stays hidden and the quest
    /// card appears only if the stored count alone reaches the goal. An event that is not going is
    /// passed on as null, which RunStakes treats as no loss.
    /// </summary>
    public void Set(PuzzleCtrl? puzzleCtrl)
    {
        var todayQuest = DailyQuestEvent.IsGoing() ? DailyQuestEvent.TodayQuest : null;
        var currentSeason = SeasonPass.IsGoing() ? SeasonPass.Current : null;
        var stakes = new RunStakes(
            LevelTool.IsEventLevel(DataContainer<Data.Root>.Data.currentLevel),
            todayQuest,
            DailyQuestEvent.MissionCount,
            puzzleCtrl?.GotMissionCount ?? 0,
            currentSeason,
            puzzleCtrl?.GotPopBubbleCount ?? 0,
            PuzzleCtrl.GotChristmasHatCount);
        Show(stakes);
    }

    public void Show(RunStakes stakes)
    {
        (heart.Active, challenge.Active) = (!stakes.IsEventLevel, stakes.IsEventLevel);
        heart.Image = HeartSystem.IsInfiniteOn ? "star-empty" : "heart-broken";
        quest.Show(stakes.Quest?.progressSpriteName, stakes.QuestLoss);
        season.Show(stakes.Season?.progressIcon, stakes.SeasonLoss);
        // The first matching arm wins, so the infinite-hearts arm has to stand before the two that
        // speak of losing a life. With 12 stored, 8 gathered and a goal of 20, the quest arm is
        // taken and the card reads "20/20". With only 3 gathered the card reads "3" and a later
        // arm speaks.
        Message.Text = stakes switch
        {
            { IsEventLevel: true } => "You will lose your progress\nin this challenge level!",
            { CompletesQuest: true } => "Win, and today's quest is done.\nDon't lose it now!",
            _ when HeartSystem.IsInfiniteOn => "You will lose your progress\nin this level!",
            { QuestLoss: null, SeasonLoss: null } => "You will lose a life\nif you give up now!",
            _ => "You will lose a life and\neverything you collected!",
        };
    }

    sealed class Loss : Sprite
    {
        readonly Sprite icon = new() { Y = 0.3f, Width = 1.3f, Height = 1.3f };
        readonly Label count = new("", Lettering.Counter) { Y = -0.65f, MaxWidth = 1.6f };

        public Loss() : base("list-row")
        {
            Size = new(1.85f, 2.3f);
            Children.Add([icon, count]);
        }

        /// <summary>
        /// A null amount hides the whole card, so RunStakes controls visibility just by returning
        /// null.
        /// </summary>
        public void Show(string? image, string? amount) =>
            (Active, icon.Image, count.Text) = (amount != null, image, amount ?? "");
    }
}
