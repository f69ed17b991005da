/*
 * Gathers the marked methods of this assembly by reflection and runs one by name, or else puts the
 * bare template on a backdrop.
 */
using System.Reflection;

namespace Look;

/// <summary>Everything that can be looked at: the samples, and each template that has none, shown by itself.</summary>
public static class Samples
{
    /// <summary>
    /// Built on first use of the class: two samples of one name, or one with another signature,
    /// make it throw.
    /// </summary>
    static readonly Dictionary<string, Action<HeadlessHost>> written = typeof(Samples).Assembly.GetTypes()
        .SelectMany(type => type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
        .Where(method => method.IsDefined(typeof(SampleAttribute)))
        .ToDictionary(method => method.GetCustomAttribute<SampleAttribute>()!.Name,
            method => method.CreateDelegate<Action<HeadlessHost>>());

    /// <summary>
    /// Union lists a template once when a sample bears its name, and Show then prefers the sample.
    /// </summary>
    public static IEnumerable<string> Names => written.Keys.Union(Templates.Names).Order(StringComparer.Ordinal);

    public static void Show(string name, HeadlessHost host)
    {
        if (written.TryGetValue(name, out var sample))
        {
            sample(host);
            return;
        }

        Templates.Create(name, World.Add(new Sprite("bg-forest-0-sky")));
        host.Run(0.5);
    }
}
