namespace QorvPlatform;

/// <summary>Owns the scene object on which the routines of <see cref="TaskManager"/> run. Main thread only.</summary>
public sealed class TaskRunner
{
    const string ObjectName = "TaskRunner";

    static TaskRunner? instance;

    readonly TaskComponent runner;

    TaskRunner() =>
        runner = (World.Find(ObjectName) ?? World.Keep(new SceneObject(ObjectName))).AddComponent<TaskComponent>();

    public static TaskRunner Instance => instance ??= new TaskRunner();

    public Routine? Run(IEnumerator routine)
    {
        if (TryActivate())
        {
            return runner.StartRoutine(routine);
        }

        Debugger.Error($"TaskRunner._runner is null?. Run Failed : {routine}");
        return null;
    }

    public Routine? Run(IEnumerable sequence) => Run(sequence.GetEnumerator());

    /// <summary>Steps the routine to its end within this call, ignoring what it yields.</summary>
    public void RunSync(IEnumerator routine)
    {
        while (routine.MoveNext())
        {
        }
    }

    public void RunSync(IEnumerable sequence) => RunSync(sequence.GetEnumerator());

    /// <summary>Adds the routine to a list that can be paused as a whole.</summary>
    public void RunManaged(IEnumerator routine)
    {
        if (TryActivate())
        {
            runner.Add(new SingleTask(routine).GetEnumerator());
        }
    }

    public void RunManaged(IEnumerable sequence) => RunManaged(sequence.GetEnumerator());

    public void PauseManaged() => runner.paused = true;

    public void ResumeManaged() => runner.paused = false;

    /// <summary>Stops every routine but the managed ones.</summary>
    public void Stop() => runner.StopAllRoutines();

    public void Destroy()
    {
        runner.Object.Destroy();
        instance = null;
    }

    public void ExecuteOnMainThread(Action? act) => TaskManager.ExecuteOnMainThread(act);

    bool TryActivate()
    {
        if (runner.IsDestroyed || !runner.Enabled)
        {
            return false;
        }

        runner.Object.Active = true;
        return true;
    }
}
