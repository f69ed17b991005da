namespace QuibBloom;

/// <summary>
/// Slides or turns a repeating picture within the <see cref="Mask"/> that carries it, with a rest after each pass.
/// </summary>
public sealed class UVStreamController(string textureName) : Component
{
    const float HalfTurn = 3.14f;

    public float xOffsetA = 1, xOffsetB = -1, yOffsetA = 1, yOffsetB = -1;
    public float xSpeed = 1, ySpeed = 1;

    /// <summary>Radians a second. When this is not 0 the picture turns and does not slide.</summary>
    public float RotationSpeed;

    public float delayTime = 1;

    readonly SceneObject tiles = new("Tiles");

    public string TextureName { get; } = textureName;

    /// <summary>How far the picture is shifted, in pictures.</summary>
    public Vector2 Offset { get; private set; }

    protected override void Awake()
    {
        var size = Object.Bounds.Size;
        tiles.Children.Add(Enumerable.Range(0, 9).Select(i => new Sprite(TextureName)
        {
            Size = size,
            Position = new Vector2(i % 3 - 1, i / 3 - 1) * size,
        }));
        Object.Add(tiles);
    }

    protected override void OnEnable() => StartRoutine(Stream());

    protected override void OnDisable() => StopAllRoutines();

    IEnumerator Stream()
    {
        while (true)
        {
            var turns = RotationSpeed != 0;
            var offset = turns ? Vector2.Zero : new(xOffsetA, yOffsetA);
            var angle = turns ? -HalfTurn : 0;
            while (turns ? Math.Abs(angle) <= HalfTurn : new Rect(xOffsetB, yOffsetB, xOffsetA, yOffsetA).Contains(offset))
            {
                Offset = offset;
                tiles.Position = Object.Bounds.Center + (Vector2.Round(offset) - offset) * Object.Bounds.Size;
                tiles.Rotation = float.RadiansToDegrees(angle);
                offset -= turns ? Vector2.Zero : new Vector2(xSpeed, ySpeed) * Time.Delta;
                angle += RotationSpeed * Time.Delta;
                yield return null;
            }

            yield return Wait.Seconds(delayTime);
        }
    }
}
