using static Puzzle.BubbleType;

namespace Levels;

/// <summary>The rows on which a level opens, colours and the mission's pieces aside.</summary>
sealed class FirstView
{
    public const int Rows = 9;

    /// <summary>Levels nearer to each other than this must open differently.</summary>
    public const int Memory = 150;

    /// <summary>Views that differ in fewer cells look the same.</summary>
    const int LeastDifference = 6;

    readonly Dictionary<(int Side, int Up), BubbleType?> cells;
    readonly Outline outline;

    public FirstView(Level level)
    {
        outline = new Outline(level);
        var lowest = level.bubbles.Max(bubble => bubble.y);
        cells = level.bubbles.Where(bubble => bubble.y > lowest - Rows).ToDictionary(
            bubble => (Canvas.SideOf(new Point(bubble.x, bubble.y)), lowest - bubble.y),
            bubble => (BubbleType)bubble.t is Baby or Carrot ? null : Curriculum.KindOf(Piece.From(bubble)));
    }

    public bool HasKind => cells.Values.Any(kind => kind != null);

    /// <summary>Of the given levels, one near this place that looks like it.</summary>
    public Place? FindTwin(Place place, IReadOnlyDictionary<Place, FirstView> views) => views.Keys.FirstOrDefault(other =>
        other != place && other.IsEvent == place.IsEvent && Math.Abs(other.Number - place.Number) is var distance
        && ((distance <= Memory && OpensLike(views[other]))
            || (distance <= Outline.Memory && outline.Resembles(views[other].outline))));

    bool OpensLike(FirstView other) =>
        cells.Except(other.cells).Concat(other.cells.Except(cells)).DistinctBy(cell => cell.Key).Count() < LeastDifference;

    /// <summary>The views of the stored levels.</summary>
    public static Dictionary<Place, FirstView> Of(IEnumerable<Place> places) => places.Where(place => File.Exists(place.File))
        .ToDictionary(place => place, place => new FirstView(LevelText.Read<Level>(place.File)));
}
