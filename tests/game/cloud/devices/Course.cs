namespace Tests.SharedAccount;

enum Act
{
    Win,
    Earn,
    Spend,
    Claim,
    Buy,
    BuyLives,
    Wait,
    TakeGifts,
    Sync,
    KeepDevice,
    KeepServer,
    CloseQuestion,
    Restart,
    SignOut,
    SignIn,
    EndLate,

    /// <summary>It never returns.</summary>
    Lose,
}

/// <summary>It says all by itself, so that a course is still one when others are left out. What is not possible does nothing.</summary>
/// <param name="Luck">Of the request <paramref name="At"/>.</param>
sealed record Step(int Device, Act Act, int Amount, Luck Luck, int At)
{
    public override string ToString() =>
        $"{(char)('A' + Device)} {Act} {Amount}{(Luck == Luck.Fine ? "" : $", request {At} is {Luck}")}";
}

/// <summary>What a player does with several devices of one account, and the lines between them.</summary>
static class Course
{
    /// <summary>Each is about a few things only, which then come in many orders.</summary>
    public static Step[] Make(int seed)
    {
        var chance = new Random(seed);
        var acts = Enum.GetValues<Act>();
        chance.Shuffle(acts);
        acts = [Act.Sync, .. acts[..chance.Next(2, 7)]];
        var devices = chance.Next(4) == 0 ? 3 : 2;
        var fairness = chance.Next(1, 5);
        return
        [
            .. Enumerable.Range(0, chance.Next(5, 30)).Select(_ => new Step(
                chance.Next(devices),
                acts[chance.Next(acts.Length)],
                chance.Next(1, 4),
                chance.Next(fairness) == 0 ? (Luck)chance.Next(1, 5) : Luck.Fine,
                chance.Next(5))),
        ];
    }

    /// <returns>What was wrong; null when all went well.</returns>
    public static string? Play(Step[] steps)
    {
        try
        {
            Run(steps);
            return null;
        }
        catch (Untrue what)
        {
            return what.Message;
        }
    }

    /// <summary>The same failure or another with as few steps as can be.</summary>
    public static Step[] Shorten(Step[] steps)
    {
        for (var length = steps.Length; length > 0; length--)
        {
            for (var start = 0; start + length <= steps.Length; start++)
            {
                Step[] rest = [.. steps[..start], .. steps[(start + length)..]];
                if (Play(rest) != null)
                {
                    return Shorten(rest);
                }
            }
        }

        for (var i = 0; i < steps.Length; i++)
        {
            Step[] fairer = [.. steps[..i], steps[i] with { Luck = Luck.Fine }, .. steps[(i + 1)..]];
            if (steps[i].Luck != Luck.Fine && Play(fairer) != null)
            {
                return Shorten(fairer);
            }
        }

        return steps;
    }

    static void Run(Step[] steps)
    {
        var name = new Name();
        var clock = new Clock();

        // Two begin with accounts of their own, which the name may lead to in turn. Three share one.
        var areThree = steps.Any(step => step.Device == 2);
        Device?[] devices =
        [
            .. Enumerable.Range(0, areThree ? 3 : 2)
                .Select(i => new Device($"{(char)('A' + i)}", name, clock, areThree ? name.Account : new())),
        ];
        for (var i = 0; i < steps.Length; i++)
        {
            if (steps[i].Act == Act.Lose && devices.Count(device => device != null) > 1)
            {
                devices[steps[i].Device] = null;
            }
            else if (devices[steps[i].Device] is { } device)
            {
                device.Hitch = new(steps[i].Luck, steps[i].At);
                Do(steps[i], i, device, name.Account, clock);
                device.Hitch = Hitch.None;
            }
        }

        MeetAll([.. devices.OfType<Device>()]);
    }

    static void Do(Step step, int number, Device device, Account account, Clock clock)
    {
        var (amount, name) = (step.Amount, $"{step.Act} {number}");
        switch (step.Act)
        {
            case Act.Win:
                device.Do(new(name, Coins: 1, Level: amount, Stars: 1 + number % 3));
                break;
            case Act.Earn:
                device.Do(new(name, Coins: amount));
                break;
            case Act.Spend:
                device.Do(new(name, Coins: -amount));
                break;
            case Act.Claim when device.Save.Deeds.All(deed => deed.Claim != amount):
                device.Do(new(name, Coins: amount, Claim: amount));
                break;
            case Act.Buy:
                device.Buy(new(name, Coins: amount, Fires: amount / 2, IsPaid: true));
                break;
            case Act.BuyLives:
                device.Buy(new(name, Coins: 0, Minutes: amount * 20, IsPaid: true));
                break;
            case Act.Wait:
                clock.Pass(amount * 10);
                break;
            case Act.TakeGifts:
                // Some are sent in between.
                account.Gifts = amount > 1 ? account.Gifts.Add(number) : account.Gifts;
                device.TakeGifts();
                break;
            case Act.Sync:
                device.Sync();
                break;
            case Act.KeepDevice:
                device.Choose(true);
                break;
            case Act.KeepServer:
                device.Choose(false);
                break;
            case Act.CloseQuestion:
                device.Choose(null);
                break;
            case Act.Restart:
                device.Restart();
                device.Sync();
                break;
            case Act.SignOut:
                device.SignOut();
                break;
            case Act.SignIn:
                device.SignIn();
                break;
            case Act.EndLate:
                device.EndLate();
                break;
        }
    }

    /// <summary>The line is good, and the player answers whatever is asked.</summary>
    static void MeetAll(Device[] devices)
    {
        for (var round = 0; round < 4; round++)
        {
            foreach (var device in devices)
            {
                device.EndLate();
                device.Restart();
                device.SignIn();
                device.Sync();
                device.Choose(round % 2 == 0);

                // Once more when the name has come to an account that another device plays in.
                device.Choose(round % 2 == 0);
                Truth.Demand(!device.IsAsked, $"{device} is asked again about what has not changed");
                device.TakeGifts();
            }
        }

        foreach (var device in devices)
        {
            Truth.Demand(device.IsSettled, $"{device} does not come to rest");
            Truth.Demand(!device.Lost.Any(), $"{device} has lost {string.Join(", ", device.Lost)}");
            Truth.Demand(device.Save.HoldsTheSameAs(devices[0].Save), $"{device} holds another save than {devices[0]}");
        }
    }
}
