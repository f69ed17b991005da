namespace Engine;

/// <summary>What a looping tween does when a pass ends: jump back to the start, or travel back.</summary>
public enum LoopType
{
    Restart,
    Yoyo,
}

/// <summary>
/// A change over time. It plays by itself from the frame's next tween step on and is set up through <see cref="TweenOptions"/>.
/// A routine may yield it and a task may await it; both go on when it ends, completed or killed.
/// </summary>
public abstract partial class Tween : IWait
{
    /// <summary>The loop count of a tween that never completes.</summary>
    public const int Endless = -1;

    // Frame times add up with rounding errors; without some slack a tween of 30 frames would now and then take 31.
    private protected const double Slack = 1e-5;

    double clock;
    int shownPass;
    bool isTellingUpdate;
    TaskCompletionSource<bool>? ended;

    private protected Tween(float seconds, Ease ease)
    {
        Duration = Math.Max(seconds, 0);
        Curve = ease;
        Tweens.Add(this);
    }

    /// <summary>The seconds of one pass, without the delay.</summary>
    public float Duration { get; private protected set; }

    /// <summary>The seconds of all passes; infinite for an endless tween.</summary>
    public float TotalDuration => LoopCount == Endless ? float.PositiveInfinity : Duration * LoopCount;

    /// <summary>True once it has ended, completed or killed.</summary>
    public bool IsDone { get; private set; }

    /// <summary>True once it has reached its end, by playing or by <see cref="Complete"/>.</summary>
    public bool IsComplete { get; private set; }

    public bool IsPlaying => !IsDone && !IsPaused && !IsHeld;

    internal string? Name { get; set; }
    internal object? Subject { get; set; }
    internal float DelaySeconds { get; set; }
    internal int LoopCount { get; set; } = 1;
    internal LoopType LoopKind { get; set; }
    internal bool IsUnscaled { get; set; }
    internal bool IsStep { get; set; }
    internal bool IsPaused { get; private set; }
    internal bool IsHeld { get; set; }
    internal bool HasStarted { get; private set; }

    internal Ease Curve { get; set; }
    internal Func<float, float>? OwnCurve { get; set; }
    internal float Strength { get; set; } = Easing.DefaultStrength;
    internal float Period { get; set; }

    internal Action? Started { get; set; }
    internal Action? Updated { get; set; }
    internal Action? Completed { get; set; }
    internal Action? Killed { get; set; }

    /// <summary>True when what it animates is gone.</summary>
    internal virtual bool IsOrphan => Subject is SceneObject { IsDestroyed: true } or Component { IsDestroyed: true };

    public void Pause() => IsPaused = true;

    public void Resume()
    {
        IsPaused = false;
        IsHeld = false;
    }

    /// <summary>Stops it where it is. Its completion callback does not run, its kill callback does.</summary>
    public void Kill() => End(null);

    /// <summary>Jumps to the end and runs the completion callback. An endless tween has no end and plays on.</summary>
    /// <param name="innerCallbacks">Whether the callbacks inside a sequence that are still ahead run too.</param>
    public void Complete(bool innerCallbacks = false)
    {
        if (float.IsFinite(TotalDuration))
        {
            Seek(TotalDuration, notify: true, innerCallbacks);
        }
    }

    /// <summary>Awaiting answers true when the tween completed, false when it was killed.</summary>
    public System.Runtime.CompilerServices.TaskAwaiter<bool> GetAwaiter() =>
        (IsDone ? Task.FromResult(IsComplete) : (ended ??= new()).Task).GetAwaiter();

    internal void Advance()
    {
        if (IsOrphan)
        {
            Kill();
        }
        else if (IsPlaying)
        {
            clock += IsUnscaled ? Time.UnscaledDelta : Time.Delta;
            if (clock + Slack >= DelaySeconds)
            {
                Seek(clock - DelaySeconds, notify: true, notifyInner: true);
            }
        }
    }

    /// <summary>Shows the state at a time; below 0 means "before the start". Any callback on the way may end the tween.</summary>
    internal void Seek(double time, bool notify, bool notifyInner)
    {
        if (!Start(notify))
        {
            return;
        }

        var atEnd = time + Slack >= TotalDuration;
        var pass = atEnd ? LoopCount - 1 : Duration > 0 ? (int)(Math.Max(time, 0) / Duration) : 0;
        while (shownPass < pass && Survives())
        {
            Show(IsBackward(shownPass) ? 0 : Duration, notifyInner);
            shownPass++;
            if (!IsBackward(shownPass) && Survives())
            {
                Rewind();
            }
        }

        if (!Survives())
        {
            return;
        }

        shownPass = pass;
        var position = atEnd ? Duration : pass == 0 ? time : time - (double)pass * Duration;
        Show(IsBackward(pass) ? Duration - position : position, notifyInner);
        if (notify && !IsDone && !isTellingUpdate)
        {
            // The callback may complete the tween, which leads here again.
            isTellingUpdate = true;
            EngineLog.Guard(Updated);
            isTellingUpdate = false;
        }

        // Asked anew because a callback may have made a sequence longer.
        if (!IsDone)
        {
            Arrive(time + Slack >= TotalDuration, notify);
        }
    }

    internal virtual void KillFor(object target)
    {
        if (ReferenceEquals(Subject, target))
        {
            Kill();
        }
    }

    private protected float Eased(double position)
    {
        var share = position < 0 ? 0 : position >= Duration ? 1 : (float)(position / Duration);
        return OwnCurve?.Invoke(share) ?? Curve.At(share, Strength, Period);
    }

    /// <summary>Shows one pass at a position in seconds.</summary>
    private protected abstract void Apply(double position, bool notifyInner);

    /// <summary>Prepares the next forward pass.</summary>
    private protected virtual void Rewind()
    {
    }

    private protected virtual void Release()
    {
    }

    bool IsBackward(int pass) => LoopKind == LoopType.Yoyo && pass % 2 == 1;

    bool Start(bool notify)
    {
        if (Survives() && !HasStarted)
        {
            HasStarted = true;
            EngineLog.Guard(notify ? Started : null);
        }

        return Survives();
    }

    bool Survives()
    {
        if (!IsDone && IsOrphan)
        {
            Kill();
        }

        return !IsDone;
    }

    void Show(double position, bool notifyInner)
    {
        try
        {
            Apply(position, notifyInner);
        }
        catch (Exception error)
        {
            // A setter that throws once would throw on every frame.
            EngineLog.Exception(error);
            Kill();
        }
    }

    void Arrive(bool atEnd, bool notify)
    {
        var justArrived = atEnd && !IsComplete;
        IsComplete = atEnd;
        if (justArrived && !IsStep)
        {
            End(Completed);
        }
        else if (justArrived && notify)
        {
            // A step lives as long as its sequence, which may loop and play it again.
            EngineLog.Guard(Completed);
        }
    }

    void End(Action? completion)
    {
        if (IsDone)
        {
            return;
        }

        IsDone = true;
        Release();
        EngineLog.Guard(completion);
        EngineLog.Guard(Killed);
        ended?.SetResult(IsComplete);
    }
}
