namespace QorvModule;

/// <summary>Routines one after another, each started on a component and stopped with it.</summary>
public static class ComponentExt
{
    public static Routine StartSequence(this Component behaviour, params IEnumerable<IEnumerator> iEnums)
    {
        return behaviour.StartRoutine(Walk());

        IEnumerator Walk()
        {
            foreach (var steps in iEnums)
            {
                yield return behaviour.StartRoutine(steps);
            }
        }
    }
}
