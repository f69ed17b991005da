using System.Collections.Immutable;

namespace Tests.SharedAccount;

/// <summary>
/// A device of the player, as far as it has to do with the account: it plays, sends what it holds while it may, and has
/// <see cref="TwoSaves"/> say what becomes of two saves.
/// </summary>
sealed class Device(string label, Name name, Clock clock, Account account)
{
    readonly Line cloud = new();
    readonly Line items = new();
    readonly Purses purses = new(label);
    readonly Dictionary<Account, ImmutableList<int>> claims = [];

    object origin = new();
    object? stamp;

    // When the account was last known to hold the same, and what has really happened until then.
    string sharedProgress = "";
    ImmutableHashSet<Deed>? shared;

    bool isSignedIn;
    bool hasName;
    bool isUnsent = true;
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

    public Save Save { get; private set; } = Save.First;

    public Hitch Hitch { get; set; } = Hitch.None;

    public bool IsAsked => gate == Gate.Asked;

    public bool IsSettled => gate == Gate.Open && !isUnsent && Claims.IsEmpty;

    /// <summary>What it was paid for its account, and has lost.</summary>
    public IEnumerable<string> Lost => purses.DeedsFor(account).Select(deed => deed.What)
        .Concat(account.Takers.Where(gift => gift.Value == this).Select(gift => NameOf(gift.Key)))
        .Except(Save.Deeds.Select(deed => deed.What));

    /// <summary>The gifts that it has claimed without an answer.</summary>
    ImmutableList<int> Claims
    {
        get => claims.GetValueOrDefault(account, []);
        set => claims[account] = value;
    }

    public void Do(Deed deed)
    {
        if (!IsAsked && Save.Worth.Coins + deed.Coins >= 0)
        {
            Store(Save.With(deed));
            Upload();
        }
    }

