using System.Collections.Immutable;

namespace Tests.SharedAccount;

/// <summary>
/// A device of the player, as far as it has to do with the account: it plays, sends what it holds while it may, and has
/// <see cref="TwoSaves"/> say what becomes of two saves.
/// </summary>
sealed class Device(string name, Account account)
{
    static readonly DateTime now = new(2027, 3, 1, 12, 0, 0, DateTimeKind.Utc);

    readonly Line cloud = new();
    readonly Line items = new();
    readonly Purses purses = new(name);

    // The texts of the last save that device and account are known to have shared, and of all that was sent since.
    readonly HashSet<int> ownTexts = [account.Held.Text];
    int stamp = account.Held.Stamp;
    ImmutableHashSet<Deed> paidHere = [];
    ImmutableList<int> openClaims = [];
    bool isSignedIn = true;
    bool isUnsent;
    Gate gate;
    Question? question;

    enum Gate
    {
        NotSynced,

        /// <summary>The question is on the screen.</summary>
        Asked,

        /// <summary>The player has closed it.</summary>
        Held,

        Open,
    }

    public Save Save { get; private set; } = account.Held.Save;

    public Hitch Hitch { get; set; } = Hitch.None;

    public bool IsAsked => gate == Gate.Asked;

    public bool IsSettled => gate == Gate.Open && !isUnsent && openClaims.IsEmpty;

    public void Do(Deed deed)
    {
        if (!IsAsked && Save.Worth.Coins + deed.Coins >= 0 && Save.Worth.Fires + deed.Fires >= 0)
        {
            Store(Save.With(deed));
            Upload();
        }
    }

    public void Buy(Deed deed)
    {
        if (!IsAsked)
        {
            Pay(deed);
            Upload();
        }
    }

    public void Restart()
    {
        cloud.HangUp();
        items.HangUp();
        question = null;
        gate = Gate.NotSynced;
    }

    public void SignOut()
    {
        if (isSignedIn && !IsAsked)
        {
            isSignedIn = false;
            gate = Gate.NotSynced;
            purses.SetAside();
        }
    }

    public void SignIn()
    {
        if (!isSignedIn)
        {
            isSignedIn = true;
            purses.TakeUp();
            Sync();
        }
    }

    /// <summary>What the servers were still busy with is done.</summary>
    public void EndLate()
    {
        cloud.End();
        items.End();
    }

    /// <summary>Brings device and account together.</summary>
    public void Sync()
    {
        if (!isSignedIn || gate != Gate.NotSynced || cloud.IsBusy || Read() is not { } there)
        {
            return;
        }

        if (there.Stamp == stamp && account.Owner == this)
        {
            Open();
        }
        else if (Send(cloud, () => account.Owner = this))
        {
            BringTogether(there);
        }
    }

    /// <param name="isDevice">Null closes the question.</param>
    public void Choose(bool? isDevice)
    {
        if (!IsAsked)
        {
            return;
        }

        question = question! with { KeepsDevice = isDevice };
        gate = isDevice == null ? Gate.Held : Gate.NotSynced;
        if (isDevice != null && Read() is { } there)
        {
            BringTogether(there);
        }
    }

    /// <summary>Takes what the server holds for the account, once an upload has told that this is still the device.</summary>
    public void TakeGifts()
    {
        isUnsent = true;
        Upload();
        ImmutableList<int> waiting = [];
        if (gate != Gate.Open || isUnsent || items.IsBusy || !Ask(() => waiting = account.Gifts))
        {
            return;
        }

        EndClaims([.. openClaims.Except(waiting).Where(gift => Save.Wallet.GetItemCount(ClaimOf(gift)) == 0)]);
        if (waiting.IsEmpty)
        {
            return;
        }

        openClaims = waiting;
        var isMine = false;
        Send(items, () => isMine = account.GiveUp(waiting), () => EndClaims(isMine ? waiting : []));
    }

    public override string ToString() => name;

