/*
 * Drives the Android half of NativeInterface, Profile and Watchdog against a recorded phone. Each
 * body creates a Phone inside Fresh.Run before touching the bridge, puts replies into Answers
 * under the name of the native method, and reads the calls made back with To. The player's taps
 * are played in by calling the phone's Listener directly.
 */
using SkiaSharp;
using Vessik;

namespace Tests;

public class AndroidBridgeTests
{
    [Fact]
    public void ASecondAlertIsDroppedButOneFromTheCallbackIsNot() => Fresh.Run(_ =>
    {
        var phone = new Phone();
        List<bool> answers = [];
        NativeInterface.ShowAlert("first", "m", "Yes", "No", yes =>
        {
            answers.Add(yes);
            NativeInterface.SystemAlert("next", "m", "OK", null, answers.Add);
        });
        // The first alert is still unanswered here, so this one must not reach the plugin. The one
        // opened inside the callback must, because the first counts as finished before its
        // callback runs.
        NativeInterface.ShowAlert("dropped", "m", "OK", answers.Add);
        phone.Listener.alertButtonClicked("No");
        phone.Listener.alertButtonClicked("OK");
        // Nothing is pending any more, so this late cancel must not add a third answer.
        phone.Listener.alertButtonCanceled();

        Assert.Equal(["first,m,Yes,No", "next,m,OK,"], phone.Plugin.To("showAlert"));
        Assert.Equal([false, true], answers);
    });

    [Fact]
    public void AFailedAlertDoesNotBlockTheNext() => Fresh.Run(_ =>
    {
        var plugin = new Phone().Plugin;
        plugin.Answers["showAlert"] = new MissingMethodException();
        Assert.Throws<MissingMethodException>(() => NativeInterface.ShowAlert("a", "m", "OK", _ => { }));
        plugin.Answers.Clear();
        NativeInterface.ShowAlert("b", "m", "OK", _ => { });
        // The failed call is recorded too, hence two. Had the failure left alert "a" pending, "b"
        // would be dropped and the count would be one.
        Assert.Equal(2, plugin.To("showAlert").Count);
    });

    [Theory]
    [InlineData("GoogleStore", "abc", "^abc$")]
    [InlineData("AmazonStore", "abc", "^abc$")]
    [InlineData("GoogleStore", "00000000-0000-0000-0000-000000000000", "^.{36}_GUID$")]
    [InlineData("AmazonStore", null, "^.{36}_GUID$")]
    [InlineData("None", "abc", "^.{36}_GUID$")]
    public void TheDeviceIdIsTheStoresAdvertisingIdOrARandomOne(string store, string? id, string kept) => Fresh.Run(_ =>
    {
        var system = new Phone(store).System;
        system.Answers[store == "AmazonStore" ? "GetSecureSetting" : "GetAdvertisingId"] = id;
        Preferences.SetString("DeviceUniqueId", "empty");
        // The literal is the well-known MD5 digest of "abc", so VID is hashed from the store's id
        // when there is a usable one.
        var isHashOfAbc = Profile.VID == "900150983cd24fb0d6963f7d28e17f72";

        Assert.Matches(kept, NativeInterface.StaticAdvertiserIdentifier());
        Assert.Equal(kept == "^abc$", isHashOfAbc);
    });

    [Theory]
    [InlineData(2, 1, 0)]
    [InlineData(1, 0, 1)]
    public void AnImageIsSharedOnlyWithPermission(int permission, int images, int texts)
    {
        using var folder = new TempFolder();
        Fresh.Run(_ =>
        {
            var phone = new Phone();
            phone.Plugin.Answers["HasPermission"] = permission;
            using var image = SKImage.FromBitmap(new SKBitmap(2, 2));
            NativeInterface.ShowShare("title", "text", image, null);

            // Value 2 sends the picture by intent alone. Value 1 sends no picture, but asks for
            // the permission once and shares the text once.
            Assert.Equal(images, phone.System.To("StartShareIntent").Count(call => call.EndsWith("shot.png")));
            Assert.Equal((texts, texts), (phone.Plugin.To("grantPermission").Count, phone.Plugin.To("showShare").Count));
        }, folder.Path);
    }

    [Theory]
    [InlineData(420, false)]
    [InlineData(300, true)]
    public void ATabletHasSixInches(float dpi, bool isTablet) => Fresh.Run(_ =>
    {
        // The diagonal is about 2203 pixels: 5.2 inches at 420 dpi and 7.3 at 300, one on each
        // side of six.
        new Phone().System.Answers["GetDisplayMetrics"] = new DisplayMetrics(1080, 1920, dpi, dpi);
        Assert.Equal(isTablet, NativeInterface.IsTablet());
    });

    [Fact]
    public void TheWatchdogStartsOnceAndIsToldRealChangesInMilliseconds() => Fresh.Run(_ =>
    {
        var plugin = new Phone().Watchdog;
        Watchdog.Start();
        Watchdog.Start();
        // Too close to the running 9 seconds to be passed on, so the only setTimeout call is the
        // 2500 from the next line.
        Watchdog.Timeout = 9.005f;
        Watchdog.Timeout = 2.5f;
        Assert.Equal(["9000", "2500"], plugin.To("startWatchdog").Concat(plugin.To("setTimeout")));
        Assert.False(Watchdog.TryGetStacktrace(out var trace));

        plugin.Answers["getStacktrace"] = "stuck";
        // Tuple elements are evaluated left to right, so the call has filled trace before it is
        // read.
        Assert.Equal((true, "stuck"), (Watchdog.TryGetStacktrace(out trace), trace));
    });
}
