/*
 * Animates the score and stars of a won level. Prepare sets the empty starting state and must run
 * before Reveal, a routine that counts the score up while it takes the stars in turn through Rise
 * and Land. StampBest is a separate step for the caller to play afterwards. The halos, flashes and
 * rings are parallel arrays in the order of Hollows, so one index picks out everything that
 * belongs to a star. The motions are tied to the popup passed as owner.
 */
namespace QuibBloom;

/// <summary>What a won level was worth: stars that land one by one, a score that counts up, a stamp for a new best.</summary>
public sealed class ClearResult : SceneObject
{
    const float FirstStarAt = 0.4f;
    const float Beat = 0.2f;
    const float FlashSeconds = 0.3f;
    const float FlashZoom = 1.2f;
    const float StarZoom = 2;
    const int SparksPerStar = 22;

    /// <summary>
    /// Has to stay above Sparks: static fields are initialised in the order they are written, and
    /// Sparks reads this one.
    /// </summary>
    static readonly Color Gold = Palette.Yellow;

    static readonly ParticleStyle Sparks = new("fx-star", "fx-glint", "fx-star", "fx-petal")
    {
        Life = (0.5f, 0.95f),
        Speed = (5, 12),
        Size = (0.4f, 0.8f),
        Growth = 0.4f,
        Spin = (-300, 300),
        Gravity = 7,
        Drag = 2.5f,
        Colors = [Gold, Palette.Tangerine, Palette.Amber, Palette.Pink],
    };

    static readonly ParticleStyle Twinkles = new("fx-glint")
    {
        Life = (0.5f, 0.7f),
        Speed = (0, 0),
        Size = (0.4f, 0.75f),
        Spin = (40, 80),
        Area = new(0.8f),
        Fade = (0.5f, 0.5f),
    };

    readonly StarRow row = new() { Zoom = 1.5f };
    readonly Sprite[] halos;
    readonly Sprite[] flashes;
    readonly Sprite[] rings;
    readonly Emitter sparks = new(Sparks);
    readonly NumberCounter score = new(Lettering.Outlined(1.15f, 0)) { Y = -2.4f, MaxWidth = 3.9f };

    readonly Sprite best = new("store-sale")
    {
        Position = new(2.95f, -2.15f),
        Width = 1.9f,
        Rotation = -12,
        Children = { new Label("New\nbest!", Lettering.Outlined(0.48f, Palette.Wine) with { LineHeight = 0.92f }) { Y = 0.03f } },
    };

    public ClearResult()
    {
        // The effects are children of their hollow, so they go with it when Rise changes its
        // Order.
        halos = Array.ConvertAll(Hollows, hollow => hollow.Add(new Sprite("fx-dot") { Width = 2.4f, Tint = Gold, Order = -1 }));
        flashes = Array.ConvertAll(Hollows, hollow => hollow.Add(new Sprite("fx-star") { Width = 1.3f }));
        rings = Array.ConvertAll(Hollows, hollow => hollow.Add(new Sprite("fx-ring") { Width = 0.9f, Tint = Gold }));
        Array.ForEach(row.Stars, star => star.Add(new Emitter(Twinkles) { Rate = 1.2f, Loops = true }));
        Children.Add([Caption, score, row, best, sparks]);
    }

    public Label Caption { get; } = new("Score", Lettering.Note) { Y = -1.5f };

    public Sprite[] Hollows => row.Hollows;

    /// <summary>
    /// Also undoes what an earlier showing leaves behind: halos end at 0.4 alpha, the stamp stays
    /// active, and the score may have been stopped in the middle of its last pop.
    /// </summary>
    public void Prepare(Color scoreOutline)
    {
        row.Show(0);
        sparks.Stop(clear: true);
        best.Active = false;
        score.Style = score.Style with { OutlineColor = scoreOutline };
        score.Zoom = 1;
        score.Show(0, 0);
        foreach (var flash in flashes.Concat(rings).Concat(halos))
        {
            flash.Alpha = 0;
        }
    }

    /// <param name="owner">Its closing ends the motion.</param>
    public IEnumerator Reveal(int points, int starCount, Popup owner)
    {
        // Keeps the index within the arrays. With no stars the loop is skipped and the score
        // counts up in 0.4 seconds.
        starCount = Math.Min(starCount, Hollows.Length);
        // The count lasts as long as the waits below, 0.4 + 2 * 2 * 0.2 = 1.2 seconds for two
        // stars, so the full score is reached as the last star settles and the closing pop begins.
        score.Show(0, points, FirstStarAt + starCount * 2 * Beat);
        yield return Wait.Seconds(FirstStarAt);
        for (var place = 0; place < starCount; place++)
        {
            Rise(place, owner);
            yield return Wait.Seconds(Beat);
            Land(place, owner);
            yield return Wait.Seconds(Beat);
        }

        score.ScaleTo(1, 0.35f).From(new(1.25f)).Ease(Ease.OutBack).Target(owner);
    }

    public void StampBest(Popup owner)
    {
        ZNSoundHelper.Play("clear_highscore");
        best.Active = true;
        best.FadeTo(1, FlashSeconds).From(0).Target(owner);
        best.ScaleTo(1, FlashSeconds).From(new(2)).Ease(Ease.OutBack).Target(owner);
        // The stamp is a direct child, so its position needs no conversion, unlike that of a
        // hollow in Land.
        sparks.Burst(SparksPerStar / 2, best.Position);
    }

    /// <summary>
    /// The star swells to double size in one beat, and Land brings it back in the next. The halo
    /// runs for three beats, so it is still settling at 0.4 alpha after the star has landed.
    /// </summary>
    void Rise(int place, Popup owner)
    {
        // The rising star covers its neighbours.
        Array.ForEach(Hollows, hollow => hollow.Order = hollow == Hollows[place] ? 1 : 0);
        row.Stars[place].Active = true;
        row.Stars[place].ScaleTo(StarZoom, Beat).Target(owner);
        halos[place].FadeTo(0.4f, 3 * Beat).From(1).Target(owner);
        halos[place].ScaleTo(1, 3 * Beat).From(new(StarZoom)).Target(owner);
        flashes[place].ScaleTo(StarZoom, Beat).From(new(FlashZoom)).Target(owner);
        flashes[place].FadeTo(0, FlashSeconds).From(0.8f).Target(owner);
        rings[place].ScaleTo(4, FlashSeconds).From(new(FlashZoom)).Target(owner);
        rings[place].FadeTo(0, FlashSeconds).From(1).Target(owner);
    }

    void Land(int place, Popup owner)
    {
        row.Stars[place].ScaleTo(1, Beat).Ease(Ease.OutBack).Target(owner);
        // The flash started fading in Rise and needs 0.3 seconds, so it is still visible for the
        // first half of this 0.2 second shrink.
        flashes[place].ScaleTo(FlashZoom, Beat).Target(owner);
        // Hollow positions are in the row's space, while the sparks belong to this object, so they
        // are multiplied by the row's zoom: 1 there is 1.5 here. This holds while the row itself
        // has no offset.
        sparks.Burst(SparksPerStar, Hollows[place].Position * row.Zoom);
        ZNSoundHelper.Play($"clear_star{place + 1}");
    }
}
