namespace QorvPlatform.Aurik;

// Classes, not records, wherever there is a secret: a record prints its fields.

public sealed class LoginParam
{
    public string? userId;
    public string? password;
}

public sealed record GetSocialIdParam(string socialType, string? socialId);

/// <param name="previousId">The account that holds the link now; empty when none does.</param>
public sealed record LinkSocialIdParam(string socialType, string? socialId, string previousId);

public sealed record UnlinkSocialIdParam(string socialType, string? socialId);

public sealed class CreateIdResponse
{
    public string? result;
    public string? reason;
    public string? userId;
    public string? password;
    public string? session;
}

public sealed class LoginResponse
{
    public string? result;
    public string? reason;
    public string? session;
}

/// <summary>Holds the credentials of whichever account the social id is linked to: never log or store it.</summary>
public sealed class GetSocialIdResponse
{
    public string? result;
    public string? reason;
    public string? userId;
    public string? password;
}

public sealed record DeleteIdResponse(string? result, string? reason);

public sealed record LinkSocialIdResponse(string? result, string? reason);

public sealed record UnlinkSocialIdResponse(string? result, string? reason);
