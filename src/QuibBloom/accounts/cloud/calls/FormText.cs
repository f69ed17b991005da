/*
 * Flattens an object into name=value pairs and joins them with an ampersand. ToUriString relies on
 * ToUriStrings, which takes the pairs from ToKeyValue and escapes their values. Beneath that,
 * Leaves and ChildrenOf call each other down the object until only plain values are left.
 */
using System.Globalization;
using System.Reflection;
using System.Text;

namespace QorvPlatform.Mirrowen;

/// <summary>Turns a record into the cloud save's form text: nested names in brackets, and only values escaped.</summary>
public static class ObjectExt
{
    const BindingFlags PublicMembers = BindingFlags.Public | BindingFlags.Instance;

    /// <summary>
    /// The plus sign has to be here because Escape writes a blank as a plus; unescaped, the two
    /// would look the same.
    /// </summary>
    static ReadOnlySpan<byte> Reserved => "@&;:<>=?\"'/\\!#%+$,{}|^[]`"u8;

    public static string ToUriString(this object? obj) => string.Join('&', obj.ToUriStrings() ?? []);

    public static List<string>? ToUriStrings(this object? obj) =>
        obj.ToKeyValue()?.Select(field => $"{field.Key}={Escape(field.Value)}").ToList();

    /// <summary>
    /// Two leaves that end up with the same name make the dictionary's constructor throw.
    /// </summary>
    public static OrderedDictionary<string, string>? ToKeyValue(this object? obj) => obj == null ? null : new(Leaves("", obj));

    /// <summary>
    /// Order matters: dates are also IConvertible, and a string is also a list of characters. A
    /// null adds no pair, so a null deviceId with maps { "k@3": "v" } gives only maps[k@3]=v.
    /// </summary>
    static IEnumerable<KeyValuePair<string, string>> Leaves(string name, object? value) => value switch
    {
        null => [],
        DateTime or DateTimeOffset => [new(name, ((IFormattable)value).ToString("o", CultureInfo.InvariantCulture))],
        IConvertible plain => [new(name, plain.ToString(CultureInfo.InvariantCulture))],
        _ => ChildrenOf(value).SelectMany(child => Leaves(name == "" ? child.Name : $"{name}[{child.Name}]", child.Value)),
    };

    static IEnumerable<(string Name, object? Value)> ChildrenOf(object node) => node switch
    {
        IDictionary map => map.Keys.Cast<object>().Select(key => ($"{key}", map[key])),
        IEnumerable list => list.Cast<object?>().Select((item, i) => (i.ToString(CultureInfo.InvariantCulture), item)),
        _ =>
        [
            .. node.GetType().GetFields(PublicMembers).Select(member => (member.Name, member.GetValue(node))),
            .. node.GetType().GetProperties(PublicMembers).Select(member => (member.Name, member.GetValue(node))),
        ],
    };

    static string Escape(string value)
    {
        const string digits = "0123456789abcdef";
        var text = new StringBuilder(value.Length * 2);
        // Works on UTF-8 bytes, so "é" becomes %c3%a9.
        foreach (var code in Encoding.UTF8.GetBytes(value))
        {
            if (code is < 0x20 or > 0x7E || Reserved.Contains(code))
            {
                text.Append('%').Append(digits[code >> 4]).Append(digits[code & 0xF]);
            }
            else
            {
                text.Append(code == ' ' ? '+' : (char)code);
            }
        }

        return text.ToString();
    }
}
