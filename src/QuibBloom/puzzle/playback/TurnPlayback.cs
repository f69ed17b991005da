/*
 * Plays a turn's event list back as sounds, sparks, score and moving bubbles. Play lets ShotFlight
 * bring the shot in, then takes the entries from TurnSchedule in order of time and hands each to
 * Show, which passes most of them on to Stick, Pop, Drop, Change or Throw. These alter the
 * BoardView as they go, so an entry relies on the earlier ones having been shown: a bubble must be
 * placed before it can be taken. The note and the two flags carry over between entries, so an
 * instance serves a single Play.
 */
namespace QuibBloom;

/// <summary>Shows one turn, entry by entry. The rules have decided everything; nothing here changes the game.</summary>
internal sealed class TurnPlayback(PlayStage stage, Turn turn, int streak)
{
    /// <summary>A streak starts its next match higher, up to this note.</summary>
    const int HighestFirstNote = 4;

    const float Swell = 0.05f;
    const float ThrowSeconds = 0.4f;
    const float WolfQuake = 12;

    static readonly Color WolfSmoke = Color.Hex(0xb8b0e8);

    readonly BoardView board = stage.Board;
    readonly Blasts blasts = new(stage);
    /// <summary>
    /// A streak of 2 starts at note 2 and one of 6 at note 4; PlayNextNote climbs from there.
    /// </summary>
    int note = Math.Min(streak, HighestFirstNote);
    bool hasDropped;
    bool isAcclaimed;

    Sparks Sparks => board.Sparks;

    public IEnumerator Play()
    {
        yield return ShotFlight.Fly(stage, turn);
        var hitAt = Time.Now;
        foreach (var (at, happened) in TurnSchedule.Of(turn))
        {
            // Entries already due are shown within the same frame, so a slow frame catches up and
            // does not push back the rest of the turn.
            while (Time.Now < hitAt + at)
            {
                yield return null;
            }

            Show(happened, Board.Center(happened.Cell));
        }

        // Does nothing if a drop has already set off the applause.
        Applaud();

        // Throw only starts its tween, so without this wait the last thrown bubble would still be
        // in the air when Play ends.
        if (turn.Events.Any(happened => happened.What == Happening.Thrown))
        {
            yield return Wait.Seconds(ThrowSeconds);
        }
    }

    void Show(TurnEvent happened, Vector2 at)
    {
        // Fell and Swept come before the IsGain test, so a falling bubble goes to Drop even if it
        // scores. Pricked shares Pop whether or not it is a gain. A kind that matches no case
        // shows nothing.
        switch (happened.What)
        {
            case Happening.Stuck:
                Stick(happened, at);
                break;
            case Happening.Fell or Happening.Swept:
                Drop(happened, at);
                break;
            case Happening.Pricked:
            case var _ when happened.IsGain:
                Pop(happened, at);
                break;
            case Happening.Thawed or Happening.Chipped:
                var isIce = happened.What == Happening.Thawed;
                PlaySounds.PlayNoise(isIce ? "ice_crack" : "wood_hit");
                var state = isIce ? BubbleState.IceCracked : BubbleState.WoodCracked;
                board[happened.Cell]!.SetData(happened.Piece.ToBubble(happened.Cell), state);
                break;
            case Happening.Peeled or Happening.Repainted or Happening.Turned:
                Change(happened, at);
                break;
            case Happening.Thrown:
                Throw(happened, at);
                break;
            case Happening.MovesChanged:
                ZNSoundHelper.Play(happened.Piece.Type == BubbleType.Plus ? "plus_moves" : "minus_moves");
                Sparks.Say($"{happened.Amount:+0;-0;0}", at, 1, happened.Amount > 0 ? Palette.Forest : Palette.Wine);
                stage.Shooter.Moves.Count += happened.Amount;
                break;
        }
    }

    void Stick(TurnEvent happened, Vector2 at)
    {
        var bubble = board.Place(happened.Cell, happened.Piece);
        bubble.Push((turn.Landing.Contact - at) * 8);
        bubble.Bounce();
        board.Recoil(turn.Landing.Contact);
        // Counts the shot in. If it pops in the same turn, Take counts it out again and the
        // mission's number comes out even.
        stage.Hud.Mission.Count(happened.Piece.Type, 1);
        var popped = turn.Events.Where(other => other.IsPop || other.What == Happening.Collected).Sum(other => other.Score);
        if (popped > 0)
        {
            // 100 points give a size of 0.78; from 460 points on it stays at 1.5.
            var size = Math.Min(1.5f, 0.58f + popped / 500f);
            Tween.After(0.16f, () => Sparks.Say(popped.Grouped(), at, size)).Target(board);
        }
        else
        {
            var hitsMetal = Coordinate.GetNeighborPoints(happened.Cell).Any(cell => board[cell]?.Piece.Type == BubbleType.Metal);
            PlaySounds.PlayNoise(hitsMetal ? "metal_clink" : "bubble_stick");
        }
    }

