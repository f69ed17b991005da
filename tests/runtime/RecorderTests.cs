/*
 * Checks that values stored through the preference recorders, documents, cacher and timers come
 * back equal, and what is returned when they cannot be read. The culture test writes in one run
 * and reads in another, with only the folder linking the two. The other tests that touch
 * Preferences use a single Fresh.Run, since that store is static. DictionaryRecorder holds its
 * values itself and needs no such run.
 */
using System.Globalization;

namespace Tests;

public class RecorderTests
{
    /// <summary>
    /// The day and month differ and the hour lies past noon, so swapped fields or a 12-hour clock
    /// would give another value.
    /// </summary>
    static readonly DateTime Date = new(2027, 3, 7, 18, 5, 9);

    /// <summary>
    /// Each culture writes once and reads once. Thai counts years in the Buddhist era (2027 is
    /// 2570), Saudi Arabic uses a Hijri calendar, and German writes a decimal comma, so any text
    /// formatted by the current culture would be misread.
    /// </summary>
    [Theory]
    [InlineData("th-TH", "ar-SA")]
    [InlineData("ar-SA", "de-DE")]
    [InlineData("de-DE", "tr-TR")]
    [InlineData("tr-TR", "th-TH")]
    public void WhatIsStoredUnderOneCultureReadsBackUnderAnother(string writing, string reading)
    {
        using var folder = new TempFolder();
        Fresh.Run(_ =>
        {
            CultureInfo.CurrentCulture = new(writing);
            var recorder = new PreferenceRecorder();
            recorder.Set("date", Date);
            recorder.Set("price", 4.99f);
            // The tuple is stored as one object, so the date and the negative fraction inside it
            // must be independent of culture too.
            recorder.Set("object", (Date, -1234.5));
            Preferences.SetString("text", CommonTool.Date2Str(Date));
            new CachedDateTimePreference("cached", default).Set(Date);
            QorvModule.Utility.TimerManager.SetTimer("timer", Date);
        }, folder.Path);

        Fresh.Run(_ =>
        {
            CultureInfo.CurrentCulture = new(reading);
            var recorder = new PreferenceRecorder();
            // Checks the stored text itself, as a round trip alone would not show a change of
            // format.
            Assert.Equal("2027-03-07 18:05:09", Preferences.GetString("text"));
            Assert.Equal(Date, CommonTool.Str2Date(Preferences.GetString("text")));
            Assert.Equal(Date, recorder.Get("date", DateTime.MinValue));
            Assert.Equal(4.99f, recorder.Get("price", 0f));
            Assert.Equal((Date, -1234.5), recorder.Get("object", (DateTime.MinValue, 0.0)));
            Assert.Equal(Date, new CachedDateTimePreference("cached", default).Get());
            Assert.Equal(Date, QorvModule.Utility.TimerManager.GetTimer("timer")!.DestTime);
        }, folder.Path);
    }

    [Fact]
    public void UnreadableValuesGiveTheDefaultExceptInTheStrictRecorder() => Fresh.Run(_ =>
    {
        var recorder = new PreferenceRecorder();
        // February has no 30th day, so this has the right shape but cannot be parsed.
        Preferences.SetString("date", "2027-02-30 10:00:00");
        Preferences.SetInt("two", 2);
        recorder.Set("text", "hello");

        Assert.Equal(Date, recorder.Get("date", Date));
        // A stored 2 read as a bool gives false, not the default true.
        Assert.False(recorder.Get("two", true));
        // The same stored text comes back as null when the type argument is written out, but as
        // hello when the call leaves it to the default value.
        Assert.Null(recorder.Get<string?>("text", null));
        Assert.Equal("hello", recorder.Get("text", ""));
        // A Type cannot be stored; Set reports that by returning false and does not throw.
        Assert.False(recorder.Set("type", typeof(int)));
        Assert.Throws<FormatException>(() => new PreferenceStoreRecorder().Get("date", Date));
    });

    [Fact]
    public void APreferenceDocumentKnowsAndDeletesOnlyItsOwnKeys() => Fresh.Run(_ =>
    {
        Preferences.SetInt("other", 1);
        var document = new PreferenceDocument("a");
        document.Set("mine", 5);
        document.SaveAll();
        // Each save raises the version by one, so the reopened document is at version 2.
        document.SaveAll();

        var reopened = new PreferenceDocument("a");
        Assert.Equal(2, reopened.Version);
        // The document's own two bookkeeping entries, prefixed with its name, count among its keys
        // and are deleted with them.
        Assert.Equal(["mine", "aPreferenceDocument_Version", "aPreferenceDocument_Keys"], reopened.GetKeys());
        reopened.DeleteAll();

        Assert.Equal((false, true, 0), (Preferences.HasKey("mine"), Preferences.HasKey("other"), reopened.Version));
        Assert.Empty(reopened.GetKeys());
    });

    [Fact]
    public void AMemoryDocumentSurvivesJson() => Fresh.Run(_ =>
    {
        var document = new MemoryDocument();
        document.Set("share", 0.5f);
        document.Set("name", "quib");
        document.SaveAll();

        var copy = DocumentJsonSerializer.Deserialize<MemoryDocument>(DocumentJsonSerializer.Serialize(document))!;

        // Asking for the string entry as an int gives the default -1: the type of an entry
        // survives the JSON as well as its value.
        Assert.Equal((1, 0.5f, "quib", -1), (copy.Version, copy.Get("share", 0f), copy.Get("name", ""), copy.Get("name", -1)));
        Assert.Null(DocumentJsonSerializer.Deserialize<MemoryDocument>("null"));
    });

    [Fact]
    public void TheCacheKeepsItsFirstAnswerUntilItIsCleared() => Fresh.Run(_ =>
    {
        // The miss itself is cached: 5 is kept as the answer, so neither the later 9 nor the other
        // default 1 gets through before Clear.
        Assert.Equal(5, PreferenceCacher.GetInt("n", 5));
        Preferences.SetInt("n", 9);
        Assert.Equal(5, PreferenceCacher.GetInt("n", 1));

        PreferenceCacher.Clear();

        Assert.Equal(9, PreferenceCacher.GetInt("n", 1));
    });

    [Fact]
    public void ADictionaryRecorderKeepsOneValueForEachType()
    {
        var recorder = new DictionaryRecorder();
        recorder.Set("a", 1);
        recorder.Set("a", "x");

        Assert.Equal((1, "x"), (recorder.Get("a", 0), recorder.Get("a", "")));
        // The tuple is evaluated from left to right. The first delete removes the int and the
        // string together, so the second finds nothing.
        Assert.Equal((true, false, ""), (recorder.DeleteKey("a"), recorder.DeleteKey("a"), recorder.Get("a", "")));
    }
}
