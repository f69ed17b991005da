using System.Text.RegularExpressions;

namespace Tests;

/// <summary>
/// What a player was shown, and when. It also adds up the boosters among the prizes, which the <see cref="Ledger"/> leaves
/// aside. Its collections are plain, so they outlive each start of the game.
/// </summary>
sealed class Chronicle
{
    static readonly (string Id, string InPicture)[] Kinds =
    [
        (ItemId.Firecracker, "cracker"), (ItemId.Lightning, "lightning"), (ItemId.SuperGuide, "guide"),
        (ItemId.Fire, "fire-ball"), (ItemId.Rainbow, "rainbow"),
    ];

    readonly Dictionary<string, int> boosters = [];
    readonly List<(string Day, string What)> claims = [];

    /// <summary>For each screen, the day and the next level when it was first seen.</summary>
    public Dictionary<string, string> FirstSeen { get; } = [];

    static string Today => FormattableString.Invariant($"{Time.Clock.GetLocalNow():MMM d}");

    /// <summary>Such as "Dec 30 31 Jan 2".</summary>
    public string DaysOf(string what) => string.Join(' ', claims
        .Where(claim => claim.What == what)
        .GroupBy(claim => claim.Day[..3], claim => claim.Day[4..])
        .Select(month => $"{month.Key} {string.Join(' ', month)}"));

    public void Look(int nextLevel) => FirstSeen.TryAdd(Sight.Front, $"{Today}, level {nextLevel}");

    public void SeePopup(SceneObject popup)
    {
        if (popup.Name == "MultipleRewardPopup")
        {
            SeePrizes(popup.Find("Prizes")!.Children.Where(slot => slot.Active));
        }
    }

    /// <summary>Called while the popup still shows what its button claims.</summary>
    public void SeeClaim(SceneObject popup)
    {
        switch (popup.Name)
        {
            case "RewardBoxPopup" or "TutorialRewardPopup" or "RewardItemPopup":
                SeePrize(popup.Find("Prize")!, AmountOn(popup));
                break;
            case "DailySpinPopup" when popup.Find("Jackpot") is { Active: true } jackpot:
                SeePrize(jackpot, 1);
                break;
            case "DailySpinPopup":
                SeePrize(popup.Find("Prize")!, AmountOn(popup.Find("Prize")!));
                break;
            case "MultipleRewardBoxPopup":
                SeePrizes(popup.Find("Prizes")!.Children);
                break;
        }

        var isBonus = Sight.TextsOn(popup).Contains("Bonus Spin Time!");
        claims.Add((Today, Scene.IsPopupOpen("DailyPopup") ? "DailyPopup" : isBonus ? "bonus spin" : popup.Name));
    }

    public void CheckBoosters() => Assert.Equal(
        Kinds.Select(kind => (Today, kind.Id, boosters.GetValueOrDefault(kind.Id))),
        Kinds.Select(kind => (Today, kind.Id, Wallet.GetItemCount(kind.Id))));

    static int AmountOn(SceneObject thing) => thing.GetAll<Label>(includeInactive: true)
        .Select(label => Regex.Match(label.Text, @"x(\d+)$"))
        .Where(found => found.Success)
        .Sum(found => int.Parse(found.Groups[1].Value));

    void SeePrizes(IEnumerable<SceneObject> slots) => slots.ToList().ForEach(slot => SeePrize(slot, AmountOn(slot)));

    void SeePrize(SceneObject prize, int amount)
    {
        foreach (var picture in prize.GetAll<Sprite>(includeInactive: true).Where(sprite => sprite.Active))
        {
            foreach (var kind in Kinds.Where(kind => picture.Image!.Contains(kind.InPicture)))
            {
                boosters[kind.Id] = boosters.GetValueOrDefault(kind.Id) + amount;
            }
        }
    }
}
