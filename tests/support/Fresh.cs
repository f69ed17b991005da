using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.ExceptionServices;
using System.Runtime.Loader;

namespace Tests;

/// <summary>
/// Runs a test body as a new start of the program would: on its own thread, in its own copy of the engine and the game,
/// so that every static is new. Captured variables are copied in, and those of plain types are copied back out.
/// A second run on the same data folder is a restart. An error line that the body has not taken fails the test.
/// </summary>
public static class Fresh
{
    static readonly string[] Copied = ["Engine", "Puzzle", "QuibBloom", "Tests"];

    public static void Run(Action<HeadlessHost> body, string? dataFolder = null, int seed = 1)
    {
        var context = new Context();
        var closure = context.Import(body.Target);
        var method = context.Twin(body.Method.DeclaringType!).Module.ResolveMethod(body.Method.MetadataToken)!;
        var inside = context.Twin(typeof(Fresh)).GetMethod(nameof(RunInside), BindingFlags.Static | BindingFlags.NonPublic)!;
        ExceptionDispatchInfo? failure = null;
        var thread = new Thread(() =>
        {
            try
            {
                using var scope = context.EnterContextualReflection();
                inside.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [method, closure, dataFolder, seed], null);
            }
            catch (Exception error)
            {
                failure = ExceptionDispatchInfo.Capture(error);
            }
        });
        thread.Start();
        thread.Join();
        failure?.Throw();
        CopyBack(closure, body.Target);
    }

    static void RunInside(MethodBase body, object? closure, string? dataFolder, int seed)
    {
        using var host = new HeadlessHost(dataFolder, seed);
        Templates.RegisterAll(typeof(QuibBloomGame).Assembly);
        try
        {
            body.Invoke(closure, BindingFlags.DoNotWrapExceptions, null, [host], null);
        }
        catch (Exception error) when (host.TakeErrors() is [_, ..] errors)
        {
            throw new InvalidOperationException(
                $"The test failed after these error lines:\n{string.Join('\n', errors.Take(5))}", error);
        }

        host.Dispose();
        if (host.TakeErrors() is [_, ..] left)
        {
            Assert.Fail($"Error lines that the test did not expect:\n{string.Join('\n', left.Take(5))}");
        }
    }

    static void CopyBack(object? from, object? to)
    {
        if (from == null || to == null || !to.GetType().IsDefined(typeof(CompilerGeneratedAttribute)))
        {
            return;
        }

        foreach (var (source, target) in Fields(from.GetType()).Zip(Fields(to.GetType())))
        {
            if (IsCopied(target.FieldType))
            {
                CopyBack(source.GetValue(from), target.GetValue(to));
            }
            else if (!typeof(Delegate).IsAssignableFrom(target.FieldType))
            {
                target.SetValue(to, source.GetValue(from));
            }
        }
    }

    static bool IsCopied(Type type) =>
        Copied.Contains(type.Assembly.GetName().Name) || type.GenericTypeArguments.Any(IsCopied);

    static IEnumerable<FieldInfo> Fields(Type? type) => type == null
        ? []
        : type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
            .OrderBy(field => field.MetadataToken)
            .Concat(Fields(type.BaseType));

    sealed class Context : AssemblyLoadContext
    {
        static readonly string ahead = Path.Combine(AppContext.BaseDirectory, "ahead");

        static readonly bool isCompiledAhead = WholeRun.IsOn && Copied.All(name =>
            File.GetLastWriteTimeUtc(Path.Combine(ahead, name + ".dll"))
            >= File.GetLastWriteTimeUtc(Path.Combine(AppContext.BaseDirectory, name + ".dll")));

        static int copies;

        readonly Dictionary<object, object> imported = new(ReferenceEqualityComparer.Instance);
        readonly string folder = isCompiledAhead ? LinkToCompiledAhead() : AppContext.BaseDirectory;

        public Type Twin(Type type) => Type.GetType(type.AssemblyQualifiedName!, LoadFromAssemblyName, null, throwOnError: true)!;

        public object? Import(object? value)
        {
            if (value == null || !IsCopied(value.GetType()))
            {
                return value;
            }

            if (imported.TryGetValue(value, out var known))
            {
                return known;
            }

            var twin = Twin(value.GetType());
            if (value is Array items)
            {
                var array = Array.CreateInstanceFromArrayType(twin, items.Length);
                for (var i = 0; i < items.Length; i++)
                {
                    array.SetValue(Import(items.GetValue(i)), i);
                }

                return array;
            }

            var copy = imported[value] = RuntimeHelpers.GetUninitializedObject(twin);
            foreach (var (source, target) in Fields(value.GetType()).Zip(Fields(twin)))
            {
                // A delegate over the game's types would run in the wrong copy; the compiler's cached lambdas are made again.
                var field = source.GetValue(value);
                target.SetValue(copy, field is Delegate && IsCopied(field.GetType()) ? null : Import(field));
            }

            return copy;
        }

        protected override Assembly? Load(AssemblyName name) =>
            Copied.Contains(name.Name) ? LoadFromAssemblyPath(Path.Combine(folder, name.Name + ".dll")) : null;

        // The runtime uses what the build has compiled ahead once for each path, so every copy has a link of its own to it.
        static string LinkToCompiledAhead()
        {
            var link = Path.Combine(AppContext.BaseDirectory, "copies", $"{Interlocked.Increment(ref copies)}");
            try
            {
                if (!Directory.Exists(link))
                {
                    Directory.CreateDirectory(Path.GetDirectoryName(link)!);
                    Directory.CreateSymbolicLink(link, ahead);
                }

                return link;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                // Another process may have made it just now. Windows makes links for developers only.
                return Directory.Exists(link) ? link : AppContext.BaseDirectory;
            }
        }
    }
}
