using System.Reflection;
using System.Runtime;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// Has the game's code compiled on a spare core while the title shows. Otherwise each screen and effect would be compiled
/// in the frame in which it first appears, and that frame would stutter. No static constructor runs because of this.
/// </summary>
public static class CodeWarmer
{
    const string StartNotes = "start.jit";

    const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Until <see cref="Start"/> the runtime notes in that folder which methods it compiles. At the next start another core does
    /// them while the window opens, and the first frame comes sooner.
    /// </summary>
    internal static void Recall(string folder)
    {
        ProfileOptimization.SetProfileRoot(folder);
        ProfileOptimization.StartProfile(StartNotes);
        try
        {
            // They are in memory by now, and damaged ones could end the game: not at the next start too.
            File.Delete(Path.Combine(folder, StartNotes));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Where nothing can be deleted, nothing is written either.
        }
    }

    /// <summary>
    /// Generic code is compiled anew for each value type, on its first call: a dozen helpers for an async method, as many for a
    /// list of structs. A chain of them stalls a frame. This compiles what the methods of these types need of it, and the async
    /// methods that they call. It takes a while and some memory, so call it on another thread.
    /// </summary>
    public static void WarmGenericCode(IEnumerable<Type> types)
    {
        var waiting = new Queue<MethodBase>(types.SelectMany(MethodsOf));
        HashSet<MethodBase> seen = [.. waiting];
        while (waiting.TryDequeue(out var method))
        {
            Type[] arguments = [.. method.DeclaringType!.GenericTypeArguments, .. GenericArgumentsOf(method)];
            RuntimeHelpers.PrepareMethod(method.MethodHandle, Array.ConvertAll(arguments, type => type.TypeHandle));

            // A state machine and the box that holds it are called through their interfaces, which no instruction shows.
            var reached = CalledMethods.Of(method).Concat(arguments.Where(IsStateMachine).SelectMany(MethodsOf))
                .Concat(method.DeclaringType.GenericTypeArguments.Any(IsStateMachine) ? MethodsOf(method.DeclaringType) : []);
            foreach (var next in reached.Where(next => (IsAsync(next) || IsOverStruct(next)) && HasCode(next) && seen.Add(next)))
            {
                waiting.Enqueue(next);
            }
        }
    }

    internal static void Start(IEnumerable<Assembly> assemblies) =>
        new Thread(() => WarmAfterStart(assemblies)) { IsBackground = true, Priority = ThreadPriority.Lowest }.Start();

    internal static void Warm(IEnumerable<Assembly> assemblies)
    {
        foreach (var assembly in assemblies)
        {
            try
            {
                Array.ForEach(assembly.GetTypes(), Warm);
            }
            catch (Exception error)
            {
                // Whatever needs the missing part says so itself.
                EngineLog.Warning($"{assembly.GetName().Name} is not compiled ahead: {error.Message}");
            }
        }

        NativeHeap.Trim();
    }

    static void WarmAfterStart(IEnumerable<Assembly> assemblies)
    {
        // Without a name it writes its notes down and takes no more.
        ProfileOptimization.StartProfile(null!);
        Warm(assemblies);
    }

    static void Warm(Type type)
    {
        foreach (var method in MethodsOf(type))
        {
            RuntimeHelpers.PrepareMethod(method.MethodHandle);
        }
    }

    static IEnumerable<MethodBase> MethodsOf(Type type) =>
        type.GetMethods(Declared).Concat<MethodBase>(type.GetConstructors(Declared)).Where(HasCode);

    static bool HasCode(MethodBase method) => !method.ContainsGenericParameters && method.GetMethodBody() != null;

    static Type[] GenericArgumentsOf(MethodBase method) => method.IsGenericMethod ? method.GetGenericArguments() : [];

    static bool IsStateMachine(Type type) => type.IsValueType && type.IsAssignableTo(typeof(IAsyncStateMachine));

    static bool IsAsync(MethodBase method) =>
        IsStateMachine(method.DeclaringType!)
        || (method.Module != typeof(Task).Module && method.IsDefined(typeof(AsyncStateMachineAttribute), inherit: false));

    // Those over the plain numbers come compiled with the runtime, and all reference types share one copy.
    static bool IsOverStruct(MethodBase method) =>
        GenericArgumentsOf(method).Concat(method.DeclaringType!.GenericTypeArguments)
            .Any(type => type is { IsValueType: true, IsPrimitive: false });
}