    void Pop(TurnEvent happened, Vector2 at)
    {
        var bubble = Take(happened).Object;
        stage.Hud.Score.Pay(happened.Score);
        bubble.Order = 2;
        // Take has already cleared the cell, so the picture can outlive it for the length of the
        // swell.
        bubble.ScaleTo(1.2f, Swell).Then(bubble.Destroy);
        switch (happened.Piece.Type)
        {
            // Tested before the types, so that a pricked bubble of a special type does not set off
            // its blast.
            case var _ when happened.What == Happening.Pricked:
                ZNSoundHelper.Play("spike_prick");
                Sparks.Drops.Burst(9, at, BubbleLook.Tint(happened.Piece));
                board[happened.Source]?.Bounce(-1);
                break;
            case BubbleType.Lightning:
                blasts.Lightning(Board.Center(turn.HeartOfLightning(happened.Cell)));
                break;
            case BubbleType.Fire:
                blasts.Fire(at);
                break;
            case BubbleType.Firecracker:
                // Rows count downwards, so the smallest Y is the highest cell this rocket reached;
                // entries with another source merely repeat the rocket's own row. From row 9 with
                // a hit in row 3 it flies 9 - 3 + 1 = 7 rows, and with no hit above it still flies
                // 2.
                var highest = turn.Events.Min(other => other.Source == happened.Cell ? other.Cell.Y : happened.Cell.Y);
                blasts.Rocket(at, Math.Max(2, happened.Cell.Y - highest + 1) * Coordinate.RowPitch);
                break;
            case BubbleType.Rainbow:
                blasts.Rainbow(at);
                break;
            case BubbleType.Wood:
                PlaySounds.PlayNoise("wood_break");
                Sparks.Chips.Burst(14, at);
                break;
            case BubbleType.Cloud:
                PlaySounds.PlayNoise("cloud_burst");
                Sparks.Puffs.Burst(9, at);
                break;
            default:
                PlayNextNote();
                Sparks.Pop(at, BubbleLook.Tint(happened.Piece));
                break;
        }
    }

    /// <summary>As the drop begins, or after the last pop when nothing falls.</summary>
    void Applaud()
    {
        if (!isAcclaimed)
        {
            isAcclaimed = true;
            Acclaim.Show(stage, turn);
        }
    }

    /// <summary>
    /// Climbs only when PlayPop really sounded, so pops too close together leave no gaps in the
    /// scale.
    /// </summary>
    void PlayNextNote() => note += PlaySounds.PlayPop(note) ? 1 : 0;

    void Drop(TurnEvent happened, Vector2 at)
    {
        // These do not tumble: Pop pays for them at once, and Take sends them off to the counter.
        if (happened.Piece.Type is BubbleType.Baby or BubbleType.Carrot)
        {
            Pop(happened, at);
            return;
        }

        var bubble = Take(happened);
        if (happened.Piece.Type == BubbleType.WolfNeighbor)
        {
            bubble.Object.Destroy();
            return;
        }

        // His score goes with him: FallingBubbles pays it when he lands, or sooner if Settle is
        // called.
        if (bubble.Wolf != null)
        {
            ZNSoundHelper.Play("wolf_fall");
            Sparks.Chips.Burst(18, at, WolfSmoke);
            Sparks.Shocks.Burst(1, at, WolfSmoke);
            stage.Falling.DropWolf(bubble, happened.Score, thud: () => stage.Quake(WolfQuake));
            return;
        }

        // The first tumbling bubble sounds for the whole turn. The count covers all drops in the
        // list, babies, carrots and the wolf included, not just those shown so far.
        if (!hasDropped)
        {
            PlaySounds.PlayFall(turn.Events.Count(other =>
                other.What is Happening.Fell or Happening.Swept && other.Piece.Type != BubbleType.WolfNeighbor));
            Applaud();
        }

        hasDropped = true;
        stage.Falling.Drop(bubble, happened.Score);
    }

    /// <summary>Takes a bubble off the board and lets the mission's counter know.</summary>
    BubbleHandler Take(TurnEvent happened)
    {
        var bubble = board.Take(happened.Cell);
        if (happened.Piece.Type is BubbleType.Baby or BubbleType.Carrot)
        {
            // MissionFlight lowers the counter on arrival; counting here as well would take off
            // two.
            MissionFlight.Start(stage, happened.Piece.Type, bubble.Object.WorldPosition);
        }
        else
        {
            stage.Hud.Mission.Count(happened.Piece.Type, -1);
        }

        return bubble;
    }

    void Change(TurnEvent happened, Vector2 at)
    {
        var bubble = board[happened.Cell]!;
        if (happened.What == Happening.Peeled)
        {
            PlayNextNote();
            // TurnInto has to wait until the end, because the old colors are needed here: those
            // minus the remaining ones give the layer that came off. Red and blue peeled down to
            // blue sparks red.
            Sparks.Pop(at, BubbleLook.Tint(bubble.Piece.With(bubble.Piece.Colors & ~happened.Piece.Colors)));
        }
        else if (happened.What == Happening.Repainted)
        {
            PlaySounds.PlayNoise("paint_splash");
            Sparks.Drops.Burst(6, at, BubbleLook.Tint(happened.Piece));
        }
        else if (bubble.Object.WorldPosition.Y < View.Top)
        {
            PlaySounds.PlayTurning(happened.Piece.Type);
        }

        bubble.TurnInto(happened.Piece);
    }

    void Throw(TurnEvent happened, Vector2 at)
    {
        ZNSoundHelper.Play("wolf_throw");
        board[happened.Source]?.Wolf?.Laugh();
        // Placed in its target cell at once, so that the board already holds it there, then moved
        // back to the thrower for the flight.
        var bubble = board.Place(happened.Cell, happened.Piece);
        bubble.Object.Position = Board.Center(happened.Source);
        bubble.Object.Zoom = 0.4f;
        bubble.Object.Order = 2;
        bubble.Object.ScaleTo(1, ThrowSeconds);
        bubble.Object.ArcTo(at, 1.4f, ThrowSeconds).Ease(Ease.Linear).Then(() =>
        {
            bubble.Object.Order = 0;
            bubble.Bounce();
            Sparks.Puffs.Burst(3, at, WolfSmoke);
        });
    }
}
