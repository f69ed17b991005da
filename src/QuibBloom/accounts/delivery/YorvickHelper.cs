namespace QorvPlatform.Yorvick;

/// <summary>Items that the server holds for the player's account. Nothing is sent while that is not connected.</summary>
public static class YorvickHelper
{
    static Task<DefaultReceiveItemsResult> offer = Task.FromResult(DefaultReceiveItemsResult.Empty);

    // Something is known to wait.
    static bool isListOwed;

    /// <summary>
    /// A claim had no answer, or the list of what had to wait for the map. The next offer first grants what the server has given
    /// up for a claim.
    /// </summary>
    public static bool IsOfferOwed =>
        AurikHelper.IsReady && MirrowenHelper.HasAccount && LateClaim.IsCompleted && (isListOwed || OpenClaim.Exists);

    /// <summary>What comes of a claim that had no answer in time, once that is known and the player can be told.</summary>
    public static Task<DefaultReceiveItemsResult> LateClaim { get; private set; } = offer;

    /// <returns>Null when the list cannot be had.</returns>
    public static async Task<ItemInfo?[]?> LoadItems() => (await RequestList())?.items;

    public static async Task<bool> ReceiveItem(string? itemId)
    {
        Debugger.Assert(!string.IsNullOrEmpty(itemId), "YorvickHelper :: ReceiveItem :: itemId is null or empty");
        return await MayClaim()
            && await Backend.ReceiveItems(AurikHelper.SessionKey, new(itemId)) is { result: not RestReply.Failure };
    }

    public static async Task<bool> ReceiveMultipleItems(string[]? itemIds) =>
        await MayClaim() && await RequestClaim(itemIds) is { } reply
        && Backend.Read(reply) is { result: not RestReply.Failure };

    public static string GetRepositoryId() => Servers.AppName;

    /// <summary>
    /// Shows what waits, and claims and grants all of it when the player says so. The server is asked beside the game, and a
    /// late answer does not interrupt a level.
    /// </summary>
    public static Task<DefaultReceiveItemsResult> ShowDefaultReceiveItemsPopup()
    {
        // A second login may ask while the first offer still waits for the map.
        if (offer.IsCompleted)
        {
            offer = OfferItems();
        }

        return offer;
    }

    static async Task<DefaultReceiveItemsResult> OfferItems()
    {
        await AurikHelper.WaitReady();

        // A late claim asks for a list of its own, which would otherwise be taken for news of the next one.
        await Frame.Until(() => LateClaim.IsCompleted);
        var account = AurikHelper.UserId;
        var waiting = await LookThrough();
        if (account != AurikHelper.UserId)
        {
            // The player has signed in to another meanwhile, of which this list says nothing.
            return await OfferItems();
        }

        if (waiting == null)
        {
            return DefaultReceiveItemsResult.LoadItemFail;
        }

        ItemInfo[] itemInfos = [.. waiting.OfType<ItemInfo>().Where(item => item.CheckGrantable())];
        if (itemInfos.Length == 0)
        {
            return DefaultReceiveItemsResult.Empty;
        }

        if (!SentGift.CanShow)
        {
            // Asked for anew: until then another device may claim them, or the account become another.
            await Frame.Until(() => SentGift.CanShow);
            isListOwed = true;
            return await OfferItems();
        }

        return await Offer(itemInfos) ? await Claim(itemInfos) : DefaultReceiveItemsResult.UserCancelled;
    }

    /// <summary>Grants what the server has given up for a claim of this device.</summary>
    /// <returns>What still waits there; null when that is not known, or when the account may have gone on elsewhere.</returns>
    static async Task<ItemInfo?[]?> LookThrough()
    {
        var account = AurikHelper.UserId;
        var list = await RequestList();
        if (list is not ({ items: not null } or { result: RestReply.Success }))
        {
            return null;
        }

        var waiting = list.items ?? [];
        isListOwed = (waiting.Length > 0 || OpenClaim.Exists) && !await MirrowenHelper.ConfirmAccount();
        if (isListOwed || account != AurikHelper.UserId)
        {
            return null;
        }

        OpenClaim.Settle(waiting);
        return waiting;
    }

    static async Task<bool> MayClaim() => AurikHelper.IsReady && await MirrowenHelper.ConfirmAccount();

