/*
 * Run writes the serialized cases to a temporary folder, one per line, and starts a child process
 * in RunHere. There xunit's collection runner runs them, and OutcomeWriter turns each result into
 * a line of JSON in a second file. Once the child has exited, Run reads that file, and Report
 * replays it as messages on the caller's bus. Both sides know a case by its index in the array, so
 * the order of the lines must not change.
 */
using System.Text.Json;
using Xunit.Abstractions;
using Xunit.Sdk;

namespace Tests;

/// <summary>Runs the tests of a class in a process of its own, and reports them as if they had run here.</summary>
static class ClassProcess
{
    const string CasesFile = "cases";
    const string OutcomesFile = "outcomes";

    public static async Task<RunSummary> Run(IXunitTestCase[] cases, IMessageBus bus, CancellationToken cancellation)
    {
        using var folder = new TempFolder();
        File.WriteAllLines(folder.File(CasesFile), cases.Select(SerializationHelper.Serialize));
        // Made empty beforehand, so that the later read finds a file even if the child dies before
        // it opens its writer.
        File.WriteAllText(folder.File(OutcomesFile), "");

        // Mapping code twice, as a defence, costs these short lives a good part of their time and memory.
        using var process = ChildProcess.Start(((Action<string>)RunHere).Method, folder.Path, ("DOTNET_EnableWriteXorExecute", "0"));
        // Cancelling kills the child, which closes its pipes and so ends the reads below. They
        // take no token themselves, so the folder stays until the process has gone.
        await using var stop = cancellation.Register(process.Kill);
        // Both pipes are drained at the same time, because a child blocks once it fills one that
        // nobody reads. The standard output is then dropped.
        var output = process.StandardOutput.ReadToEndAsync(CancellationToken.None);
        var errors = await process.StandardError.ReadToEndAsync(CancellationToken.None);
        await output;
        await process.WaitForExitAsync(CancellationToken.None);

        var outcomes = File.ReadLines(folder.File(OutcomesFile)).Select(line => JsonSerializer.Deserialize<Outcome>(line)!).ToList();
        // Cases without any outcome: with three cases and lines for 0 and 1, this holds 2.
        var unheard = Enumerable.Range(0, cases.Length).Except(outcomes.Select(outcome => outcome.Case)).ToList();
        // RunHere exits with 0 even when tests fail, so another code means that the process itself
        // broke. If every case was heard by then, the last one gets the failure as an additional
        // outcome, or it would be lost.
        if (process.ExitCode != 0 && unheard.Count == 0)
        {
            unheard.Add(cases.Length - 1);
        }

        outcomes.AddRange(unheard.Select(index => Outcome.Fail(
            index, cases[index].DisplayName, $"The process of its class broke off with code {process.ExitCode}.\n{errors}")));
        return Report(cases, outcomes.ToLookup(outcome => outcome.Case), bus);
    }

    /// <summary>
    /// A case may have several outcomes, such as the rows of a theory, and each is replayed as a
    /// test of its own and counted in the totals.
    /// </summary>
    static RunSummary Report(IXunitTestCase[] cases, ILookup<int, Outcome> outcomes, IMessageBus bus)
    {
        var whole = new RunSummary();
        foreach (var (index, testCase) in cases.Index())
        {
            bus.QueueMessage(new TestCaseStarting(testCase));
            var summary = new RunSummary();
            foreach (var outcome in outcomes[index])
            {
                var test = new XunitTest(testCase, outcome.Test);
                bus.QueueMessage(new TestStarting(test));
                bus.QueueMessage(outcome.ToMessage(test));
                bus.QueueMessage(new TestFinished(test, outcome.Seconds, outcome.Output));
                summary.Aggregate(outcome.ToSummary());
            }

            bus.QueueMessage(new TestCaseFinished(testCase, summary.Time, summary.Total, summary.Failed, summary.Skipped));
            whole.Aggregate(summary);
        }

        return whole;
    }

