namespace QorvPlatform;

/// <summary>Hosts the task runner's routines and steps its managed list.</summary>
public sealed class TaskComponent : Component
{
    readonly List<IEnumerator> enumerators = [];

    public bool paused { get; set; }

    public void Add(IEnumerator routine) => enumerators.Add(routine);

    protected override void Update()
    {
        for (var i = 0; !paused && i < enumerators.Count; i++)
        {
            if (!enumerators[i].MoveNext())
            {
                enumerators.RemoveAt(i--);
            }
        }
    }
}
