namespace QuibBloom;

/// <summary>
/// The turn controller: takes a shot to the rules, has it shown, and says what came of it. It outlives each play.
/// </summary>
public sealed class PuzzleCtrl : Component, IMoveCounter
{
    public static bool isSolverRunning;

    PlayRun? run;
    PlayStage? stage;
    AimInput? aim;
    Action? wish;
    bool isTapped;

    public event Action? onShoot;
    public event Action? onCombo;
    public event Action? onStopCombo;
    public event Action<string>? onGetComboItem;
    public event Action<int>? onRemainCount;

    event Action<int>? IMoveCounter.OnRemainCount
    {
        add => onRemainCount += value;
        remove => onRemainCount -= value;
    }

    /// <summary>A shot is on its way, and the rules know already what comes of it.</summary>
    internal event Action? Decided;

    /// <summary>The last shot has settled: the level is cleared, the moves are out, or the player can aim again.</summary>
    internal event Action? Settled;

    /// <summary>A booster, not the gauge's reward, has left the sling.</summary>
    internal event Action<BubbleType>? BoosterShot;

    public static int GotChristmasHatCount { get; private set; }

    public int GotPopBubbleCount => run?.Tally.Popped ?? 0;

    /// <summary>What this run has done for today's quest.</summary>
    public int GotMissionCount =>
        run != null && DailyQuestEvent.IsAvailable() && DailyQuestEvent.TodayQuest is { } quest
            ? run.Tally.Towards(quest.mission, run)
            : 0;

    /// <summary>The first shot of this run has taken a life, which only a clear gives back.</summary>
    public bool HasStakedLife => run is { HasStakedLife: true };

    /// <inheritdoc cref="PlayRun.SpentCoins"/>
    public int SpentCoins => run?.SpentCoins ?? 0;

    /// <summary>The shooter waits for the player.</summary>
    public bool IsIdle => !IsBusy && HasShotsLeft;

    public Round Round => run?.Round ?? throw new InvalidOperationException("No level has been started.");

    /// <summary>The level being played.</summary>
    public Data.Level? Level => run?.Level;

    public bool HasSuperguide { get; internal set; }

    internal IReadOnlyList<Booster> SpentBoosters => run?.SpentBoosters ?? [];

    internal PlayStage Stage => stage ?? throw new InvalidOperationException("No level has been started.");

    internal bool IsBusy { get; private set; } = true;

    internal bool HasShotsLeft => run is { HasEnded: false, Round.CanShoot: true };

    /// <summary>The special that sits in the sling in place of the current bubble.</summary>
    internal (BubbleType Type, bool IsReward)? Special { get; private set; }

    Piece CurrentPiece => Special is { } special ? new(special.Type) : new(BubbleType.Normal, Round.Current.ToSet());

    Piece NextPiece => new(BubbleType.Normal, Round.Next.ToSet());

    /// <summary>Does nothing while a shot is under way or after the level's end.</summary>
    public void AddMove(int count)
    {
        if (!IsBusy && run is { HasEnded: false })
        {
            Round.AddMoves(count);
            ShowShooter();
            Stage.Shooter.Reload(CurrentPiece, NextPiece);
        }
    }

    /// <summary>Called in the frame of the payment, so that a window closed before the moves arrive still asks.</summary>
    public void NoteMovesPaid(int coins) => run?.SpentCoins += coins;

    public void SetAimDisable() => aim?.Cancel();

    /// <summary>A point of the world at which a tap shoots at that angle.</summary>
    public Vector2 PointAt(float angle) =>
        Stage.Shooter.Sling.WorldPosition + 4 * new Vector2(MathF.Sin(angle), MathF.Cos(angle));

    internal void Begin(PlayRun newRun)
    {
        End();
        run = newRun;
        isSolverRunning = run.IsSolver;
        GotChristmasHatCount = 0;
        HasSuperguide = false;
        Special = null;
        stage = Object.Add(new PlayStage(Round, run.Level, run.Theme));
        aim = new AimInput(this, stage);
        stage.Shooter.Nest.Clicked = Swap;
        stage.Shooter.Gauge.Clicked = () => WhenIdle(ToggleReward);
        stage.Falling.Paid += stage.Hud.Score.Pay;
        FitView();
        stage.Lift = stage.MostLift;
        stage.Arrange();
        stage.Board.Unfold();
        ShowShooter();
    }

    internal void End()
    {
        StopAllRoutines();
        stage?.Destroy();
        stage = null;
        aim = null;
        wish = null;
        IsBusy = true;
        isSolverRunning = false;
    }

    /// <summary>
    /// Acts now, or as soon as the last shot has settled: a button that is pressed meanwhile answers then. Only the newest wish
    /// counts, and what the shot brings up goes first.
    /// </summary>
    internal void WhenIdle(Action act)
    {
        if (IsIdle)
        {
            act();
        }
        else if (HasShotsLeft)
        {
            wish = act;
        }
    }

