namespace Tests;

/// <summary>The monkey's mouse, key and window. No step of the game passes without the witness looking.</summary>
/// <param name="isShunned">Buttons that the monkey slides off rather than sets off.</param>
sealed class Hand(HeadlessHost host, Diary diary, Ledger ledger, Weather? weather, Func<TouchArea, bool> isShunned)
{
    readonly Witness witness = new(host, diary, ledger, weather);

    public void Wait(int steps)
    {
        for (var step = 0; step < steps; step++)
        {
            Do(() => host.Step());
        }
    }

    /// <param name="withEscape">The key arrives in the very step in which the button is let go.</param>
    /// <param name="isTwice">A stall of the game holds both clicks back, and they come in one step.</param>
    public void Tap(Vector2 point, int heldSteps = 0, string how = "tap", bool withEscape = false, bool isTwice = false)
    {
        how = $"{(withEscape ? "Escape with " : "")}{(isTwice ? "twice " : "")}{how}";
        Drag(point, point, heldSteps, how, withEscape, isTwice);
    }

    public void Drag(Vector2 from, Vector2 to, int steps, string how = "drag", bool withEscape = false, bool isTwice = false)
    {
        var pressed = Input.AreaAt(from)?.Name ?? "nothing";
        witness.SeeScroll(from != to);
        diary.Write(FormattableString.Invariant($"{how} {pressed} ({from.X:0.0}, {from.Y:0.0})"));
        Do(() => host.Press(from));
        for (var step = 1; step <= steps; step++)
        {
            Do(() => host.Move(Vector2.Lerp(from, to, (float)step / steps)));
        }

        if (Input.AreaAt(to) is { IsPressed: true, Interactable: true, ActiveInHierarchy: true } button)
        {
            if (isShunned(button))
            {
                to = new(0, View.Top);
            }
            else
            {
                witness.SeeTap(button);
            }
        }

        Input.Report(Input.Happening.Release, to);
        if (isTwice)
        {
            Input.Report(Input.Happening.Press, to);
            Input.Report(Input.Happening.Release, to);
        }

        Do(withEscape ? PressEscape : () => host.Step());
    }

    public void Escape()
    {
        diary.Write("Escape");
        Do(PressEscape);
    }

    public void Type(string text)
    {
        diary.Count("type", $"type {text.ReplaceLineEndings("⏎")}");
        Do(() => host.Type(Key.Control, Key.A));
        Do(() => host.Type(text.TrimEnd('\n')));
        if (text.EndsWith('\n'))
        {
            Do(() => host.Type(Key.Enter));
        }
    }

    public void Wheel(Vector2 point, int notches)
    {
        diary.Write($"wheel {notches}");
        witness.SeeScroll(true);
        Do(() => host.Wheel(point, notches));
    }

    public void Resize(int width, int height)
    {
        diary.Count("resize", $"resize to {width} x {height}");
        host.Resize(width, height);
    }

    /// <summary>No steps run while the window is minimised.</summary>
    public void Minimise(TimeSpan time)
    {
        diary.Count("minimise", $"minimise for {time}");
        ledger.SeeMinimise();
        host.SetFocused(false);
        host.SetPaused(true);
        host.Clock.Advance(time);
        weather?.PassBy(time);
        host.SetPaused(false);
        host.SetFocused(true);
    }

    /// <summary>The game goes on, but an offer that runs out must wait.</summary>
    /// <param name="steps">The time that the player is away.</param>
    /// <param name="isCovered">The other window hides this one.</param>
    public void LookAway(int steps, bool isCovered)
    {
        diary.Count(isCovered ? "cover" : "look away", $"look away for {steps} steps{(isCovered ? ", with a window over this" : "")}");
        var isOffered = Sight.Front == ContinuePopupHandler.Name && Screen.Tappable("Play on") != null;
        host.SetFocused(false);
        host.SetCovered(isCovered);
        Wait(steps);
        Assert.True(!isOffered || Scene.IsPopupOpen(ContinuePopupHandler.Name), "The last offer ran out while the player was away.");
        host.SetCovered(false);
        host.SetFocused(true);
    }

    /// <summary>The lid is shut: no step runs, and the window hears of nothing.</summary>
    public void Sleep(TimeSpan time)
    {
        diary.Count("sleep", $"the machine sleeps for {time}");
        host.Clock.Advance(time);
        weather?.PassBy(time);
    }

    /// <summary>With something at stake the game asks first, and a second time closes it.</summary>
    public void CloseWindow(bool isMeant)
    {
        var isClosed = host.CloseWindow();
        diary.Count(isClosed ? "close" : "close?", $"close the window{(isClosed ? "" : ", and be asked")}");
        if (!isClosed && isMeant)
        {
            Wait(Time.StepsPerSecond);
            Assert.True(Application.IsQuitRequested || host.CloseWindow(), "The window cannot be closed.");
        }
    }

    public void TurnClock(TimeSpan by)
    {
        host.Clock.Now += by;
        weather?.FarSide.SeeClockTurned(by);
        diary.Count("turn the clock", $"turn the clock by {by} to {host.Clock.Now:s}");
    }

    /// <summary>Coins from somewhere that no open screen knows of.</summary>
    public void Grant(int coins)
    {
        ledger.SeeGrant(coins);
        Wallet.Gain(ItemId.Coin, coins);
        Wallet.Save();
        BrimwellLogger.InventoryLog(BrimwellStatus.EARN, "grant", ItemId.Coin, coins);
    }

    public void SwitchNetwork()
    {
        var isOn = !DeviceInfo.IsNetworkReachable;
        diary.Count("network", $"the network {(isOn ? "returns" : "goes")}");
        DeviceInfo.NetworkProbe = () => isOn;
    }

    void PressEscape()
    {
        witness.SeeEscape();
        host.Escape();
    }

    // The window closes after the step in which the game asks for it.
    void Do(Action step)
    {
        if (!Application.IsQuitRequested)
        {
            step();
            weather?.Pass();
            witness.Look();
        }
    }
}
