/*
 * Shows what giving up would cost, as pictures over a line of text. Set works the stakes out from
 * the running level through RunStakes.Of, and Show turns them into visible tiles. Which amounts
 * are worth showing is decided in RunStakes, where null means the tile is left out.
 */
namespace QuibBloom;

/// <summary>The warning before giving up: the life, and what this run has collected for the quest and the season.</summary>
public sealed class ContinuePopupMissionViewer : SceneObject
{
    readonly Sprite heart = new("heart-broken") { Width = 2.5f, Components = { new HeartBeatLoop() } };
    readonly Sprite challenge = new("bdg_challenge") { Width = 2.6f };
    readonly Loss quest = new();
    readonly Loss season = new();

    /// <summary>
    /// The heights 0.62 and -1.5 match those of the goods and message of the offer, so the warning
    /// takes exactly their place on the sheet.
    /// </summary>
    public ContinuePopupMissionViewer() =>
        Children.Add([new Stack(Axis.Horizontal, 0.25f) { Y = 0.62f, Children = { heart, challenge, quest, season } }, Message]);

    public Label Message { get; } = new("", Lettering.Body) { Y = -1.5f, MaxWidth = 6.9f };

    public void Set(PuzzleCtrl? puzzleCtrl) => Show(RunStakes.Of(puzzleCtrl));

    public void Show(RunStakes stakes)
    {
        // The badge and the heart exclude each other. With two levels won the badge stands alone,
        // even if a life is lost too; the text still names both.
        challenge.Active = stakes.WonLevels > 0;
        heart.Active = !challenge.Active;
        heart.Image = stakes.HasLife ? "heart-broken" : "star-empty";
        // For a quest of 20 with 15 stored, 5 more give "20/20" and hide the season tile, while 3
        // more give "3" and leave room for the season.
        quest.Show(stakes.Quest?.progressSpriteName, stakes.QuestLoss);
        season.Show(stakes.Season?.progressIcon, stakes.SeasonLoss);
        Message.Text = stakes.Warning;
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

        public void Show(string? image, string? amount)
        {
            // The amount alone decides visibility; a missing image does not hide the tile.
            Active = amount != null;
            icon.Image = image;
            count.Text = amount ?? "";
        }
    }
}
