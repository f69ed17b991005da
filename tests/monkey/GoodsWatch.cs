using System.Text.RegularExpressions;

namespace Tests;

/// <summary>
/// Holds the boosters in the wallet against what the screens say. Whatever comes must have been shown, with its picture and
/// that number, and whatever a claimed prize shows must come. So no popup needs an entry here.
/// </summary>
sealed partial class GoodsWatch
{
    const int Patience = 12 * Time.StepsPerSecond;

    public static readonly string[] Boosters =
        [ItemId.Firecracker, ItemId.Lightning, ItemId.SuperGuide, ItemId.Fire, ItemId.Rainbow];

    // Coins and lives are the ledger's matter, but a number beside one of them is not about a booster.
    static readonly (string Part, string Id)[] Pictures =
    [
        ("firecracker", ItemId.Firecracker), ("lightning", ItemId.Lightning), ("superguide", ItemId.SuperGuide),
        ("fireball", ItemId.Fire), ("rainbow", ItemId.Rainbow), ("coin", ItemId.Coin), ("heart", ItemId.FreeHeart),
    ];

    readonly Books books;
    readonly Dictionary<string, int> held = [];
    readonly Dictionary<(string Id, int Count), long> told = [];
    readonly List<Change> unexplained = [];
    readonly List<Change> owed = [];
    readonly List<Change> come = [];
    long steps;

    public GoodsWatch(Books books)
    {
        this.books = books;
        Wallet.itemChangedCallback += (item, amount) =>
        {
            // The whole wallet has been loaded, or replaced by the account's.
            if (amount == 0)
            {
                held[item.id] = Wallet.GetItemCount(item.id);
            }
        };
    }

    /// <summary>Called as a popup enters.</summary>
    public void SeePopup(SceneObject popup)
    {
        if (popup.Name == RewardBoxPopupHandler.Name && Scene.IsPopupOpen(DailyPopupHandler.Name))
        {
            var goods = popup.Find("Prize")!.GetAll<Sprite>(includeInactive: true).Select(sprite => GoodsIn(sprite.Image));
            var count = popup.GetAll<Label>(includeInactive: true).Select(label => Amount().Match(label.Text))
                .FirstOrDefault(amount => amount.Success)?.Groups[1].Value;
            books.CalendarBoosterOwed = $"{count} {goods.First()}";
        }
    }

    /// <summary>Called just before the button is let go.</summary>
    public void SeeTap(TouchArea button)
    {
        Read();

        // What the test opens by itself may have nothing to give.
        if (button.Name == "Claim" && Scene.currentPopup is { } popup
            && !Screens.OpenedByHand.Any(entry => entry.Name == popup.Name))
        {
            // A wheel also shows what it has not come to. Its jackpot stands beside the hidden prize of the spin before.
            var shown = popup.Find("Prize") is not { } prize ? popup : prize.ActiveInHierarchy ? prize : prize.Parent!;
            owed.AddRange(GoodsOn(shown).Select(goods => new Change(goods.Id, goods.Count, steps)));
        }
    }

    public void Check()
    {
        // While a scene changes or a dialog stands, nothing is told and nobody waits. A prize may wait long to be claimed, and
        // has come when the wheel that brought it stopped.
        var isWaiting = Scene.currentPopup?.Find("Claim") is { ActiveInHierarchy: true };
        steps += isWaiting || Scene.IsSceneChanging || SystemDialog.IsAnyOpen || LoadingScene.IsShown ? 0 : 1;
        foreach (var id in Boosters)
        {
            var count = Wallet.GetItemCount(id);
            var change = count - held.GetValueOrDefault(id, count);
            held[id] = count;
            if (change > 0)
            {
                unexplained.Add(new(id, change, steps));
                come.Add(new(id, change, steps));
            }
            else if (change < 0)
            {
                Assert.True(change == -1 && Sight.Puzzle != null, $"{-change} {id} went, though no level has used it.");
            }
        }

        if (unexplained.Count + owed.Count > 0 && Time.FrameCount % 10 == 0)
        {
            Settle();
        }
    }

    void Settle()
    {
        Read();
        unexplained.RemoveAll(change => IsFromCalendar(change) || IsKeptFromVideo(change)
            || (told.TryGetValue((change.Id, change.Count), out var when) && when >= change.Step - Patience));
        owed.RemoveAll(prize => come.Exists(change => (change.Id, change.Count) == (prize.Id, prize.Count)
            && change.Step >= prize.Step - Patience));
        if (unexplained.Find(IsOverdue) is { } surprise)
        {
            Assert.Fail($"The wallet got {surprise}, and no screen has said so.");
        }

        if (owed.Find(IsOverdue) is { } missing)
        {
            Assert.Fail($"A claimed prize was {missing}, and the wallet has not got that.");
        }

        come.RemoveAll(change => change.Step < steps - 3 * Patience);
    }

    bool IsFromCalendar(Change change)
    {
        var isOwed = books.CalendarBoosterOwed == $"{change}";
        books.CalendarBoosterOwed = isOwed ? "" : books.CalendarBoosterOwed;
        return isOwed;
    }

    bool IsKeptFromVideo(Change change)
    {
        var isKept = books.IsBoosterKept && change.Count == 1;
        books.IsBoosterKept &= !isKept;
        return isKept;
    }

    bool IsOverdue(Change change) => change.Step < steps - Patience;

    void Read()
    {
        foreach (var goods in GoodsOn(World.Root))
        {
            told[goods] = steps;
        }
    }

    // What a bundle for sale holds is no news until it is bought, and then it is shown anew.
    // The jackpot's pictures have no numbers: it is one of each.
    static IEnumerable<(string Id, int Count)> GoodsOn(SceneObject place) =>
        (from label in place.GetAll<Label>()
         let amount = Amount().Match(label.Text)
         where amount.Success && label.GetInParents<BundleContents>() == null
         from id in PicturesBeside(label)
         where Boosters.Contains(id)
         select (id, int.Parse(amount.Groups[1].Value.Replace(",", ""))))
        .Concat(
            from picture in place.Find("Jackpot") is { ActiveInHierarchy: true } jackpot ? jackpot.GetAll<Sprite>() : []
            let id = GoodsIn(picture.Image)
            where id != null
            select (id, 1));

    // Those within the smallest part of the screen that holds the number and any picture of goods. Another button's are not
    // about it.
    static IEnumerable<string> PicturesBeside(Label label)
    {
        var own = label.GetInParents<TextButton>();
        for (var (part, height) = (label.Parent, 0); part != null && height < 4; part = part.Parent, height++)
        {
            string[] ids =
            [
                .. from sprite in part.GetAll<Sprite>()
                   let button = sprite.GetInParents<TextButton>()
                   where button == null || button == own
                   let id = GoodsIn(sprite.Image)
                   where id != null
                   select id,
            ];
            if (ids.Length > 0)
            {
                return ids;
            }
        }

        return [];
    }

    static string? GoodsIn(string? picture) =>
        picture == null ? null : Pictures.FirstOrDefault(goods => Separators().Replace(picture, "").Contains(goods.Part)).Id;

    [GeneratedRegex(@"(?:^| )(?:[+x]|Get )(\d[\d,]*)(?: free)?$")]
    private static partial Regex Amount();

    [GeneratedRegex("[-_]")]
    private static partial Regex Separators();

    sealed record Change(string Id, int Count, long Step)
    {
        public override string ToString() => $"{Count} {Id}";
    }
}
