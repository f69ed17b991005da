using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace QuibBloom;

/// <summary>
/// How level texts and progress records map to JSON: public fields too, and nothing for a null or an empty text.
/// </summary>
static class JsonSettings
{
    public const int MaxDepth = 25;

    public static readonly JsonSerializerOptions Compact = CreateCompact();

    public static JsonSerializerOptions Indented =>
        field ??= new(Compact) { WriteIndented = true, IndentCharacter = '\t', IndentSize = 1, NewLine = "\n" };

    static JsonSerializerOptions CreateCompact()
    {
        var options = new JsonSerializerOptions
        {
            IncludeFields = true,
            MaxDepth = MaxDepth,
            Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
            TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { KeepOnlyData } },
        };
        options.MakeReadOnly();
        return options;
    }

    static void KeepOnlyData(JsonTypeInfo type)
    {
        for (var i = type.Properties.Count - 1; i >= 0; i--)
        {
            var member = type.Properties[i];
            if (member.AttributeProvider is System.Reflection.PropertyInfo { CanWrite: false })
            {
                type.Properties.RemoveAt(i);
            }
            else if (!member.PropertyType.IsValueType && member.Get != null && member.Set is var set)
            {
                member.ShouldSerialize = (_, value) => value is not (null or "");
                // A null is as good as a missing member: the record keeps its default.
                member.Set = set == null ? null : (owner, value) =>
                {
                    if (value != null)
                    {
                        set(owner, value);
                    }
                };
            }
        }
    }
}
