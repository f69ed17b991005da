using System.Diagnostics;
using System.Reflection;

namespace Tests;

/// <summary>This very assembly as a program of its own: it runs one static method, which gets the given folder.</summary>
static class ChildProcess
{
    /// <summary>Its first line, from which on the method runs.</summary>
    public const string Started = "started";

    /// <summary>Starts it with both outputs redirected, so the caller has to read them.</summary>
    public static Process Start(MethodInfo method, string folder, params (string Name, string Value)[] environment)
    {
        var dotnet = Environment.GetEnvironmentVariable("DOTNET_HOST_PATH") ?? "dotnet";
        var program = Path.Combine(AppContext.BaseDirectory, "Tests.dll");
        var start = new ProcessStartInfo(dotnet, [program, method.DeclaringType!.FullName!, method.Name, folder])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            // A killed runtime would leave its diagnostic sockets behind.
            Environment = { ["DOTNET_EnableDiagnostics"] = "0" },
        };
        foreach (var (name, value) in environment)
        {
            start.Environment[name] = value;
        }

        return Process.Start(start)!;
    }

    static void Main(string[] arguments)
    {
        const BindingFlags anyStatic = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;
        var method = Type.GetType(arguments[0], throwOnError: true)!.GetMethod(arguments[1], anyStatic)!;
        Console.WriteLine(Started);
        method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [arguments[2]], null);
    }
}
