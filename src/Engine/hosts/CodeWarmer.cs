using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// Has the game's code compiled on a spare core while the title shows. Otherwise each screen and effect would be compiled
/// in the frame in which it first appears, and that frame would stutter. No static constructor runs because of this.
/// </summary>
static class CodeWarmer
{
    const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public static void Start(IEnumerable<Assembly> assemblies) =>
        new Thread(() => Warm(assemblies)) { IsBackground = true, Priority = ThreadPriority.Lowest }.Start();

    static void Warm(IEnumerable<Assembly> assemblies)
    {
        var methods = assemblies.SelectMany(assembly => assembly.GetTypes())
            .SelectMany(type => type.GetMethods(Declared).Concat<MethodBase>(type.GetConstructors(Declared)))
            .Where(method => !method.ContainsGenericParameters && method.GetMethodBody() != null);
        foreach (var method in methods)
        {
            RuntimeHelpers.PrepareMethod(method.MethodHandle);
        }
    }
}
