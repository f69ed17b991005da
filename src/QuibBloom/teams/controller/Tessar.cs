namespace QorvPlatform.Tessar;

/// <summary>
/// Who the player is to the teams, and the hooks through which a game shapes them. The name outlives a run, the level comes
/// from the game, and the rest is refilled from the team service.
/// </summary>
public class Tessar
{
    public const string HelpCountKey = "helpCount";
    public const string BadgeIndexKey = "badgeIndex";

    public readonly string UserNameKey = "QorvTessar_UserName_Key";

    /// <summary>The levels cleared. The game says how many, and the team service is told when it believes otherwise.</summary>
    public virtual int Level { get; protected internal set; }

    public int Crown { get; internal set; }

    public int HelpCount { get; internal set; }

    /// <summary>Only the controller sets it.</summary>
    public Membership Membership { get; internal set; } = Membership.None;

    /// <summary>Empty without a team.</summary>
    public string MyTeamId => Membership.TeamId;

    public string MyTeamName => Membership.Team.Name ?? "";

    public MemberRank Rank => Membership.Rank;

    public string? TeamServerURL => TessarConfig.TessarUrl;

    public string? ChatServerURL => TessarConfig.ChatUrl;

    public bool IsReady => AurikHelper.IsReady;

    public string? SessionKey => AurikHelper.SessionKey;

    public string? MyUserId => AurikHelper.UserId;

    public string MyUserName
    {
        get => Preferences.GetString(UserNameKey);
        set => Preferences.SetString(UserNameKey, value);
    }

    public virtual string CurrentLocale => NativeInterface.GetCurrentLocaleID();

    public virtual bool IsOpen => false;

    public virtual bool EnableHeartSystem => true;

    public virtual TimeSpan TeamListCachingTimeSpan => TimeSpan.FromSeconds(5);

    public virtual TimeSpan TeamInfoCachingTimeSpan => TimeSpan.FromSeconds(1);

    public User GetUserData() => new()
    {
        Name = MyUserName,
        UId = MyUserId,
        TeamId = MyTeamId,
        Rank = Rank,
        Level = Level,
        Crown = Crown,
        HelpCount = HelpCount,
        Locale = CurrentLocale,
    };

    /// <summary>Asked by the screen, not by the controller. False stops the request, and the message is shown.</summary>
    public virtual bool BeforeRequestHeart(out string failMessage)
    {
        failMessage = "";
        return true;
    }

    public virtual void AfterRequestHeart()
    {
    }

    /// <summary>Asked by the screen, not by the controller. False stops the creation, and the message is shown.</summary>
    public virtual bool BeforeCreateMyTeam(out string failMessage)
    {
        failMessage = "";
        return true;
    }

    public virtual void AfterCreateMyTeam(Team team)
    {
    }

    /// <summary>It was taken for a team of which no server has told yet.</summary>
    public virtual bool IsTeamPriceHeld => false;

    /// <summary>Takes the price before it is known whether there is a new team, lest it is spent on something else.</summary>
    public virtual void HoldTeamPrice()
    {
    }

    /// <summary>There is no new team. Where there is one, <see cref="AfterCreateMyTeam"/> is called instead.</summary>
    public virtual void ReturnTeamPrice()
    {
    }

    /// <summary>Both forms are called for every life, this one first.</summary>
    public virtual void AfterReceiveHeart(string? senderName)
    {
    }

    public virtual void AfterReceiveHeart(Heart heart)
    {
    }

    /// <summary>Rises when the account comes back from another device of the player.</summary>
    public virtual int AccountReturns => 0;

    /// <summary>False when another device has taken the account over. Ends when that is known.</summary>
    public virtual Task<bool> IsAccountStillHere() => Task.FromResult(true);

    public virtual void AfterSendHeart()
    {
    }

    public virtual string GetTeamCreatePriceText() => "Create <sprite=0>50";

    public virtual string GetUnlockText() => "Pass <color=yellow>Level 23</color> to unlock";

    public virtual string GetTeamBadgeSpriteKey(int badgeIndex) => $"img_teamBadge_{badgeIndex + 1:00}";

    public virtual string GetMemberJoinedSystemMessage(string? userName) => $"{userName} joined the team!";

    public virtual string GetMemberLeftSystemMessage(string? userName) => $"{userName} has left the team!";

    public virtual string GetJoinRequestSystemMessage(string? userName) => $"{userName} wants to join the team!";

    public virtual string GetHeartRequestSystemMessage(string? userName) => $"{userName} asking for lives!";

    public virtual string GetMemberAcceptedSystemMessage(string? userName, string? allowUserName) =>
        $"{userName} was accepted to the team by {allowUserName}!";

    public virtual string GetMemberKickedOutSystemMessage(string? userName, string? kickerUserName) =>
        $"{userName} has been kicked out by {kickerUserName}!";

    public virtual Dictionary<string, string> GetTeamMemberMetaData(string helpCount) => new() { [HelpCountKey] = helpCount };

    public virtual Dictionary<string, string> GetTeamMetaData(string badgeIndex) => new() { [BadgeIndexKey] = badgeIndex };
}
