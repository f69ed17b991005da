using System.Runtime.InteropServices;
using Puzzle;

namespace QorvModule.Frothel;

/// <summary>The shot-direction scorer: scans the angles and plays each different landing through the rules.</summary>
public sealed class Frothel
{
    /// <summary>
    /// The first and the last angle tried, in radians from straight up. What the shooter cannot reach is skipped.
    /// </summary>
    public static Vector2 Range = new(-1.85f, 1.85f);

    public static float DeltaAngle = 0.01f;

    const float FinestStep = 0.0001f;

    /// <summary>Two angles so many steps apart that end alike stand for those between them.</summary>
    const int Stride = 4;

    readonly Round round;
    readonly Forecast forecast;
    readonly ShotJudge judge = new();
    readonly List<Window> windows = new(64);
    readonly List<ScoredShot> shots = new(192);
    bool foreseeableOnly;

    public Frothel(Round round)
    {
        this.round = round;
        forecast = new Forecast(round);
    }

    /// <summary>How many shots have been played through the rules so far.</summary>
    public long TrialCount { get; private set; }

    /// <summary>Every different shot open to the player now. The list is reused by the next call.</summary>
    /// <param name="foreseeableOnly">Leaves out what the guide does not show, unless that is every shot.</param>
    /// <param name="maySwap">Whether the next bubble is tried too.</param>
    public List<ScoredShot> ScoreShots(bool foreseeableOnly = false, bool maySwap = true)
    {
        this.foreseeableOnly = foreseeableOnly;
        FindWindows();
        if (foreseeableOnly && windows.Count == 0)
        {
            return ScoreShots(foreseeableOnly: false, maySwap);
        }

        judge.Survey(round);
        shots.Clear();
        Score(Ammo.Current, new Piece(BubbleType.Normal, round.Current.ToSet()));
        if (maySwap && round.Next != round.Current && round.MovesLeft > 1)
        {
            Score(Ammo.Next, new Piece(BubbleType.Normal, round.Next.ToSet()));
        }

        if (round.Reward is { } reward)
        {
            Score(Ammo.Reward, new Piece(reward));
        }

        // One miss in the hope of a better bubble is enough.
        if (round is { Streak: 0, ShotCount: > 0 } && !shots.Exists(static shot => shot is { IsGood: true, MovesLost: 0 }))
        {
            foreach (ref var shot in CollectionsMarshal.AsSpan(shots))
            {
                shot = shot with { Value = shot.Value + ShotJudge.Resigned * shot.MovesLost };
            }
        }

        return shots;
    }

    void Score(Ammo ammo, Piece piece)
    {
        foreach (var window in windows)
        {
            var turn = forecast.Of(window.Landing, piece);
            var move = new Move((window.From + window.To) / 2, ammo);
            shots.Add(new ScoredShot(
                move, judge.Value(turn), window.Width, window.Landing, turn.IsGood, ShotJudge.MovesLost(turn)));
            TrialCount++;
        }
    }

    /// <summary>For each cell that can be reached, the easiest run of angles that ends there.</summary>
    void FindWindows()
    {
        windows.Clear();
        var first = Math.Clamp(Math.Min(Range.X, Range.Y), -Rules.MaxAngle, Rules.MaxAngle);
        var last = Math.Clamp(Math.Max(Range.X, Range.Y), -Rules.MaxAngle, Rules.MaxAngle);
        var step = Math.Max(Math.Abs(DeltaAngle), FinestStep);
        var steps = (int)((last - first) / step);
        var open = new Window(Look(first), first, first, step);
        for (var done = 0; done < steps; done += Stride)
        {
            var count = Math.Min(Stride, steps - done);
            Scan(ref open, count, step, Look(open.To + count * step));
        }

        Keep(open);
    }

    /// <summary>Goes on by so many steps, the last of which has the given landing.</summary>
    void Scan(ref Window open, int count, float step, Landing end)
    {
        var angle = open.To + count * step;
        if (end.Cell == open.Landing.Cell && end.Bounces == open.Landing.Bounces)
        {
            open = open with { To = angle, Width = open.Width + count * step };
        }
        else if (count > 1)
        {
            Scan(ref open, count / 2, step, Look(open.To + count / 2 * step));
            Scan(ref open, count - count / 2, step, end);
        }
        else
        {
            Keep(open);
            open = new Window(end, angle, angle, step);
        }
    }

    Landing Look(float angle)
    {
        var landing = round.Trace(angle);
        return !foreseeableOnly || round.IsForeseeable(angle, landing) ? landing : default;
    }

    void Keep(Window window)
    {
        if (foreseeableOnly && window.Landing.Cell is null)
        {
            return;
        }

        for (var i = 0; i < windows.Count; i++)
        {
            if (windows[i].Landing.Cell == window.Landing.Cell)
            {
                windows[i] = window.Ease > windows[i].Ease ? window : windows[i];
                return;
            }
        }

        windows.Add(window);
    }

    readonly record struct Window(Landing Landing, float From, float To, float Width)
    {
        public float Ease => Width / (1 + Landing.Bounces);
    }
}
