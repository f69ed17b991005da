/*
 * Books what the pass pays, read off the labels and pictures of its prizes, and sets the cap that
 * the ledger's other counts of lives go by.
 */
namespace Tests;

// What the pass and the challenge pay, and the lives that the Christmas pass adds.
sealed partial class Ledger
{
    int MaxLives => books.HasChristmasPass && SeasonPass.IsChristmas && SeasonPass.InSeason() ? 8 : 5;

    void SeePassReward(SceneObject popup)
    {
        if (popup.Name == "MultipleRewardPopup")
        {
            AddPrizes(popup.Find("Prizes")!.Children.Where(slot => slot.Active), "pass");
        }
    }

    void SeePassBought(ShopItem item)
    {
        if (item.id == "holidaypass")
        {
            // This comes before the lives are added, because MaxLives reads it: in season they
            // then fill up to 8, not 5.
            books.HasChristmasPass = true;
            AddLives(MaxLives, "pass");
        }
    }

    void AddPrizes(IEnumerable<SceneObject> slots, string cause)
    {
        foreach (var slot in slots)
        {
            var shown = slot.GetAll<Label>(includeInactive: true).Single().Text;
            var amount = NumberIn(shown, @"(\d+)");
            if (slot.GetAll<Sprite>(includeInactive: true).Single().Image!.Contains("coins"))
            {
                AddCoins(amount, cause);
            }
            else if (!shown.StartsWith('x'))
            {
                // "2h" gives 120 minutes and "30m" gives 30, while "x3" without a coin picture
                // books nothing.
                AddMinutes(shown.EndsWith('h') ? amount * 60 : amount, cause);
            }
        }
    }
}
