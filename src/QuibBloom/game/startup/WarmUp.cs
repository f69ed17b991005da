using System.Text.Json;
using QorvModule.SimpleJsonGeneral;
using QorvModule.UI.Extensions;
using QorvPlatform.Aurik;
using QorvPlatform.Strevik;
using QorvPlatform.Strevik.Template;
using QorvPlatform.Tessar;
using QorvPlatform.Tessar.Database.MarqelServer;

namespace QuibBloom;

/// <summary>
/// The JSON reader compiles code for each type that it meets, which would stall the screen that first needs a table or a reply.
/// So another core shows it those types beforehand, and reads the game's tables. A mistake in one is so named at every start.
/// </summary>
static class WarmUp
{
    /// <summary>What the load phases and the terms read before the first frame.</summary>
    public static void WhileWindowOpens()
    {
        JsonSerializer.Deserialize<Dictionary<string, JsonElement>>("""{"switch":1}""");
        JsonSerializer.Deserialize<ConfigurationTable>("""{"bundle":""}""", GeneralSimpleJsonSerializer.Options);
        SettingsAsset.Warm(typeof(ZNConsentSetting));
    }

    /// <summary>The rest, while the title stands.</summary>
    public static void Start()
    {
        if (!Application.IsHeadless)
        {
            var hasTeams = !string.IsNullOrWhiteSpace(TessarConfig.TessarUrl);
            Task.Factory.StartNew(() => Warm(hasTeams), TaskCreationOptions.LongRunning).Forget();
        }
    }

    static void Warm(bool hasTeams)
    {
        var types = typeof(WarmUp).Assembly.GetTypes();
        foreach (var table in types.Where(IsTable))
        {
            table.BaseType!.GetProperty(nameof(Catalogue.Instance))!.GetValue(null);
        }

        if (hasTeams)
        {
            WarmTeams(types);
        }
    }

    // Opening the team panel sets off five calls and the chat at once, and their messages are all value types.
    static void WarmTeams(Type[] types)
    {
        foreach (var message in types.Where(IsTeamMessage))
        {
            var text = SimpleJsonConverter.Serialize(Activator.CreateInstance(message)!);
            if (!message.Name.EndsWith("Request", StringComparison.Ordinal))
            {
                JsonSerializer.Deserialize(text, message, GeneralSimpleJsonSerializer.Options);
            }
        }

        SimpleJsonConverter.Serialize(Membership.None);
        foreach (var list in new[] { typeof(List<HeartData>), typeof(List<JsonElement>), typeof(JsonElement[]) })
        {
            JsonSerializer.Deserialize("[]", list, GeneralSimpleJsonSerializer.Options);
        }

        // With the team, the panel brings the player's account and boards up to date.
        CodeWarmer.WarmGenericCode([
            .. types.Where(IsOfTeams), typeof(TableView), typeof(AurikHelper), typeof(StrevikHelper),
            typeof(LeaderboardDataHelper), typeof(ExternalFunctionsDelegate),
        ]);
    }

    static bool IsOfTeams(Type type) =>
        !type.ContainsGenericParameters
        && type.Namespace?.StartsWith(typeof(TeamDBController).Namespace!, StringComparison.Ordinal) == true;

    static bool IsTable(Type type) =>
        type.BaseType is { IsGenericType: true } parent && parent.GetGenericTypeDefinition() == typeof(SingletonScriptableBase<>);

    static bool IsTeamMessage(Type type) =>
        type is { IsValueType: true, IsEnum: false, IsNested: false } && type.Namespace == typeof(TeamListRequest).Namespace;
}
