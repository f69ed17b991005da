using System.Reflection;
using Xunit.Abstractions;
using Xunit.Sdk;

[assembly: TestFramework("Tests.Batches", "Tests")]

namespace Tests;

/// <summary>With TEST_BATCH=2/6 this process sees every sixth test class, from the second on. Without it, all.</summary>
public sealed class Batches(IMessageSink sink) : XunitTestFramework(sink)
{
    /// <summary>This process shares the tests with others, and has code that was compiled ahead for so many of them.</summary>
    public static bool IsWholeRun => Batch[1] > 1;

    static int[] Batch { get; } =
        [.. (Environment.GetEnvironmentVariable("TEST_BATCH") ?? "1/1").Split('/').Select(int.Parse)];

    protected override ITestFrameworkDiscoverer CreateDiscoverer(IAssemblyInfo assemblyInfo) =>
        new Discoverer(assemblyInfo, SourceInformationProvider, DiagnosticMessageSink);

    static HashSet<string> ClassesOfThisBatch()
    {
        var classes = typeof(Batches).Assembly.GetTypes()
            .Where(type => type.GetMethods().Any(method => method.IsDefined(typeof(FactAttribute))))
            .Select(type => type.FullName!)
            .Order(StringComparer.Ordinal);
        return [.. classes.Where((_, index) => index % Batch[1] + 1 == Batch[0])];
    }

    sealed class Discoverer(IAssemblyInfo assembly, ISourceInformationProvider sources, IMessageSink sink)
        : XunitTestFrameworkDiscoverer(assembly, sources, sink)
    {
        readonly HashSet<string> classes = ClassesOfThisBatch();

        protected override bool IsValidTestClass(ITypeInfo type) => classes.Contains(type.Name) && base.IsValidTestClass(type);
    }
}
