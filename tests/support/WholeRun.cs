using System.Reflection;
using Xunit.Abstractions;
using Xunit.Sdk;

[assembly: TestFramework("Tests.WholeRun", "Tests")]

namespace Tests;

/// <summary>
/// With TEST_WHOLE_RUN set, every test class runs in a process of its own, as many at a time as there are cores. So the copies of
/// the game that <see cref="Fresh.Run"/> leaves in memory go with the class, and the next free core takes the next one.
/// </summary>
public sealed class WholeRun(IMessageSink sink) : XunitTestFramework(sink)
{
    /// <summary>There is code that was compiled ahead for so many processes.</summary>
    public static bool IsOn { get; } = Environment.GetEnvironmentVariable("TEST_WHOLE_RUN") != null;

    protected override ITestFrameworkExecutor CreateExecutor(AssemblyName assembly) =>
        IsOn ? new Executor(assembly, SourceInformationProvider, DiagnosticMessageSink) : base.CreateExecutor(assembly);

    sealed class Executor(AssemblyName assembly, ISourceInformationProvider sources, IMessageSink diagnostics)
        : XunitTestFrameworkExecutor(assembly, sources, diagnostics)
    {
        protected override async void RunTestCases(
            IEnumerable<IXunitTestCase> cases, IMessageSink sink, ITestFrameworkExecutionOptions options)
        {
            using var runner = new Runner(TestAssembly, cases, DiagnosticMessageSink, sink, options);
            await runner.RunAsync();
        }
    }

    sealed class Runner(
        ITestAssembly assembly,
        IEnumerable<IXunitTestCase> cases,
        IMessageSink diagnostics,
        IMessageSink sink,
        ITestFrameworkExecutionOptions options)
        : XunitTestAssemblyRunner(assembly, cases, diagnostics, sink, options)
    {
        readonly SemaphoreSlim free = new(Environment.ProcessorCount);

        protected override async Task AfterTestAssemblyStartingAsync()
        {
            await base.AfterTestAssemblyStartingAsync();
            TestCollectionOrderer = new LongestFirst(TestCases);
        }

        protected override async Task<RunSummary> RunTestCollectionAsync(
            IMessageBus bus, ITestCollection collection, IEnumerable<IXunitTestCase> cases, CancellationTokenSource cancellation)
        {
            // The framework counts busy threads, and one that waits for a process is none.
            await free.WaitAsync(cancellation.Token);
            try
            {
                return await ClassProcess.Run([.. cases], bus, cancellation.Token);
            }
            finally
            {
                free.Release();
            }
        }
    }

    /// <summary>A class with [Trait("Takes", "minutes")] must not be the last to start.</summary>
    sealed class LongestFirst(IEnumerable<IXunitTestCase> cases) : ITestCollectionOrderer
    {
        readonly HashSet<Guid> longOnes = [.. cases
            .Where(testCase => testCase.Traits.ContainsKey("Takes"))
            .Select(testCase => testCase.TestMethod.TestClass.TestCollection.UniqueID)];

        public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> collections) =>
            collections.OrderByDescending(collection => longOnes.Contains(collection.UniqueID));
    }
}
