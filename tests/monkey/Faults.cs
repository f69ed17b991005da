/*
 * Maps the name of a fault to an action that upsets the running game, and carries it out once.
 * Some faults change the wallet, lives or log a single time; others subscribe to popups, reopen
 * them or loop, so that they last beyond the call to Plant.
 */
using QorvPlatform.Tessar;

namespace Tests;

/// <summary>Breaks the game on purpose, to prove that the monkey's checks notice.</summary>
static class Faults
{
    public static void Plant(string fault)
    {
        // The switch only picks the action, so an unknown name throws before anything is broken.
        Action plant = fault switch
        {
            "exception" => () => Frame.Post(() => throw new InvalidOperationException("Planted.")),
            "stray coin" => () => Wallet.Gain(ItemId.Coin, 1),
            "stray life" => () => HeartSystem.CurrentCount++,
            "stray post" => () => HeartPostOffice.Add(1),
            "stray booster" => () => Wallet.Gain(ItemId.Fire, 7),
            "false record" => () => BrimwellLogger.InventoryLog(BrimwellStatus.EARN, "planted", ItemId.Fire, 1),
            "false price" => ShowFalsePrices,
            "stray minutes" => () => HeartSystem.InfiniteEndTime = HeartSystem.InfiniteEndTime.AddSeconds(50),
            "marker astray" => () => WorldSceneHandler.Instance.SetQuib(LevelTool.AllLevels[0]),
            "levels out of reach" => () => WorldSceneHandler.Instance.Object.GetAll<TouchArea>()
                .Where(area => area.Name.StartsWith("Level ")).ToList().ForEach(level => level.Active = false),
            "dead buttons" => () => PopupEvent.OnDidEnter += _ => Scene.currentPopup!.GetAll<GameButton>().ToList()
                .ForEach(button => button.Clicked = static () => { }),
            "lock left on" => ScreenLock.Lock,
            "lock through many calls" => () => AskForEver().Forget(),
            "curtain left up" => () => World.Add(new Curtain { Order = Layer.Lock }),
            "popup on the map" => () => Scene.ShowPopup("ExitPopup"),
            "popup that comes back" => () => ShowForEver("WaitPopup"),
            _ => throw new ArgumentException(fault),
        };
        plant();
    }

    static void RaisePrice(TextButton button)
    {
        // Only the label changes: a button that says 900 then says 901, while what it charges
        // stays as it was.
        if (Sight.PriceOn(button) is { } price)
        {
            button.GetAll<Label>().First(label => label.Text == $"{price}").Text = $"{price + 1}";
        }
    }

    static void ShowFalsePrices()
    {
        // Subscribed before the popup is shown, so that its very first entry is falsified too.
        PopupEvent.OnDidEnter += _ => Scene.currentPopup?.GetAll<TextButton>().ToList().ForEach(RaisePrice);
        ShowForEver("HeartPopup");
    }

    // Each call has a time-out of its own, as if nobody waited for it.
    static async Task AskForEver()
    {
        // Held once, outside the loop, and not released here, so the lock spans the gaps between
        // the calls.
        ScreenLock.Hold();
        while (true)
        {
            await PlayerWait.Behind(() => new RestClient(Weather.TimeOutSeconds).Post(
                $"{TessarConfig.TessarUrl}/teams/list", "{}", opensSession: true));
        }
    }

    /// <summary>
    /// Each closing shows the popup anew with the same callback, so no number of closings gets rid
    /// of it.
    /// </summary>
    static void ShowForEver(string popup) => Scene.ShowPopup(popup, onClose: _ => ShowForEver(popup));
}
