namespace QorvPlatform.Mirrowen;

// What the cloud save is asked and what it answers. A set of data is the JSON text of each object under its data key.
// The stamp "lastUpdatedAt" is the server's own; the device only hands it back.

public sealed record LoadDataIfNotEqualParam(string deviceId, string lastUpdatedAt, int keyCounts);

public sealed record LoadDataIfNotEqualResult(
    string? result, string? reason, bool isEqual, string? lastUpdatedAt, OrderedDictionary<string, string>? serverData);

public sealed record UpdateDeviceIdParam(string deviceId);

public sealed record UpdateDeviceIdResult(string? result, string? reason);

public sealed record ReplaceDataIfNotEqualParam(
    string deviceId, string lastUpdatedAt, OrderedDictionary<string, string> clientData);

public sealed record ReplaceDataIfNotEqualResult(string? result, string? reason, string? lastUpdatedAt);

public sealed record UpdateDataParam(string? deviceId, OrderedDictionary<string, string> maps);

public sealed record UpdateDataResult(string? result, string? reason, string? lastUpdatedAt);
