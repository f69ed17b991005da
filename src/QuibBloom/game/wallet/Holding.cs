namespace QuibBloom;

/// <summary>One line of the wallet, as it is stored on the device and in the cloud.</summary>
public sealed record Holding(string id, int count);
