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

    readonly Round round;
    readonly Forecast forecast;
    readonly ShotJudge judge = new();
    readonly List<Window> windows = new(64);
    readonly List<ScoredShot> shots = new(192);

    public Frothel(Round round)
    {
        this.round = round;
        forecast = new Forecast(round);
    }

    /// <summary>How many shots have been played through the rules so far.</summary>
    public long TrialCount { get; private set; }

    /// <summary>Every different shot open to the player now. The list is reused by the next call.</summary>
    public List<ScoredShot> ScoreShots()
    {
        FindWindows();
        judge.Survey(round);
        shots.Clear();
        Score(Ammo.Current, new Piece(BubbleType.Normal, round.Current.ToSet()));
        if (round.Next != round.Current && round.MovesLeft > 1)
        {
            Score(Ammo.Next, new Piece(BubbleType.Normal, round.Next.ToSet()));
        }

        if (round.Reward is { } reward)
        {
            Score(Ammo.Reward, new Piece(reward));
        }

        return shots;
    }

    void Score(Ammo ammo, Piece piece)
    {
        foreach (var window in windows)
        {
            var value = judge.Value(forecast.Of(window.Landing, piece));
            shots.Add(new ScoredShot(new Move((window.From + window.To) / 2, ammo), value, window.Width, window.Landing));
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
        var open = new Window(round.Trace(first), first, first, step);
        for (var i = 1; first + i * step <= last; i++)
        {
            var angle = first + i * step;
            var landing = round.Trace(angle);
            if (landing.Cell == open.Landing.Cell && landing.Bounces == open.Landing.Bounces)
            {
                open = open with { To = angle, Width = open.Width + step };
            }
            else
            {
                Keep(open);
                open = new Window(landing, angle, angle, step);
            }
        }

        Keep(open);
    }

    void Keep(Window window)
    {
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
