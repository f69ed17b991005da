/*
 * Files listeners by event type in one dictionary, so a publisher asks for an interface and gets
 * whoever subscribed under it. A listener goes under one given type, or under the event interfaces
 * its class implements, found by reflection. Both ways end in Subscribe, and their reverses in
 * Unsubscribe.
 */
namespace QorvModule.Pelvane;

/// <summary>The typed event bus. Main thread only.</summary>
public sealed class SubjectManager : ISubjectManager
{
    readonly Dictionary<Type, HashSet<ISubjectEvent>> subjects = [];

    public IEnumerable<T> GetSubject<T>() where T : ISubjectEvent =>
        subjects.TryGetValue(typeof(T), out var listeners) ? listeners.Cast<T>() : [];

    /// <summary>
    /// The key is the compile-time T: a variable typed as the class files under the class, where a
    /// lookup by interface does not find it.
    /// </summary>
    public void SubscribeSubjectSpecific<T>(T eventHandler) where T : ISubjectEvent => Subscribe(typeof(T), eventHandler);

    public void SubscribeSubjects(ISubjectEvent eventHandler)
    {
        foreach (var subject in EventInterfacesOf(eventHandler))
        {
            Subscribe(subject, eventHandler);
        }
    }

    public void UnsubscribeSubjectSpecific<T>(T eventHandler) where T : ISubjectEvent => Unsubscribe(typeof(T), eventHandler);

    public void UnsubscribeSubjects(ISubjectEvent eventHandler)
    {
        foreach (var subject in EventInterfacesOf(eventHandler))
        {
            Unsubscribe(subject, eventHandler);
        }
    }

    static IEnumerable<Type> EventInterfacesOf(ISubjectEvent listener) =>
        listener.GetType().GetInterfaces().Where(typeof(ISubjectEvent).IsAssignableFrom);

    void Subscribe(Type subject, ISubjectEvent listener)
    {
        // GetInterfaces also returns the bare marker, which would otherwise gather the listeners
        // of unrelated events in one set.
        if (subject == typeof(ISubjectEvent))
        {
            return;
        }

        if (!subjects.TryGetValue(subject, out var listeners))
        {
            subjects[subject] = listeners = [];
        }

        listeners.Add(listener);
    }

    void Unsubscribe(Type subject, ISubjectEvent listener) => subjects.GetValueOrDefault(subject)?.Remove(listener);
}
