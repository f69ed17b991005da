/*
 * Keeps the accounts and answers the game's requests to create, log in, link, unlink and delete
 * them. The data lives in one Kept object from the server's state, with accounts by user id and
 * social links pointing to those ids. CreateId and Login need no session, while the other routes
 * are for a player who has one. Creation and deletion are passed on to all services of the server,
 * so that they can set up or drop their own data.
 */
namespace StandIn;

/// <summary>Accounts, their session keys and their links to social logins.</summary>
public sealed class AccountService(Server server) : Service(server, "/accounts")
{
    static readonly string[] SocialTypes = ["FACEBOOK", "APPLE", "GOOGLE"];

    readonly Kept kept = server.State.Keep<Kept>("accounts");

    public override void Map(Routes routes)
    {
        routes.Post("/CreateId", _ => CreateId());
        routes.Post("/Login", call => Login(call.Json<Credentials>()));
        routes.PostForPlayer("/DeleteId", call => Delete(call.UserId));
        routes.PostForPlayer("/GetSocialId", call => Find(call.Json<SocialLogin>()));
        routes.PostForPlayer("/LinkSocialId", call => Link(call.UserId, call.Json<LinkRequest>()));
        routes.PostForPlayer("/UnlinkSocialId", call => Unlink(call.UserId, call.Json<SocialLogin>()));
    }

    public override void Configure(GameConfiguration game)
    {
        game.Sections["aurik"] = new { loginUrl = Url, socialUrl = Url, timeOutSec = game.TimeOutSec };
        game.Switches["UseTestSignIn"] = true;
    }

    /// <summary>The account that the session key opens: its latest, or one of an earlier login, which stays valid.</summary>
    public string? OwnerOf(string? sessionKey) => string.IsNullOrEmpty(sessionKey)
        ? null
        : Server.Change(() => kept.Accounts.Values.FirstOrDefault(account => account.Holds(sessionKey))?.UserId);

    /// <summary>All accounts that were ever made, the oldest first.</summary>
    public Account[] All() => Server.Change(() => kept.Accounts.Values.ToArray());

    /// <summary>A new account that is logged in. A test's bystander begins here.</summary>
    public Account Create() => Server.Change(() =>
    {
        var account = new Account(Tokens.New(), Tokens.New(32), Tokens.New(32));
        // Stored before the services are told, so that they can already look the account up.
        kept.Accounts.Add(account.UserId, account);
        foreach (var service in Server.Services)
        {
            service.OnAccountCreated(account.UserId);
        }

        return account;
    });

    /// <summary>One that somebody has signed in to elsewhere.</summary>
    public Account CreateLinked(string socialType, string socialId) => Server.Change(() =>
    {
        // Create enters Server.Change again from within this change, so Change has to allow nested
        // calls.
        var account = Create();
        // KeyOf gives null for an unknown type or an empty id, and the dictionary then throws, so
        // callers must pass a valid login. An existing link under the key is replaced.
        kept.Links[KeyOf(socialType, socialId)!] = account.UserId;
        return account;
    });

    /// <summary>The account that the social login opens.</summary>
    public string? LinkedTo(string socialType, string socialId) =>
        Server.Change(() => kept.Links.GetValueOrDefault(KeyOf(socialType, socialId)!));

    /// <summary>Ends all of the account's sessions.</summary>
    public void EndSession(string userId) =>
        Server.Change(() => kept.Accounts[userId] = kept.Accounts[userId] with { Session = "", EarlierSessions = [] });

    public Outcome Delete(string userId) => Server.Change(() =>
    {
        // The account is marked and not removed. A later login with the right password can thus be
        // answered with "deleted", and the id stays in the list of all accounts.
        kept.Accounts[userId] = kept.Accounts[userId] with { Session = "", EarlierSessions = [], IsDeleted = true };
        // Frees the social logins, so that another account can link them as if they had not been
        // used.
        kept.Links = kept.Links.Where(link => link.Value != userId).ToDictionary();
        foreach (var service in Server.Services)
        {
            service.OnAccountDeleted(userId);
        }

        return Outcome.Success;
    });