    internal void GrantWish()
    {
        var wished = wish;
        wish = null;
        if (IsIdle && !Scene.IsBlockedByPopup)
        {
            wished?.Invoke();
        }
    }

    /// <param name="isHeld">Keeps the shooter from becoming idle after the glide.</param>
    internal IEnumerator PlayIntro(Func<bool> isHeld)
    {
        isTapped = isSolverRunning;
        yield return Glides.Intro(Stage, () => isTapped);
        yield return Wait.While(isHeld);
        IsBusy = false;
    }

    internal IEnumerator PlayFinale()
    {
        isTapped = isSolverRunning;
        Stage.Shooter.Moves.Warns = false;
        return new Finale(Stage, Round, () => isTapped).Play();
    }

    /// <summary>As a tap there would; below the sling nothing happens.</summary>
    internal void ShootTowards(Vector2 point)
    {
        if (aim?.AngleTo(point) is { } angle)
        {
            Shoot(angle);
        }
    }

    internal void Shoot(float angle)
    {
        if (IsIdle)
        {
            StartRoutine(PlayTurn(angle));
        }
    }

    /// <summary>Swaps the two bubbles, or takes a special back out of the sling; also while the last shot is shown.</summary>
    internal void Swap()
    {
        if (!HasShotsLeft || (Special == null && Round.MovesLeft < 2))
        {
            return;
        }

        ZNSoundHelper.Play("bubble_swap");
        if (Special != null)
        {
            Special = null;
            ShowShooter();
            return;
        }

        Round.Swap();
        Stage.Shooter.Swap(CurrentPiece, NextPiece);
    }

    internal void Load(BubbleType special, bool isReward, SceneObject from)
    {
        ZNSoundHelper.Play("booster_load");
        Special = (special, isReward);
        ShowShooter();
        Stage.Shooter.Load(CurrentPiece, from);
    }

    internal void ToggleReward()
    {
        if (Special is { IsReward: true })
        {
            Swap();
        }
        else if (IsIdle && Round.Reward is { } reward)
        {
            Load(reward, isReward: true, Stage.Shooter.Gauge);
        }
    }

    protected override void OnEnable() => Input.AnyPress += NoteTap;

    protected override void OnDisable() => Input.AnyPress -= NoteTap;

    protected override void Update()
    {
        if (!IsBusy && !Round.IsCleared)
        {
            FitView();
        }

        aim?.Update();
    }

    void NoteTap(Vector2 point) => isTapped = true;

    void FitView()
    {
        Stage.Measure();
        Round.Headroom = Stage.Headroom;
        Stage.Depth = -Round.Shooter.Y;
    }

    IEnumerator PlayTurn(float angle)
    {
        var special = Special;
        var streak = Round.Streak;
        var shooter = Stage.Shooter;
        var combo = !Round.HasGauge ? streak : special is { IsReward: true } ? 0 : Round.Gauge;
        IsBusy = true;
        Special = null;
        var turn = special is not { } shot ? Round.Shoot(angle)
            : shot.IsReward ? Round.ShootReward(angle)
            : Round.ShootBooster(angle, shot.Type);
        run!.Tally.Count(turn, special is { IsReward: true });
        GotChristmasHatCount += turn.Events.Count(happened => happened.IsGain && Stage.Board[happened.Cell] is { HasHat: true });
        if (special is { IsReward: false })
        {
            BoosterShot?.Invoke(turn.Shot.Type);
        }

        EngineLog.Guard(onShoot);
        Decided?.Invoke();
        PlaySounds.PlayNoise("bubble_shoot");
        shooter.Sling.Angle = angle;
        shooter.Release();
        if (special == null)
        {
            // Should this shot take the waiting colour off the board, that bubble changes only once it has been seen to.
            shooter.Reload(shooter.Waiting, NextPiece);
        }
        else
        {
            shooter.Refill(CurrentPiece);
        }

        if (special is { IsReward: true })
        {
            shooter.Gauge.ShowSteps(0);
        }

        yield return new TurnPlayback(Stage, turn, streak).Play();

        React(turn, combo);
        ShowShooter();
        Stage.Board.Wolf?.IsPoised = Round.IsWolfPoised;
        yield return Glides.ToRest(Stage, Round);
        AchievementReporter.UseItemCount();
        AchievementReporter.BubblePopCount();
        IsBusy = false;
        EngineLog.Guard(onRemainCount, Round.MovesLeft);
        Settled?.Invoke();
        GrantWish();
    }

    void React(Turn turn, int comboBefore)
    {
        if (!turn.IsGood)
        {
            EngineLog.Guard(onStopCombo);
        }
        else if (comboBefore < Rules.StreakSteps)
        {
            EngineLog.Guard(onCombo);
        }

        if (turn.Events.Any(happened => happened.What == Happening.Rewarded))
        {
            ZNSoundHelper.Play("gauge_full");
            EngineLog.Guard(onGetComboItem, $"{Round.Reward}");
        }
    }

    void ShowShooter() => Stage.Shooter.ShowState(Round, CurrentPiece, NextPiece, isRewardLoaded: Special is { IsReward: true });
}
