namespace QorvPlatform.Yorvick;

// What the item delivery is asked and what it answers. Any result but "failure" is a success.

public sealed record LoadItemsResult(string? result, string? reason, ItemInfo?[]? items);

/// <param name="itemId">The <see cref="ItemInfo._id"/> of the delivery.</param>
public sealed record ReceiveItemsParam(string? itemId);

public sealed record ReceiveItemsResult(string? result, string? reason);

public sealed record ReceiveMultipleItemsParam(string[]? itemIds);

public sealed record ReceiveMultipleItemsResult(string? result, string? reason);
