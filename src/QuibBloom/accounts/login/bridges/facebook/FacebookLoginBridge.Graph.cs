/*
 * Reads the player's friends and picture from the Graph API for the Facebook login. Both replies
 * go through DataOf, which gives null for text that is not JSON or not an object, so such a reply
 * means no friends or no picture. Remember ends a login by storing the record in Info, while
 * GetFriends asks only whether the SDK is logged in.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace QorvPlatform.Aurik;

// What the network knows about the player.
public sealed partial class FacebookLoginBridge
{
    const string PicturePath = "me/picture?type=normal&redirect=false";
    const string FriendsPath = "/me/friends?fields=id,name";

    public override void GetFriends(Action<List<string>>? callback)
    {
        if (sdk.IsLoggedIn)
        {
            sdk.Graph(FriendsPath, reply => callback?.Invoke(FriendsIn(reply)));
        }
        else
        {
            callback?.Invoke([]);
        }
    }

    static List<string> FriendsIn(GraphResult reply)
    {
        if (!string.IsNullOrEmpty(reply.Error))
        {
            Debugger.Verbose($"Facebook:API:me/friends error : {reply.Error}");
            return [];
        }

        Debugger.Verbose($"raw result : {reply.RawResult}");
        List<JsonObject> friends = [.. (DataOf(reply) as JsonArray ?? []).OfType<JsonObject>()];
        foreach (var friend in friends)
        {
            foreach (var (key, value) in friend)
            {
                Debugger.Verbose($"{key} : {value}");
            }

            Debugger.Verbose("---------------------------------------");
        }

        // A friend without an id is dropped: an entry with id 7 and another with only a name give
        // the single id 7.
        return [.. friends.Select(friend => friend["id"]?.ToString()).OfType<string>()];
    }

    static JsonNode? DataOf(GraphResult reply)
    {
        try
        {
            return (JsonNode.Parse(reply.RawResult) as JsonObject)?["data"];
        }
        catch (JsonException)
        {
            return null;
        }
    }

    bool Remember(AccessToken token, GraphResult picture)
    {
        // An error fails the whole login, but a reply without a usable url does not: an empty JSON
        // object still stores the record, with a null picture.
        if (!string.IsNullOrEmpty(picture.Error))
        {
            return false;
        }

        Debugger.Verbose($"FacebookLoginBridge _ UserId : {token.UserId}");
        var url = (DataOf(picture) as JsonObject)?["url"];
        Info = new(token.TokenString, token.UserId, url?.GetValueKind() == JsonValueKind.String ? url.ToString() : null);
        return true;
    }
}
