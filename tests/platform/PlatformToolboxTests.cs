/*
 * Checks helpers that do not depend on each other: an event bus keyed by interface, a bounded
 * history, wildcard matching, AES text encryption and stored values. StoredFormsReadBack alone
 * needs Fresh.Run, because it uses Preferences. Door serves both as a listener on the bus and as
 * the object that is saved and loaded.
 */
using System.Text;
using QorvModule.Pelvane;
using QorvPlatform.Core.Security;

namespace Tests;

public class PlatformToolboxTests
{
    interface IRing : ISubjectEvent;

    interface IKnock : ISubjectEvent;

    [Fact]
    public void AListenerIsHeldOnceUnderEachOfItsEventInterfaces()
    {
        var bus = new SubjectManager();
        var door = new Door();
        bus.SubscribeSubjects(door);
        // The door is already held under IRing, so this must not add it again; a repeat would make
        // three entries below.
        bus.SubscribeSubjectSpecific<IRing>(door);
        Assert.Equal([door, door], bus.GetSubject<IRing>().Concat<object>(bus.GetSubject<IKnock>()));
        // The shared base interface is not used as a key, although the door implements it.
        Assert.Empty(bus.GetSubject<ISubjectEvent>());

        bus.UnsubscribeSubjects(door);
        Assert.Empty(bus.GetSubject<IRing>().Concat<object>(bus.GetSubject<IKnock>()));
    }

    [Fact]
    public void TheHistoryDropsItsOldestAndPopsItsNewest()
    {
        // The initializer calls Add four times on a capacity of three, so 1 drops out. Pop then
        // takes 4 from the newest end and leaves 2 and 3.
        var history = new CircularQuene<int>(3) { 1, 2, 3, 4 };
        Assert.Equal(4, history.Pop());
        Assert.Equal([2, 3], history);
    }

    /// <summary>
    /// Case is ignored, "?" also matches a line break, and the dot and the backslash stand for
    /// themselves.
    /// </summary>
    [Theory]
    [InlineData("Report.TXT", "*.txt", true)]
    [InlineData("a\nb", "a?b", true)]
    [InlineData("ab", "a", false)]
    [InlineData("axb", "a.b", false)]
    [InlineData(@"a\b", @"a\*", true)]
    public void WildcardsMatchWholeTexts(string text, string pattern, bool matches) => Assert.Equal(matches, text.Like(pattern));

    // The expected text is what `openssl enc -aes-128-cbc -base64` gives for the same key and vector.
    [Fact]
    public void TheCipherSpeaksStandardAes()
    {
        // Sixteen bytes select AES-128. The text is seven bytes in UTF-8 and pads to one block,
        // hence 24 Base64 characters.
        var key = Encoding.ASCII.GetBytes("0123456789abcdef");
        var vector = new byte[16];
        Assert.Equal("Sp51wT1KwBi4FHXCn8ujsA==", Cipher.Encrypt("Grüße", key, vector));
        Assert.Equal("Grüße", Cipher.Decrypt("Sp51wT1KwBi4FHXCn8ujsA==", key, vector));
    }

    [Fact]
    public void StoredFormsReadBack() => Fresh.Run(_ =>
    {
        Preferences.SetInt("two", 2);
        Preferences.SetString("empty", "");
        PreferenceSerializer.Save("door", new Door { colour = "grün" });

        // Any number but zero would do for true here, not just 1; the default applies to the key
        // that is absent.
        Assert.True(PreferenceUtil.GetBool("two") && PreferenceUtil.GetBool("missing", true));
        // The key exists but holds nothing usable, so the default is not used: GetObject gives
        // null and GetDateTime throws.
        Assert.Null(PreferenceUtil.GetObject("empty", new Door()));
        Assert.Throws<FormatException>(() => PreferenceUtil.GetDateTime("empty", DateTime.MinValue));
        Assert.Equal("grün", PreferenceSerializer.Load<Door>("door")!.colour);
    });

    sealed class Door : IRing, IKnock
    {
        public string colour = "";
    }
}