    static async Task<LoadItemsResult?> RequestList() =>
        AurikHelper.IsReady && await Backend.LoadItems(AurikHelper.SessionKey) is { result: not RestReply.Failure } list
            ? list
            : null;

    static async Task<RestReply?> RequestClaim(string[]? itemIds)
    {
        Debugger.Assert(itemIds != null, "YorvickHelper :: ReceiveMultipleItems :: itemIds is null");
        return AurikHelper.IsReady ? await Backend.Claim(AurikHelper.SessionKey, new(itemIds)) : null;
    }

    static Task<bool> Offer(ItemInfo[] itemInfos)
    {
        var message = string.Concat(itemInfos.Select(item => $"- [{item.type}] {item.itemName} : {item.itemCount}\n"));
        var receivePromise = new TaskCompletionSource<bool>();
        Platform.SystemAlert("Receive Items", message, "receive", "", ok => receivePromise.TrySetResult(ok));
        return receivePromise.Task;
    }

    static async Task<DefaultReceiveItemsResult> Claim(ItemInfo[] itemInfos)
    {
        using var hold = ScreenLock.Hold(ScreenLock.DefaultMessage);

        // The offer may have stood for hours. On a device that the player has left, or that cannot save, the items would be lost, so
        // they stay on the server.
        isListOwed = !await MayClaim();
        if (isListOwed || !await OpenClaim.Begin(itemInfos))
        {
            return DefaultReceiveItemsResult.ReceiveItemFail;
        }

        var answer = await RequestClaim([.. itemInfos.Select(item => item._id!)]);
        if (answer?.Late is { } late)
        {
            LateClaim = HearOut(itemInfos, late);
            return DefaultReceiveItemsResult.ReceiveItemLate;
        }

        var reply = answer == null ? null : Backend.Read(answer);
        if (reply is { result: not RestReply.Failure })
        {
            OpenClaim.End(itemInfos);
            return DefaultReceiveItemsResult.Success;
        }

        if (reply != null)
        {
            // A claim is all or nothing.
            OpenClaim.End([]);
        }

        return await FindOut(itemInfos, isRefused: reply != null);
    }

    /// <summary>
    /// The server may do its work at any moment until the answer comes, so the list tells nothing before. That answer alone says
    /// whether it was this device that got the items.
    /// </summary>
    static async Task<DefaultReceiveItemsResult> HearOut(ItemInfo[] claimed, Task<RestReply> late)
    {
        var account = AurikHelper.UserId;
        var reply = Backend.Read(await late);
        var isRefused = reply is { result: RestReply.Failure };
        if (isRefused && account == AurikHelper.UserId)
        {
            OpenClaim.End([]);
        }

        await Frame.Until(() => SentGift.CanShow);
        if (account != AurikHelper.UserId)
        {
            return DefaultReceiveItemsResult.ReceiveItemFail;
        }

        if (reply == null || isRefused)
        {
            return await FindOut(claimed, isRefused);
        }

        // Unless two saves that met have told it meanwhile.
        OpenClaim.Settle(stillWaiting: []);
        return DefaultReceiveItemsResult.Success;
    }

    /// <summary>The list tells what came of a claim without an answer, and whether another device was quicker.</summary>
    static async Task<DefaultReceiveItemsResult> FindOut(ItemInfo[] claimed, bool isRefused)
    {
        if (await LookThrough() is not { } waiting)
        {
            return DefaultReceiveItemsResult.ReceiveItemFail;
        }

        isListOwed = waiting.Length > 0;
        return claimed.All(item => waiting.Any(one => one?._id == item._id)) ? DefaultReceiveItemsResult.ReceiveItemFail
            : isRefused ? DefaultReceiveItemsResult.TakenElsewhere
            : DefaultReceiveItemsResult.Success;
    }
}

/// <summary>How the offer of the waiting items ended.</summary>
public enum DefaultReceiveItemsResult
{
    Success,
    Empty,
    LoadItemFail,
    ReceiveItemFail,
    UserCancelled,

    /// <summary>Another device of the player has claimed some of them since they were listed.</summary>
    TakenElsewhere,

    /// <summary>The server takes its time. <see cref="YorvickHelper.LateClaim"/> tells.</summary>
    ReceiveItemLate,
}