    public void Buy(Deed deed)
    {
        if (!IsAsked)
        {
            var paid = purses.Pay(Save, deed);
            Store(deed.Minutes > 0 ? paid.With(clock.AddLives(paid.Wallet, deed.Minutes)) : paid);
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
        if (hasName && !IsAsked)
        {
            hasName = false;
            isSignedIn = false;
            gate = Gate.NotSynced;
            purses.SetAside(account);
        }
    }

    public void SignIn()
    {
        if (!isSignedIn)
        {
            isSignedIn = true;
            Sync();
        }
    }

    /// <summary>What the servers were still busy with is done.</summary>
    public void EndLate()
    {
        cloud.End();
        items.End();
    }

    /// <summary>Brings the device together with the account that the name leads to.</summary>
    public void Sync()
    {
        if (!isSignedIn || gate != Gate.NotSynced || cloud.IsBusy || Read() is not { } there)
        {
            return;
        }

        var named = name.Account;
        if (there.Stamp == stamp && named.Owner == this)
        {
            Open();
        }
        else if (named != account || Claim(named))
        {
            BringTogether();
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
        if (isDevice != null)
        {
            BringTogether();
        }
        else if (name.Account != account)
        {
            // The player goes on without the name.
            hasName = false;
            isSignedIn = false;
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

        EndClaims([.. Claims.Except(waiting).Where(gift => Save.Wallet.GetItemCount(ClaimOf(gift)) == 0)]);
        if (waiting.IsEmpty)
        {
            return;
        }

        Claims = waiting;
        var isMine = false;
        var asked = account;
        Send(items, () => isMine |= asked.GiveUp(waiting, this), () => EndClaims(isMine ? waiting : []));
    }

    public override string ToString() => label;

    static string NameOf(int gift) => $"gift {gift}";

    static string ClaimOf(int gift) => AccountMark.IdOf($"claimed {gift}");

    /// <summary>In one frame with the reading of the account, since the question may have stood for hours.</summary>
    void BringTogether()
    {
        if (Read() is not { } there)
        {
            return;
        }

        var named = name.Account;
        var isOlder = named == account && (there.Stamp == stamp || there.Origin == origin);
        var settled = TwoSaves.Settle(
            new(Save.Side, there.Save.Side, purses.DueTo(named), [.. Claims.Select(gift => $"{gift}")], clock.Now)
            {
                IsOwnOlderSave = isOlder,
                AreTwoAccounts = named != account,
                SharedProgress = sharedProgress,
            });

        var paidThere = there.Save.Paid.Union(purses.DeedsFor(named)).ToImmutableHashSet();
        var paid = named == account ? paidThere.Union(Save.Paid) : paidThere;
        var device = new Save(settled.Device, Save.Deeds.Union(paid));
        var server = new Save(settled.Account, there.Save.Deeds.Union(paid));
        CheckLives(there.Save, settled.Device.Wallet);
        CheckLives(there.Save, settled.Account.Wallet);
        CheckClaims(settled.OpenClaims, device.Deeds.Union(paid));
        if (settled.Outcome == SavesOutcome.Account)
        {
            CheckLoss(device, server);
            TakeOrClaim(server, there);
            return;
        }

        if (settled.Outcome == SavesOutcome.Device)
        {
            if (isOlder)
            {
                Truth.Demand(
                    there.Save.Deeds.IsSubsetOf(device.Deeds.Union(name.GivenUp)),
                    $"{label} writes over {there.Save.Worth} with {device.Worth}");
            }
            else
            {
                CheckLoss(server, device);
            }

            // Two of the same worth may differ in what was claimed, and either will do.
            var kept = isOlder || device.FindFault() == null ? device : server;
            Keep(kept);
            return;
        }

        Truth.Demand(
            there.Writer != this || !there.Save.Deeds.IsSubsetOf(Save.Deeds), $"{label} is asked about what it has sent itself");
        Truth.Demand(!device.Worth.Equals(server.Worth), $"{label} is asked between two times {device.Worth}");
        Truth.Demand(
            named != account || shared == null || (HasNews(Save, server) && HasNews(there.Save, device)),
            $"{label} is asked, but only one of {device.Worth} and {server.Worth} has gone on");
        device.Check($"{label}'s finished save");
        server.Check($"the account's save, finished by {label},");

        // A choice holds for what was shown: nothing else may be given up for it.
        var isAnswered = question is { KeepsDevice: not null }
            && question.Device.Equals(device.Worth) && question.Server.Equals(server.Worth);
        if (!isAnswered)
        {
            question = new(device.Worth, server.Worth, null);
            gate = Gate.Asked;
        }
        else if (question!.KeepsDevice == true)
        {
            Keep(device);
        }
        else
        {
            TakeOrClaim(server, there);
        }
    }

    /// <summary>
    /// Without a question nothing may go that the player has won or spent, unless they have given it up before. One win may stand for
    /// another of the same worth, so it will do if the save that goes is worth what both last held.
    /// </summary>
    void CheckLoss(Save lost, Save kept)
    {
        var missed = lost.Deeds.Except(kept.Deeds).Except(name.GivenUp);
        var isWorthNothing = missed.Sum(deed => deed.Coins) == 0 || lost.Worth.Equals(kept.Worth);
        Truth.Demand(
            (isWorthNothing || WorthOfWon(lost.Deeds).Equals(WorthOfWon(shared!)))
                && missed.All(deed => deed.Level == 0 || kept.Worth.Levels.GetValueOrDefault(deed.Level) >= deed.Stars),
            $"{label} is not asked, but {string.Join(", ", missed)} went");

        static Worth WorthOfWon(ImmutableHashSet<Deed> deeds) => Worth.Of([.. deeds.Where(IsWon)]);
    }

    /// <summary>That save is no longer what both last held, or it has a level that the other would cost.</summary>
    bool HasNews(Save save, Save other) =>
        !shared!.Where(IsWon).ToHashSet().SetEquals(save.Deeds.Where(IsWon))
        || save.Side.Levels.Any(level => other.Side.Levels.GetValueOrDefault(level.Key) < level.Value);

    static bool IsWon(Deed deed) => !deed.IsPaid;

    void TakeOrClaim(Save save, Account.Content there)
    {
        if (name.Account.Owner == this)
        {
            Take(save, there);
        }
        else if (Claim(name.Account))
        {
            // Its device may have written there until then.
            BringTogether();
        }
    }

    bool Claim(Account named) => Send(cloud, () => named.Owner = this);

    // No question shows them, so neither side may cost the player any.
    void CheckLives(Save there, UserWalletData finished)
    {
        var (left, leftHere, leftThere) = (clock.LivesIn(finished), clock.LivesIn(Save.Wallet), clock.LivesIn(there.Wallet));
        var isNewsToBoth = !Save.Deeds.Intersect(there.Deeds).Any(deed => deed.Minutes > 0);
        var least = isNewsToBoth ? leftHere + leftThere : Math.Max(leftHere, leftThere);
        Truth.Demand(
            left >= least && left <= clock.MostLives,
            $"{label} has {left} minutes of infinite lives, after {leftHere} here and {leftThere} there");
    }

    void CheckClaims(IReadOnlyList<string> open, ImmutableHashSet<Deed> deeds)
    {
        var unpaid = Claims.Where(gift => deeds.All(deed => deed.What != NameOf(gift))).Select(gift => $"{gift}");
        Truth.Demand(open.SequenceEqual(unpaid), $"{label} waits for the gifts {string.Join(' ', open)}");
        Claims = [.. open.Select(int.Parse)];
    }

    void Keep(Save save)
    {
        Store(save);
        var isMoving = name.Account != account;
        if (isMoving && !Send(cloud, () => name.Account = account))
        {
            return;
        }

        if (Write(isReplacing: true))
        {
            Open();
        }
        else if (isMoving)
        {
            // Another device may have this account by now, and a save of its own there.
            Sync();
        }
    }

    void Take(Save save, Account.Content there)
    {
        account = name.Account;
        Store(save);
        isUnsent = !save.HoldsTheSameAs(there.Save);
        Confirm(there.Stamp, save);
        Open();
    }

    void Open()
    {
        question = null;
        hasName = true;
        purses.TakeUp(account);
        gate = Gate.Open;
        Upload();
    }

    void Upload()
    {
        if (gate == Gate.Open && isUnsent && !cloud.IsBusy)
        {
            Write(isReplacing: false);
        }
    }

    /// <returns>Whether the account is known to hold the device's save.</returns>
    bool Write(bool isReplacing)
    {
        var (save, sender, to) = (Save, origin, account);
        object? written = null;
        return Send(cloud, Serve, Hear) && written != null;

        void Serve()
        {
            if (to.Owner == this || to.Held.Writer == null)
            {
                name.GivenUp = name.GivenUp.Union(to.Held.Save.Deeds).Except(save.Deeds);
                written = to.Write(this, save, sender);
            }
        }

        void Hear()
        {
            if (written != null)
            {
                isUnsent = Save != save;
                Confirm(written, save);
            }
            else if (!isReplacing)
            {
                // Another device has the account now, and the game ends with that.
                Restart();
            }
        }
    }

    void Confirm(object then, Save save)
    {
        sharedProgress = TwoSaves.ProgressIn(save.Side);
        shared = save.Deeds;
        stamp = then;
        origin = new();
    }

    void EndClaims(ImmutableList<int> mine)
    {
        Claims = [];
        foreach (var gift in mine)
        {
            var paid = purses.Pay(Save, new(NameOf(gift), Coins: 7, IsPaid: true), $"gift{gift}");
            Store(paid.With(paid.Wallet.With(ClaimOf(gift), 1)));
        }

        Upload();
    }

    void Store(Save save)
    {
        name.GivenUp = name.GivenUp.Union(Save.Deeds.Except(save.Deeds));
        Save = save;
        Save.Check(label);
        isUnsent = true;
    }

    Account.Content? Read()
    {
        Account.Content? there = null;
        return Ask(() => there = name.Account.Held) ? there : null;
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

    /// <summary>What the player has been shown of both sides, and the answer.</summary>
    sealed record Question(Worth Device, Worth Server, bool? KeepsDevice);
}
