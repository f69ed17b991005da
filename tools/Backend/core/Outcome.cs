namespace StandIn;

/// <summary>The reply that says no more than whether the work was done.</summary>
public sealed record Outcome(string result, string reason = "")
{
    public const string SuccessWord = "success";

    public static Outcome Success { get; } = new(SuccessWord);

    public static Outcome Failure(string reason) => new("failure", reason);
}
