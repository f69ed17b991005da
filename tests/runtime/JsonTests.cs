/*
 * Pins down how SimpleJsonConverter writes and reads JSON: which serializer answers, the order of
 * members, its tolerance of loose input, and how untyped values and derived objects come out. The
 * tests serialize or parse the small private types at the end and compare exact texts or values.
 * Tests that change shared static state, such as the Implementations list or the resources, run
 * inside Fresh.Run; the others call the converter directly.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using QorvModule.SimpleJsonGeneral;
using QorvModule.SimpleJsonPathJson;

namespace Tests;

public class JsonTests
{
    [Fact]
    public void TheLevelTextsSerializerServesOnlyWhenTheGeneralOneIsGone() => Fresh.Run(_ =>
    {
        var save = new Save { coins = 30 };
        PathJsonSimpleJsonSerializer.Initialize();
        // The missing line break shows that the general serializer still answers after the other
        // one has registered, since the other one indents its output with tabs.
        Assert.DoesNotContain('\n', SimpleJsonConverter.Serialize(save));

        // Entry 0 is taken out and Serializer set to null together, so that the next call has to
        // choose again from what is left in the list.
        SimpleJsonConverter.Implementations.RemoveAt(0);
        SimpleJsonConverter.Serializer = null;
        var text = SimpleJsonConverter.Serialize(save);
        Assert.Contains("\t\"coins\":30", text);
        Assert.Equal(30, SimpleJsonConverter.Deserialize<Save>(text)!.coins);

        SimpleJsonConverter.Implementations.Clear();
        SimpleJsonConverter.Serializer = null;
        // With an empty list and no chosen serializer the call throws. Initialize alone is then
        // enough to make it work again.
        Assert.Throws<NullReferenceException>(() => SimpleJsonConverter.Serialize(save));
        GeneralSimpleJsonSerializer.Initialize();
        Assert.DoesNotContain('\n', SimpleJsonConverter.Serialize(save));
    });

    [Fact]
    public void WritesFieldsAndPropertiesCompactlyAndReadsThemBack()
    {
        var save = new Save { name = "Zoë <3", day = DayOfWeek.Friday, Levels = { 1, 2 } };
        save.byDay = new() { [DayOfWeek.Monday] = 4 };

        var text = SimpleJsonConverter.Serialize(save);

        // Properties are written before fields, so Levels leads although it is declared last. An
        // enum value becomes its number (Friday is 5), while an enum used as a dictionary key
        // becomes its name.
        Assert.Equal("""{"Levels":[1,2],"name":"Zoë <3","note":null,"coins":7,"day":5,"byDay":{"Monday":4}}""", text);
        Assert.Equal(text, SimpleJsonConverter.Serialize(SimpleJsonConverter.Deserialize<Save>(text)));
    }

    [Fact]
    public void ReadsWhatALooseServerSends()
    {
        // Each member is loose in its own way: a name in the wrong case, a number for a string, a
        // string for a number, an enum name in lower case, an unknown member and a trailing comma.
        var save = SimpleJsonConverter.Deserialize<Save>("""{ "NAME": 12345, "coins": "30", "day": "friday", "x": {}, }""")!;

        Assert.Equal(("12345", 30, DayOfWeek.Friday), (save.name, save.coins, save.day));
        Assert.Equal(7, SimpleJsonConverter.Deserialize<Save>("{}")!.coins);
        Assert.Null(SimpleJsonConverter.Deserialize<Save>(""));
        Assert.ThrowsAny<JsonException>(() => SimpleJsonConverter.Deserialize<Save>("""{"coins":"""));
    }

    [Fact]
    public void UntypedValuesComeBackAsPlainOnesAndAreWrittenAgainUnchanged()
    {
        const string Text = """{"a":5,"b":1.5,"c":true,"d":"2027-03-10","e":"2027-03-10T12:00:00","f":null,"g":[1,{"h":2}]}""";

        var values = SimpleJsonConverter.Deserialize<Dictionary<string, object?>>(Text)!;

        // Whole numbers arrive as long and 1.5 as double. Only a text with a time part turns into
        // a DateTime; the bare date stays a string.
        Assert.Equal([5L, 1.5, true, "2027-03-10", new DateTime(2027, 3, 10, 12, 0, 0), null], values.Values.Take(6));
        Assert.IsType<JsonArray>(values["g"]);
        Assert.Equal(Text, SimpleJsonConverter.Serialize(values));
    }

    [Fact]
    public void ADerivedObjectKeepsItsMembersWhereverItIsHeld()
    {
        var gift = new Gift { id = 1, count = 2 };
        var parcel = new { one = (Entry)gift, many = new Entry?[] { gift, new(), null }, byName = new Dictionary<int, Entry>() };
        parcel.byName[3] = new Entry { next = gift };

        Assert.Equal(
            """{"one":GIFT,"many":[GIFT,{"id":0,"next":null},null],"byName":{"3":{"id":0,"next":GIFT}}}"""
                .Replace("GIFT", """{"count":2,"id":1,"next":null}"""),
            SimpleJsonConverter.Serialize(parcel));

        // The parcel holds this same gift, so pointing it at itself closes a loop. Serializing
        // must then end in an exception, not in endless recursion.
        gift.next = gift;
        Assert.ThrowsAny<JsonException>(() => SimpleJsonConverter.Serialize(parcel));
    }

    [Fact]
    public void NamesThatDifferOnlyInCaseAreKeptApartAndTheRestStaysLenient()
    {
        // Level and level each find their exact match. ENTRIES and ID have no exact match, so they
        // are matched without regard to case.
        var twins = SimpleJsonConverter.Deserialize<Twins[]>("""[{"Level":2,"level":"1","ENTRIES":[{"ID":5,}]}]""")!;

        Assert.Equal("""[{"Level":2,"Entries":[{"id":5,"next":null}],"level":1}]""", SimpleJsonConverter.Serialize(twins));
    }

    /// <summary>
    /// A missing text gives the fallback silently, while a broken one logs one line. The text null
    /// is valid JSON but still counts as a failure, because it yields no object.
    /// </summary>
    [Theory]
    [InlineData(null, 0)]
    [InlineData("{ broken", 1)]
    [InlineData("null", 1)]
    public void AShippedTextThatIsMissingOrBrokenGivesTheFallback(string? text, int lines) => Fresh.Run(host =>
    {
        var fallback = new Save();
        Resources.Replace("thing", text);

        Assert.False(new JsonTextAssetLoader<Save>("thing", fallback).TryLoad(out var loaded));

        Assert.Same(fallback, loaded);
        Assert.Equal(lines, host.Log.Count);
    });

    class Entry
    {
        public int id;
        public Entry? next;
    }

    sealed class Gift : Entry
    {
        public int count;
    }

    sealed class Twins
    {
        public int level = 0;

        public int Level { get; set; }
        public List<Entry> Entries { get; } = [];
    }

    sealed class Save
    {
        public string? name;
        public string? note = null;
        public int coins = 7;
        public DayOfWeek day;
        public Dictionary<DayOfWeek, int>? byDay;

        /// <summary>
        /// There is no setter, so reading has to add to the existing list for the round trip to
        /// keep its numbers.
        /// </summary>
        public List<int> Levels { get; } = [];
    }
}
