/*
 * Makes broken variants of a valid JSON text: one to three times it lists the spots in the tree,
 * picks one by dice and removes, repeats or replaces the value there. The seed fixes the dice, so
 * the same calls in the same order give the same texts.
 */
using System.Text.Json.Nodes;

namespace Tests;

/// <summary>Spoils JSON as a faulty or hostile server might: values of the wrong kind, missing or repeated.</summary>
sealed class Mutations(int seed)
{
    static readonly string[] Oddities =
    [
        "null", "\"\"", "\" \"", "0", "-1", "2147483647", "1e40", "0.5", "true", "[]", "{}", "[null]", "[[]]", "{\"a\":null}",
        "\"<color=#ff0000>🐰 שלום\"", "\"Awaiting\"", "\"h\"", "\"{\"", "\"0001-01-01T00:00:00+14:00\"",
        $"\"{new string('x', 10_000)}\"",
    ];

    readonly Random dice = new(seed);

    public string Of(string json)
    {
        // The wrapping array gives the root a parent, so that it can be replaced like any other
        // value. It may not be removed from there, so holder[0] exists at the end.
        var holder = new JsonArray(JsonNode.Parse(json));
        for (var changes = dice.Next(1, 4); changes > 0; changes--)
        {
            // Listed afresh for each change, since the one before may have shifted indexes or
            // dropped a branch.
            List<(JsonNode Parent, int Index)> places = [.. PlacesIn(holder)];
            var (parent, index) = places[dice.Next(places.Count)];
            Change(parent, index, mayRemove: parent != holder);
        }

        return holder[0]?.ToJsonString() ?? "null";
    }

    static IEnumerable<(JsonNode, int)> PlacesIn(JsonNode? node) =>
        Enumerable.Range(0, node switch { JsonArray items => items.Count, JsonObject members => members.Count, _ => 0 })
            .SelectMany(index => PlacesIn(node![index]).Prepend((node, index)));

    void Change(JsonNode parent, int index, bool mayRemove)
    {
        switch (parent, dice.Next(4))
        {
            case (JsonObject members, 0):
                members.RemoveAt(index);
                break;
            case (JsonArray items, 0) when mayRemove:
                items.RemoveAt(index);
                break;
            case (JsonArray items, 1):
                // A node can have only one parent, hence the clone.
                items.Add(items[index]?.DeepClone());
                break;
            default:
                parent[index] = JsonNode.Parse(Oddities[dice.Next(Oddities.Length)]);
                break;
        }
    }
}