    /// <summary>
    /// Joins both parts to one key, such as "GOOGLE:42". The type must match the list exactly,
    /// including its case; null marks invalid input.
    /// </summary>
    static string? KeyOf(string socialType, string socialId) =>
        SocialTypes.Contains(socialType) && socialId.Length > 0 ? $"{socialType}:{socialId}" : null;

    object CreateId()
    {
        var (userId, password, session, _) = Create();
        return new { result = Outcome.SuccessWord, userId, password, session };
    }

    object Login(Credentials given)
    {
        // An unknown id and a wrong password get the same answer, and the deleted state below is
        // told only to a caller with the right password.
        if (kept.Accounts.GetValueOrDefault(given.userId) is not { } account || account.Password != given.password)
        {
            return Outcome.Failure("Wrong id or password");
        }

        if (account.IsDeleted)
        {
            return new Outcome("deleted");
        }

        var session = Tokens.New(32);
        // The session so far moves to the front of the earlier ones, so other devices stay logged
        // in. After logins with A, B and C, the current session is C and the earlier ones are B
        // and A.
        string[] earlier = [account.Session, .. account.EarlierSessions];
        kept.Accounts[account.UserId] = account with { Session = session, EarlierSessions = earlier };
        return new { result = Outcome.SuccessWord, session };
    }

    /// <summary>
    /// The null case has to come first, since the lookup would throw on a null key. Reading the
    /// linked account needs no check of its own because accounts are not removed. Its password is
    /// returned so that the game can log in with it.
    /// </summary>
    object Find(SocialLogin login) => KeyOf(login.socialType, login.socialId) switch
    {
        null => Outcome.Failure("Invalid input"),
        var key when kept.Links.TryGetValue(key, out var userId) =>
            new { result = Outcome.SuccessWord, userId, password = kept.Accounts[userId].Password },
        _ => new Outcome("not found"),
    };

    Outcome Link(string userId, LinkRequest request)
    {
        if (KeyOf(request.socialType, request.socialId) is not { } key)
        {
            return Outcome.Failure("Invalid input");
        }

        // The caller must name the present owner, which guards against overwriting a link that has
        // changed meanwhile. An unlinked login counts as "", so a first link needs an empty
        // previousId, and taking it over from account A needs A's id.
        if (kept.Links.GetValueOrDefault(key, "") != request.previousId)
        {
            return Outcome.Failure("Wrong previousId");
        }

        kept.Links[key] = userId;
        return Outcome.Success;
    }

    /// <summary>
    /// Remove stands last in the condition, so the link goes only after the key proved valid and
    /// the owner proved to be this player.
    /// </summary>
    Outcome Unlink(string userId, SocialLogin login) =>
        KeyOf(login.socialType, login.socialId) is { } key && kept.Links.GetValueOrDefault(key) == userId
        && kept.Links.Remove(key)
            ? Outcome.Success
            : Outcome.Failure("Not linked to this account");

    public sealed record Account(string UserId, string Password, string Session, bool IsDeleted = false)
    {
        public string[] EarlierSessions { get; init; } = [];

        public bool Holds(string session) => session == Session || EarlierSessions.Contains(session);
    }

    sealed record Credentials(string userId, string password);

    sealed record SocialLogin(string socialType, string socialId);

    sealed record LinkRequest(string socialType, string socialId, string previousId);

    sealed class Kept
    {
        /// <summary>
        /// Keeps the order of insertion, on which All relies to list the oldest account first.
        /// </summary>
        public OrderedDictionary<string, Account> Accounts = [];
        /// <summary>
        /// Maps a key from KeyOf to a user id: a social login opens one account, but an account can
        /// have several logins.
        /// </summary>
        public Dictionary<string, string> Links = [];
    }
}
