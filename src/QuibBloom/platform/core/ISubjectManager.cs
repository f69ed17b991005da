namespace QorvModule.Pelvane;

/// <summary>Marks an interface as a set of notifications that listeners can subscribe to.</summary>
public interface ISubjectEvent;

/// <summary>A registry of listeners by the event interfaces they implement. Publishers call the listeners directly.</summary>
public interface ISubjectManager
{
    /// <summary>The live set: nobody may subscribe or unsubscribe under <typeparamref name="T"/> while it is walked.</summary>
    IEnumerable<T> GetSubject<T>() where T : ISubjectEvent;

    void SubscribeSubjectSpecific<T>(T eventHandler) where T : ISubjectEvent;

    void SubscribeSubjects(ISubjectEvent eventHandler);

    void UnsubscribeSubjectSpecific<T>(T eventHandler) where T : ISubjectEvent;

    void UnsubscribeSubjects(ISubjectEvent eventHandler);
}