    // In the other process.
    static void RunHere(string folder)
    {
        IXunitTestCase[] cases =
            [.. File.ReadLines(Path.Combine(folder, CasesFile)).Select(SerializationHelper.Deserialize<IXunitTestCase>)];
        using var writer = new OutcomeWriter(cases, Path.Combine(folder, OutcomesFile));
        var sink = new NullMessageSink();
        // The collection is taken from the first case, so the caller must pass at least one, and
        // only cases of the same collection.
        var runner = new XunitTestCollectionRunner(
            cases[0].TestMethod.TestClass.TestCollection, cases, sink, writer, new DefaultTestCaseOrderer(sink), new(), new());
        runner.RunAsync().GetAwaiter().GetResult();

        // A thread that a test has left behind must not keep it alive.
        Environment.Exit(0);
    }

    sealed class OutcomeWriter(IXunitTestCase[] cases, string file) : IMessageBus
    {
        /// <summary>
        /// Flushed at each line, because neither a crash nor the Exit in RunHere gets as far as
        /// Dispose.
        /// </summary>
        readonly StreamWriter writer = new(file) { AutoFlush = true };

        public bool QueueMessage(IMessageSinkMessage message)
        {
            if (Outcome.From(message, cases) is { } outcome)
            {
                // Messages may come from several threads, and each outcome must stay whole on its
                // line.
                lock (writer)
                {
                    writer.WriteLine(JsonSerializer.Serialize(outcome));
                }
            }

            // False would tell xunit to stop the run.
            return true;
        }

        public void Dispose() => writer.Dispose();
    }

    /// <summary>How a test has ended; the lists are those of <see cref="IFailureInformation"/>.</summary>
    sealed record Outcome(int Case, string Test, decimal Seconds, string Output)
    {
        public string? SkipReason { get; init; }
        public string?[]? Exceptions { get; init; }
        public string[] Messages { get; init; } = [];
        public string?[] StackTraces { get; init; } = [];
        public int[] Parents { get; init; } = [];

        /// <summary>
        /// The lists run in parallel with one entry for each exception, and the parent -1 marks the
        /// outermost.
        /// </summary>
        public static Outcome Fail(int index, string test, string message) => new(index, test, 0, "")
        {
            Exceptions = [nameof(InvalidOperationException)],
            Messages = [message],
            StackTraces = [null],
            Parents = [-1],
        };

        /// <summary>Null for a message that ends no test. A failed clean-up, of a whole class too, counts for its first test.</summary>
        public static Outcome? From(IMessageSinkMessage message, IXunitTestCase[] cases)
        {
            if (message is not (ITestResultMessage or IFailureInformation))
            {
                return null;
            }

            var result = message as ITestResultMessage;
            var testCase = result?.TestCase ?? (message as IExecutionMessage)?.TestCases.FirstOrDefault();
            // FindIndex gives -1 for a message that names no known case, and Max turns that into
            // 0.
            var index = Math.Max(0, Array.FindIndex(cases, known => known.UniqueID == (testCase as IXunitTestCase)?.UniqueID));
            var outcome = new Outcome(
                index, result?.Test.DisplayName ?? cases[index].DisplayName, result?.ExecutionTime ?? 0, result?.Output ?? "")
            {
                SkipReason = (message as ITestSkipped)?.Reason,
            };
            // A failed test is both a result and a failure, so it keeps its name, time and output
            // and gains the exception lists.
            return message is not IFailureInformation failure
                ? outcome
                : outcome with
                {
                    Exceptions = failure.ExceptionTypes,
                    Messages = failure.Messages,
                    StackTraces = failure.StackTraces,
                    Parents = failure.ExceptionParentIndices,
                };
        }

        /// <summary>
        /// With neither a reason nor exceptions, the test has passed.
        /// </summary>
        public IMessageSinkMessage ToMessage(ITest test) =>
            SkipReason != null ? new TestSkipped(test, SkipReason)
            : Exceptions != null ? new TestFailed(test, Seconds, Output, Exceptions, Messages, StackTraces, Parents)
            : new TestPassed(test, Seconds, Output);

        public RunSummary ToSummary() =>
            new() { Total = 1, Failed = Exceptions == null ? 0 : 1, Skipped = SkipReason == null ? 0 : 1, Time = Seconds };
    }
}
