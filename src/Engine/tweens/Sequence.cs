namespace Engine;

/// <summary>
/// Tweens and callbacks on one time line. Set a tween up before adding it; from then on the sequence drives it.
/// A step whose object is destroyed is dropped, and when that leaves no object to animate the sequence is killed.
/// </summary>
public sealed class Sequence() : Tween(0, Ease.Linear)
{
    readonly List<Entry> entries = [];
    float lastAppendedAt;
    double shownAt = -1;

    internal override bool IsOrphan => base.IsOrphan || HasLostItsObjects();

    /// <summary>Plays the tween after everything added so far.</summary>
    public Sequence Append(Tween tween)
    {
        lastAppendedAt = Duration;
        return Insert(Duration, tween);
    }

    /// <summary>Plays the tween together with the one appended last.</summary>
    public Sequence Join(Tween tween) => Insert(lastAppendedAt, tween);

    public Sequence Insert(float at, Tween tween)
    {
        if (tween.IsStep || tween.HasStarted || tween == this)
        {
            throw new ArgumentException("Only a new tween can become a step of a sequence.", nameof(tween));
        }

        tween.IsStep = true;
        return Add(new Entry(at + tween.DelaySeconds, tween, null), tween.TotalDuration);
    }

    /// <summary>Appends a pause.</summary>
    public Sequence Wait(float seconds)
    {
        lastAppendedAt = Duration;
        Duration += Math.Max(seconds, 0);
        return this;
    }

    /// <summary>Appends a callback.</summary>
    public Sequence Call(Action callback)
    {
        lastAppendedAt = Duration;
        return CallAt(Duration, callback);
    }

    public Sequence CallAt(float at, Action callback) => Add(new Entry(at, null, callback), 0);

    internal override void KillFor(object target)
    {
        base.KillFor(target);
        for (var i = 0; i < entries.Count; i++)
        {
            entries[i].Step?.KillFor(target);
        }
    }

    private protected override void Apply(double position, bool notifyInner)
    {
        var isEased = (Curve != Ease.Linear || OwnCurve != null) && position >= 0 && float.IsFinite(Duration);
        var to = isEased ? Math.Max(Eased(position), 0) * Duration : position;
        if (to >= shownAt)
        {
            Forward(to, notifyInner);
        }
        else
        {
            Backward(to);
        }
    }

    private protected override void Rewind() => Backward(-1);

    private protected override void Release()
    {
        for (var i = 0; i < entries.Count; i++)
        {
            entries[i].Step?.Kill();
        }
    }

    Sequence Add(Entry entry, float length)
    {
        // Entries of the same time keep the order in which they were added.
        var index = entries.Count;
        while (index > 0 && entries[index - 1].At > entry.At)
        {
            index--;
        }

        entries.Insert(index, entry);
        Duration = Math.Max(Duration, entry.At + length);
        return this;
    }

    void Forward(double to, bool notify)
    {
        shownAt = to;
        for (var i = 0; i < entries.Count && entries[i].At <= to + Slack; i++)
        {
            var entry = entries[i];
            var isNew = !entry.IsReached;
            entry.IsReached = true;
            if (entry.Step is { IsComplete: false } step)
            {
                step.Seek(to >= Duration ? step.TotalDuration : Math.Max(to - entry.At, 0), notify, notify);
            }
            else if (isNew && notify)
            {
                EngineLog.Guard(entry.Callback);
            }

            if (base.IsOrphan)
            {
                Kill();
            }

            if (IsDone)
            {
                return;
            }
        }
    }

    // Last to first, so that of several steps on one value the earliest has the last word.
    void Backward(double to)
    {
        shownAt = to;
        for (var i = entries.Count - 1; i >= 0; i--)
        {
            var entry = entries[i];
            if (entry.IsReached)
            {
                entry.IsReached = entry.At <= to;
                if (entry.Step is { } step && to < entry.At + step.TotalDuration)
                {
                    step.Seek(to - entry.At, notify: false, notifyInner: false);
                }
            }
        }
    }

    bool HasLostItsObjects()
    {
        var isCutShort = false;
        foreach (var entry in entries)
        {
            if (entry.Step is not { } step)
            {
                continue;
            }

            if (!step.IsDone && !step.IsOrphan)
            {
                return false;
            }

            isCutShort |= !step.IsComplete || LoopCount != 1;
        }

        return isCutShort;
    }

    sealed record Entry(float At, Tween? Step, Action? Callback)
    {
        public bool IsReached { get; set; }
    }
}