    void BringTogether(Account.Content there)
    {
        var settled = Meet(there);
        var paid = paidHere.Union(Save.Paid).Union(there.Save.Paid);
        ImmutableList<int> unpaid = [.. openClaims.Where(gift => paid.All(deed => deed.What != NameOf(gift)))];
        openClaims = [.. settled.OpenClaims.Select(int.Parse)];
        Truth.Demand(openClaims.SequenceEqual(unpaid), $"{name} waits for the gifts {string.Join(' ', openClaims)}");
        var device = new Save(settled.Device, Save.Deeds.Union(paid));
        var server = new Save(settled.Account, there.Save.Deeds.Union(paid));
        if (!settled.IsQuestion)
        {
            var isOlder = ownTexts.Contains(there.Text);
            Truth.Demand(
                isOlder ? there.Save.Deeds.IsSubsetOf(device.Deeds) : server.Worth.Equals(device.Worth),
                $"{name} is not asked, but has {device.Worth} while the account had {server.Worth}");

            // Two of the same worth may differ in what was claimed, and either will do.
            Keep(isOlder || device.FindFault() == null ? device : server);
            return;
        }

        Truth.Demand(
            there.Writer != this || !there.Save.Deeds.IsSubsetOf(Save.Deeds), $"{name} is asked about what it has sent itself");
        device.Check($"{name}'s finished save");
        server.Check($"the account's save, finished by {name},");
        Truth.Demand(!device.Worth.Equals(server.Worth), $"{name} is asked between two times {device.Worth}");

        // A choice holds for what was shown: nothing else may be given up for it.
        if (question is { KeepsDevice: true } && question.There == there)
        {
            Keep(device);
        }
        else if (question is { KeepsDevice: false } && question.Here == Save)
        {
            Take(server, there);
        }
        else
        {
            question = new(Save, there, null);
            gate = Gate.Asked;
        }
    }

    SavesSettled Meet(Account.Content there) => TwoSaves.Settle(
        new(Save.Side, there.Save.Side, purses.Due, [.. openClaims.Select(gift => $"{gift}")], now)
        {
            IsOwnOlderSave = ownTexts.Contains(there.Text),
        });

    void Keep(Save save)
    {
        question = null;
        Store(save);
        if (Write(() => account.Owner == this))
        {
            Open();
        }
    }

    void Take(Save save, Account.Content there)
    {
        question = null;
        Store(save);
        isUnsent = !save.HoldsTheSameAs(there.Save);
        Confirm(there.Text, there.Stamp);
        Open();
    }

    void Open()
    {
        gate = Gate.Open;
        Upload();
    }

    void Upload()
    {
        if (gate == Gate.Open && isUnsent && !cloud.IsBusy)
        {
            Write(() => account.Owner == this);
        }
    }

    /// <returns>Whether the account is known to hold the device's save.</returns>
    bool Write(Func<bool> isAllowed)
    {
        var save = Save;
        var text = account.NextText();
        int? written = null;
        ownTexts.Add(text);
        return Send(cloud, () => written = isAllowed() ? account.Write(this, save, text) : null, Hear) && written != null;

        void Hear()
        {
            if (written is { } then)
            {
                isUnsent = Save != save;
                Confirm(text, then);
            }
            else
            {
                // Another device has the account now, and the game ends with that.
                Restart();
            }
        }
    }

    void Confirm(int text, int then)
    {
        ownTexts.Clear();
        ownTexts.Add(text);
        stamp = then;
    }

    void EndClaims(ImmutableList<int> mine)
    {
        openClaims = [];
        foreach (var gift in mine)
        {
            Pay(new(NameOf(gift), Coins: 7, IsPaid: true), $"gift{gift}");
            Store(Save.With(Save.Wallet.With(ClaimOf(gift), 1)));
        }

        Upload();
    }

    static string NameOf(int gift) => $"gift {gift}";

    static string ClaimOf(int gift) => AccountMark.IdOf($"claimed {gift}");

    void Pay(Deed deed, string? gift = null)
    {
        Store(purses.Pay(Save, deed, gift));
        paidHere = paidHere.Add(deed);
    }

    void Store(Save save)
    {
        Save = save;
        Save.Check(name);
        isUnsent = true;
    }

    Account.Content? Read()
    {
        Account.Content? there = null;
        return Ask(() => there = account.Held) ? there : null;
    }

    // What changes nothing is over when the game has given up waiting.
    bool Ask(Action serve)
    {
        var isHeard = Hitch.Next() is Luck.Fine or Luck.Repeated;
        if (isHeard)
        {
            serve();
        }

        return isHeard;
    }

    bool Send(Line line, Action serve, Action? hear = null) => line.Send(Hitch.Next(), serve, hear ?? (() => { }));

    /// <param name="There">What it shows of the account.</param>
    /// <param name="KeepsDevice">The player's answer.</param>
    sealed record Question(Save Here, Account.Content There, bool? KeepsDevice);
}
