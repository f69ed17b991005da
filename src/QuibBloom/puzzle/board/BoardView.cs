namespace QuibBloom;

/// <summary>
/// The bubbles on screen, in the board's own space. While a turn is played back it lags behind the rules' board.
/// </summary>
internal sealed class BoardView : SceneObject
{
    const float RecoilReach = 3.2f;
    const float RecoilSpeed = 4.2f;

    /// <summary>Puts the bough of the canopy's picture behind the top of row 0.</summary>
    const float CanopyY = 0.3f;

    readonly Dictionary<(int X, int Y), BubbleHandler> bubbles = [];
    readonly SceneObject layer = new("Bubbles");

    public BoardView(Board board, string theme)
    {
        Canopy = Add(new Sprite($"bg-{theme}-4-canopy") { Y = CanopyY, Wide = true });
        Add(new Shadows(bubbles));
        Add(layer);
        Add(Sparks);
        foreach (var (cell, piece) in board.Pieces())
        {
            Place(cell, piece);
        }
    }

    /// <summary>Its ends rest on the walls, outside the playfield, so nothing cuts it off at the top either.</summary>
    public Sprite Canopy { get; }

    public Sparks Sparks { get; } = new() { Order = 2 };

    public IEnumerable<BubbleHandler> Bubbles => bubbles.Values;

    public WolfView? Wolf => Bubbles.FirstOrDefault(bubble => bubble.Wolf != null)?.Wolf;

    public BubbleHandler? this[Point cell] => bubbles.GetValueOrDefault((cell.X, cell.Y));

    public BubbleHandler Place(Point cell, Piece piece)
    {
        var bubble = BubbleHandler.Create(piece, layer, Board.Center(cell));
        bubble.Object.Order = piece.Type == BubbleType.Wolf ? -1 : 0;
        bubbles.Add((cell.X, cell.Y), bubble);
        return bubble;
    }

    /// <summary>Frees the cell; the caller sees to the bubble's end.</summary>
    public BubbleHandler Take(Point cell) => bubbles.Remove((cell.X, cell.Y), out var bubble)
        ? bubble
        : throw new InvalidOperationException($"No bubble is shown at {cell}.");

    /// <summary>Pushes the bubbles around a point away from it, the nearer the harder.</summary>
    public void Recoil(Vector2 from, float strength = 1)
    {
        var reach = RecoilReach * MathF.Sqrt(strength);
        foreach (var bubble in bubbles.Values)
        {
            var away = bubble.Object.Position - from;
            var distance = away.Length();
            if (distance > 0.1f && distance < reach)
            {
                bubble.Push(away / distance * RecoilSpeed * strength * (1 - distance / reach));
                bubble.Wolf?.Flinch();
            }
        }
    }

    /// <summary>Lets the rows swell into view, from the ceiling down.</summary>
    public void Unfold()
    {
        foreach (var ((x, y), bubble) in bubbles)
        {
            bubble.Object.Zoom = 0;
            bubble.Object.ScaleTo(1, 0.3f).Ease(Ease.OutBack).Delay(0.03f * y + 0.02f * Math.Abs(x - 5));
        }
    }

    sealed class Shadows(Dictionary<(int X, int Y), BubbleHandler> bubbles) : SceneObject
    {
        static readonly Vector2 Offset = new(0.04f, -0.14f);

        readonly Art? shadow = Art.Get("shadow");

        protected override void Draw(Painter painter)
        {
            foreach (var bubble in bubbles.Values)
            {
                if (shadow != null && bubble.Piece.Type != BubbleType.GhostDisable)
                {
                    painter.Picture(shadow, Rect.Around(bubble.Object.Position + Offset, bubble.Object.Scale * 1.35f));
                }
            }
        }
    }
}
