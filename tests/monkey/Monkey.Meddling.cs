namespace Tests;

// What changes while the player looks elsewhere: the window, the clock, the network, the wallet, and what a server sends.
sealed partial class Monkey
{
    static readonly (int Width, int Height)[] Windows = [(540, 960), (720, 960), (1280, 720), (450, 1000), (300, 300)];
    static readonly int[] ClockHours = [-24 * 365, -24 * 7, -25, -1, 1, 25, 24 * 7, 24 * 365];

    // How far the clock is from where it would stand without the player.
    TimeSpan clockError;

    // The ledger does not look until the first scene stands, so it could not tell which times the game has seen.
    static bool IsBookkeeping => Scene.currentScene != null;

    // A question about two saves is the best moment to change one of them.
    bool MayEndSoon => Time.UnscaledNow > ShortestSitting
        || (Scene.IsPopupOpen(SelectDataPopupHandler.Name) && diary.CountOf("another device") < 4);

    void Meddle()
    {
        switch (chance.Next(30))
        {
            case < 7:
                var (width, height) = OneOf(Windows);
                hand.Resize(width, height);
                break;
            case 7 when Time.UnscaledNow > ShortestSitting:
            case < 9 when Time.UnscaledNow > ShortestSitting && weather?.FarSide.OtherDevice.IsUnmet == true:
                hand.CloseWindow(isMeant: Happens(0.5));
                break;
            case < 14 when MayEndSoon && AurikHelper.IsSocialLoggedIn:
                UseOtherDevice();
                break;
            case < 14 when IsBookkeeping:
                GoAway();
                break;
            case < 17 when IsBookkeeping:
                SetClock();
                break;
            case < 20:
                hand.Grant(chance.Next(1, 9));
                break;
            case < 22:
                hand.SwitchNetwork();
                break;
            case < 24:
                weather?.FarSide.Deliver(chance);
                break;
            default:
                if (weather?.FarSide.Company.Act(AurikHelper.UserId, chance) is { } deed)
                {
                    diary.Count(deed, $"    TEAM {deed}");
                }

                break;
        }
    }

    void GoAway()
    {
        var time = TimeSpan.FromSeconds(Happens(0.85) ? chance.Next(300) : chance.Next(7200));
        switch (chance.Next(5))
        {
            case < 2:
                hand.Minimise(time);
                break;
            case 2:
                hand.Wait(Time.StepsPerSecond + 1);
                hand.Sleep(time);
                hand.Wait(Time.StepsPerSecond + 1);
                break;
            default:
                hand.LookAway(chance.Next(20 * Time.StepsPerSecond), isCovered: Happens(0.5));
                break;
        }
    }

    // A game that has lost its account to another device ends with its next save.
    void UseOtherDevice()
    {
        if (weather?.FarSide.OtherDevice.Play(AurikHelper.UserId!, chance) is { } deed)
        {
            diary.Count("another device", $"    ANOTHER DEVICE {deed}");
            if (Happens(0.6))
            {
                ComeBackToTheWindow();
            }
        }
    }

    // It was left open there, and something has been sent meanwhile.
    void ComeBackToTheWindow()
    {
        diary.Count("left open", "    LEFT OPEN while the other device plays");
        weather!.FarSide.Deliver(chance);
        hand.Minimise(TimeSpan.FromMinutes(chance.Next(6, 60)));
    }

    // Whoever is far from the right day soon goes back to it, or the season's events would never be met.
    void SetClock()
    {
        var now = Time.Clock.GetUtcNow().TimeOfDay;
        var turn = clockError.Duration() > TimeSpan.FromHours(30) && Happens(0.7) ? -clockError
            : Happens(0.2) ? TimeSpan.FromDays(1) - TimeSpan.FromSeconds(20) - now
            : TimeSpan.FromHours(OneOf(ClockHours));
        clockError += turn;

        // The game looks at its clock once a second, and cannot know of a time that it never saw.
        hand.Wait(Time.StepsPerSecond + 1);
        hand.TurnClock(turn);
        hand.Wait(Time.StepsPerSecond + 1);
    }
}
