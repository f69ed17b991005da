using QorvModule.ResourceCacheSystem;
using QorvPlatform.Tessar.Ui;

namespace QorvPlatform.Strevik.Template;

/// <summary>A pooled row: its place, a badge, a name, and on the right the score by which the list is ranked.</summary>
public abstract class LeaderboardItem : Recycler
{
    public const string PoolPrefix = "Strevik_";

    protected const float NameX = -2.15f;
    protected const float BadgeX = -2.8f;
    protected const float BadgeWidth = 1.1f;

    const int Medals = 3;
    const int SpriteBeforeMedals = 6;

    public static readonly Vector2 Size = new(SocialPanel.InnerWidth, 1.55f);

    protected static readonly TextStyle NameStyle = Lettering.Heading with { Size = 0.52f };
    protected static readonly TextStyle SmallStyle = Lettering.Note with { Size = 0.36f };
    static readonly TextStyle LongNameStyle = NameStyle with { Size = 0.39f };
    static readonly Label Ruler = new("", NameStyle) { Rich = false };

    /// <summary>The row's face, which lies a little above its middle because of the lip.</summary>
    protected readonly SceneObject face = new("Face") { Y = 0.07f };
    protected readonly Sprite teamBadge = new() { X = BadgeX, Width = BadgeWidth };

    readonly Sprite bg = new() { Size = Size };
    readonly RankLabel rank = new() { X = -3.98f };

    public StrevikItemData? Data { get; set; }

    protected abstract bool IsMine { get; }

    protected abstract bool LeadsToTeam { get; }

    /// <summary>Null for a group that has no rows.</summary>
    public static LeaderboardItem? Create(SceneObject parentRT, Group groupType, StrevikItemData? data) => groupType switch
    {
        Group.Players => CreateInternal<LeaderboardPlayerItem>(parentRT, data),
        Group.Team => CreateInternal<LeaderboardTeamItem>(parentRT, data),
        Group.Friends => CreateInternal<LeaderboardFriendItem>(parentRT, data),
        _ => null,
    };

    public static void Destroy(SceneObject item) => Pool.AbandonImmediate(item);

    public abstract bool CanShow(StrevikItemData data);

    /// <summary>Nothing, or a row of another kind, leaves it as it is.</summary>
    public virtual void SetData(StrevikItemData? data)
    {
        if (data == null)
        {
            EngineLog.Warning($"Strevik :: {GetType().Name} :: data is null");
        }
        else if (CanShow(data))
        {
            Data = data;
            bg.Art = SpriteCacheHelper.Get(IsMine ? "team_member_you_list_bg_scale" : "team_member_list_bg_scale");
            Fill();
        }
    }

    /// <param name="rankValue">From 1; less is no place.</param>
    /// <param name="max">The last place that is told exactly; -1 for all.</param>
    /// <param name="showMedal">For the first three.</param>
    public void SetRank(int rankValue, int max, bool showMedal) => rank.Text =
        rankValue <= 0 ? "-"
        : rankValue <= Medals && showMedal ? $"<sprite={rankValue + SpriteBeforeMedals}>"
        : max == -1 || rankValue <= max ? Digits(rankValue)
        : $"{max}+";

    public void OnPointerClick()
    {
        var listener = Object.GetComponentInParentRecursive<ILeaderboardItemClickListener>();
        if (Data != null && IsMine)
        {
            listener?.OnClickMyLeaderboardItem(Data, bg.WorldPosition);
        }
        else if (Data != null && LeadsToTeam)
        {
            ExternalFunctionsDelegate.PlayButtonClickSound();
            listener?.OnClickLeaderboardItem(Data, bg.WorldPosition);
        }
    }

    protected static string Digits(int number) => number.Grouped();

    /// <summary>A long name gets smaller letters before it loses any.</summary>
    protected static void ShowName(Label label, string? name)
    {
        label.Text = Ruler.Text = PlayerText.Line(name);
        label.Style = Ruler.Bounds.Width > label.MaxWidth ? LongNameStyle : NameStyle;
    }

    protected abstract void Fill();

    protected override void Build()
    {
        face.Children.Add([rank, teamBadge]);
        Object.Add(new TouchArea(Size) { Name = "Row", Clicked = OnPointerClick, Children = { bg, face } });
    }

    /// <summary>Adds the score's pill, and gives its number.</summary>
    protected Label AddScore(string icon)
    {
        var number = new Label("", Lettering.Heading with { Size = 0.52f }) { X = 0.25f, MaxWidth = 1.08f };
        face.Add(new Sprite("well")
        {
            Size = new(1.9f, 0.85f),
            X = 3.58f,
            Children = { new Sprite(icon) { X = -0.78f, Y = 0.03f, Width = 0.84f }, number },
        });
        return number;
    }

    /// <summary>Adds a second figure under a small caption, and gives its number.</summary>
    protected Label AddFigure(string caption)
    {
        face.Add(new Label(caption, SmallStyle with { Size = 0.3f, Fill = Palette.FaintInk }) { Position = new(1.82f, 0.25f) });
        return face.Add(new Label("", Lettering.Body with { Size = 0.46f }) { Position = new(1.82f, -0.17f), MaxWidth = 0.9f });
    }

    static T CreateInternal<T>(SceneObject parentRT, StrevikItemData? data) where T : LeaderboardItem
    {
        var item = TeamKit.Take<T>(PoolPrefix + typeof(T).Name, parentRT);
        if (data != null)
        {
            item.SetData(data);
        }

        return item;
    }
}
