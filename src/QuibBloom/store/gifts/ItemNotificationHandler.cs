using System.Net;

namespace QuibBloom;

/// <summary>Shows the server's messages as alerts, and has the gift of each paid when the player confirms it.</summary>
public sealed class ItemNotificationHandler : Component
{
    protected override void OnEnable() => StartRoutine(CoReceive());

    protected override void OnDisable() => StopAllRoutines();

    static IEnumerator CoReceive()
    {
        while (true)
        {
            ControlCenter.Msg[] waiting = [.. Director.pushMessages];
            Director.pushMessages.Clear();
            Array.ForEach(waiting, Show);
            yield return Wait.Seconds(1);
        }
    }

    static void Show(ControlCenter.Msg msg) =>
        NativeInterface.ShowAlert(Unescape(msg.title), Unescape(msg.desc), "OK", isConfirmed =>
        {
            if (isConfirmed)
            {
                MessageGift.Pay(msg);
            }
        });

    static string Unescape(string? text) => WebUtility.UrlDecode(text ?? "");
}
