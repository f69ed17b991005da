/*
 * Keeps one save per account and settles which device may write to it. A load tells a device that
 * nothing is stored yet, that its copy is current, or hands over the stored objects with their
 * stamp. A claim makes the calling device the owner, and both kinds of write turn away a device
 * that is not. An accepted change goes through Stamp, whose new value the next load compares with
 * the device's own.
 */
namespace StandIn;

/// <summary>The cloud save: for each account its objects, the stamp of the last write and the device that may write.</summary>
public sealed class CloudService(Server server) : Service(server, "/cloud")
{
    readonly Dictionary<string, Save> saves = server.State.Keep<Dictionary<string, Save>>("cloud");

    static Outcome Unauthorized => Outcome.Failure("Unauthorized device");

    public override void Map(Routes routes)
    {
        routes.PostForPlayer("/LoadDataIfNotEqual", call => Load(SaveOf(call.UserId), call.Json<LoadRequest>()));
        routes.PostForPlayer("/UpdateDeviceId", call => Claim(SaveOf(call.UserId), call.Json<DeviceRequest>()));
        routes.PostForPlayer("/ReplaceDataIfNotEqual", call => Replace(SaveOf(call.UserId), call.Form()));
        routes.PostForPlayer("/UpdateData", call => Update(SaveOf(call.UserId), call.Form()));
    }

    public override void Configure(GameConfiguration game) =>
        game.Sections["mirrowen"] = new { url = Url, timeOutSec = game.TimeOutSec };

    public override void OnAccountDeleted(string userId) => saves.Remove(userId);

    /// <summary>A copy of what the account holds, by data key.</summary>
    public Dictionary<string, string> ObjectsOf(string userId) => Server.Change(() => SaveOf(userId).Objects.ToDictionary());

    /// <summary>Changes what the account holds, as another device would have.</summary>
    public void Edit(string userId, Action<Dictionary<string, string>> edit) => Server.Change(() =>
    {
        edit(SaveOf(userId).Objects);
        // To the player's device this looks like a displacement: its next load is unequal, and its
        // updates are refused until it claims the save again.
        Stamp(SaveOf(userId), "another device");
    });

    // The device counts as well as the stamp, or one that was displaced without a write would never claim again.
    static object Load(Save save, LoadRequest request) => save switch
    {
        { Objects.Count: 0 } => new Outcome("firstSync"),
        _ when save.Stamp == request.lastUpdatedAt && save.DeviceId == request.deviceId =>
            new { result = Outcome.SuccessWord, isEqual = true },
        _ => new { result = Outcome.SuccessWord, isEqual = false, lastUpdatedAt = save.Stamp, serverData = save.Objects },
    };

    static Outcome Claim(Save save, DeviceRequest request)
    {
        // Takes over without asking who held the save. Objects and stamp stay as they are, but the
        // former device can no longer update.
        save.DeviceId = request.deviceId;
        return Outcome.Success;
    }

    /// <summary>
    /// Picks the fields written as name[key] and keeps the inner key: with "maps", the field
    /// "maps[coins]" loses its first five characters and its last, leaving "coins".
    /// </summary>
    static Dictionary<string, string> MapOf(Dictionary<string, string> form, string name) => form
        .Where(field => field.Key.StartsWith(name + "[", StringComparison.Ordinal) && field.Key.EndsWith(']'))
        .ToDictionary(field => field.Key[(name.Length + 1)..^1], field => field.Value);

    object Replace(Save save, Dictionary<string, string> form)
    {
        var objects = MapOf(form, "clientData");
        // An upload without objects is turned down too, so a replace cannot empty a save.
        if (!form.TryGetValue("deviceId", out var deviceId) || !form.ContainsKey("lastUpdatedAt") || objects.Count == 0)
        {
            return Outcome.Failure("Invalid input");
        }

        // It may arrive long after another device has taken over.
        if (save.Objects.Count > 0 && save.DeviceId != deviceId)
        {
            return Unauthorized;
        }

        // Equal counts and no pair left over mean the same content. {a:1, b:2} against {a:1, b:3}
        // leaves b:2, so that counts as a change.
        if (objects.Count == save.Objects.Count && !objects.Except(save.Objects).Any())
        {
            save.DeviceId = deviceId;
            return new Outcome("No Need for Data Sync");
        }

        save.Objects = objects;
        return Stamp(save, deviceId);
    }

    object Update(Save save, Dictionary<string, string> form)
    {
        if (!form.TryGetValue("deviceId", out var deviceId))
        {
            return Outcome.Failure("Invalid input");
        }

        // A null owner means that no device has claimed or written yet; the first to update
        // becomes the owner through Stamp.
        if (save.DeviceId != null && save.DeviceId != deviceId)
        {
            return Unauthorized;
        }

        // Merges by key: sent keys are added or overwritten, and stored keys that were not sent
        // stay.
        foreach (var (key, json) in MapOf(form, "maps"))
        {
            save.Objects[key] = json;
        }

        return Stamp(save, deviceId);
    }

    object Stamp(Save save, string deviceId)
    {
        save.DeviceId = deviceId;
        // Two writes may fall on the same clock reading, so the token is there to tell their
        // stamps apart.
        save.Stamp = $"{Server.Now:O} {Tokens.New(6)}";
        return new { result = Outcome.SuccessWord, lastUpdatedAt = save.Stamp };
    }

    /// <summary>
    /// Creates and stores an empty save on first use, so callers never meet null.
    /// </summary>
    Save SaveOf(string userId) => saves.TryGetValue(userId, out var save) ? save : saves[userId] = new Save();

    sealed record LoadRequest(string deviceId, string lastUpdatedAt, int keyCounts);

    sealed record DeviceRequest(string deviceId);

    sealed class Save
    {
        public Dictionary<string, string> Objects = [];
        public string Stamp = "";
        public string? DeviceId;
    }
}
