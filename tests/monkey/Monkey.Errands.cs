/*
 * Leads the monkey through signing in, teams and ranks in short errands. SeeFront keeps the times
 * since the front last changed and a level was last played, and now and then picks an errand with
 * a deadline. RunErrand then takes one step of it per call. An errand mostly remembers nothing
 * between steps: it reads from the screen and the game's state how far it has come.
 */
using QorvPlatform.Tessar;

namespace Tests;

// Chance alone would seldom get through a form, and would sometimes dawdle until that looks like a dead end.
sealed partial class Monkey
{
    const double ErrandSeconds = 35;

    string front = "";
    double frontSince;
    /// <summary>
    /// Below zero until SeeFront first runs, which then starts the count from that moment.
    /// </summary>
    double lastInLevel = -1;
    double errandUntil;
    Action? errand;

    bool HasErrand => errand != null && diary.Seconds < errandUntil && Scene.currentScene?.Name == Sight.Map;

    bool IsOverdue => diary.Seconds - lastInLevel > 180 || (front != Sight.Play && diary.Seconds - frontSince > 45);

    static bool IsTyping(string placeholder) => Keyboard.Focus is TextField field && field.Placeholder == placeholder;

    void SeeFront()
    {
        if (Sight.Front != front)
        {
            front = Sight.Front;
            frontSince = diary.Seconds;
        }

        // The front has to be up to date by here. Merely standing in a level does not count, only
        // a shot fired and a puzzle in motion.
        if (lastInLevel < 0 || Sight.Puzzle is { IsIdle: false, Round.ShotCount: > 0 } && front == Sight.Play)
        {
            lastInLevel = diary.Seconds;
        }

        // Errands start at least 80 seconds apart, 35 for the last one and 45 of rest, and the
        // first not before second 45.
        if (situation.IsOnline && Sight.IsCalmMap && diary.Seconds > errandUntil + 45 && !IsOverdue)
        {
            // Signed out, the odds are 60% to sign in, 32% for the team and 8% for the ranks;
            // signed in, 80% and 20%.
            errand = !AurikHelper.IsSocialLoggedIn && Happens(0.6) ? SignIn : Happens(0.8) ? VisitTeam : VisitRanks;
            errandUntil = diary.Seconds + ErrandSeconds;
        }
    }

    void Hurry()
    {
        if (Sight.IsCalmMap && HeartSystem.CurrentCount == 0 && !HeartSystem.IsInfiniteOn)
        {
            // One minute more than a life takes to come, so that there is one to play with on
            // return.
            hand.Minimise(TimeSpan.FromMinutes(HeartSystem.GainMinutes + 1));
        }

        if (Sight.Panel != null && Happens(0.5))
        {
            hand.Escape();
        }
        else
        {
            GetOn();
        }
    }

    void RunErrand()
    {
        if (Sight.Front is Sight.Map or nameof(TestSignIn) or "SettingPopup" or "FacebookDatasyncPopup" || Sight.Panel != null)
        {
            errand!();
        }
        else if (!TapFirstOf(WaysOut))
        {
            GetOn();
        }
    }

    void SignIn()
    {
        if (AurikHelper.IsSocialLoggedIn)
        {
            diary.Count("signed in", "    SIGNED IN");
            // The deadline stays, so the team gets only what is left of the 35 seconds.
            errand = VisitTeam;
        }
        else if (IsTyping("Name"))
        {
            hand.Type("Ann\n");
        }
        else
        {
            TapFirstOf("Sign in", "Connect", "Settings", "Close");
        }
    }

    void VisitRanks()
    {
        if (Sight.Panel == null)
        {
            TapFirstOf(nameof(LeaderboardBadge), "Close");
        }
        else
        {
            TapSomethingNew();
        }
    }

    void VisitTeam()
    {
        var teams = TeamDBController.Instance;
        if (!TessarControl.IsActivate)
        {
            TapFirstOf(nameof(TessarBadge), "Close");
        }
        else if (Sight.Front == "InputNamePopup")
        {
            TapFirstOf("Your name");
            hand.Type("Ann\n");
        }
        else if (teams.HasTeam())
        {
            // The first team may be founded at once if the coins suffice, a second only after four
            // entries of coins for help.
            BeInTeam(teams);
        }
        else if (diary.CountOf("coins: team") <= diary.CountOf("coins: help") / 4
            && Wallet.GetItemCount(ItemId.Coin) >= TessarCustom.TeamCreatePrice)
        {
            FoundTeam();
        }
        else
        {
            TapFirstOf("Join", Sight.TeamPopup == null ? "View" : "Close", "Try again", "Join tab");
        }
    }

    void FoundTeam()
    {
        if (TapFirstOf("Team name"))
        {
            hand.Type("Sprouts");
            TapFirstOf("Create");
        }
        else
        {
            TapFirstOf("Create tab", "Close");
        }
    }

    // Only a big team has five who give, and only by leaving it does the monkey come to found one.
    void BeInTeam(TeamDBController teams)
    {
        if (teams.Chats.Exists(message => message.Type == ChatType.Normal && message.SenderId == teams.MyData.UId))
        {
            // Set, not counted up, since the same message is found again at each step.
            diary.Tally["chatted"] = 1;
        }

        if (Sight.TeamPopup != null)
        {
            TapFirstOf("Red", Happens(0.5) ? "Leave" : "Close", "Close");
        }
        else if (Happens(0.1))
        {
            TapFirstOf("Info");
        }
        else if (!TapFirstOf("Help", "Accept", "Ask for lives") && Happens(0.3) && TapFirstOf("Say something..."))
        {
            hand.Type(OneOf(Words) + "\n");
        }
    }
}
