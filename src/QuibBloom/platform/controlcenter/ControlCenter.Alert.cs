using System.Net;

namespace Zintra;

public static partial class ControlCenter
{
    static readonly List<Msg> shown = [];

    /// <summary>Shows the message with one button, which uses it, and names the gift.</summary>
    public static void ShowAlert(Msg msg)
    {
        if (!msg.HasContent)
        {
            Debugger.Assert(false, "ControlCenter.ShowMessage item and desc is null");
            return;
        }

        Debugger.Verbose($"ControlCenter.ShowMessage - {msg.idx}");
        if (!msg.IsGift)
        {
            Offer(msg);
        }
        else if (ReadAmount(msg, "ShowMessage") is { } amount && LabelOf(msg, amount) is { } label)
        {
            Offer(msg, FormattableString.Invariant($"{(string.IsNullOrEmpty(msg.desc) ? "" : "\n")}{label} x {amount}"));
        }
    }

    /// <summary>Shows the message as it is written, with one button, which uses it.</summary>
    /// <param name="addition">More text behind its own.</param>
    public static void Offer(Msg msg, string addition = "")
    {
        shown.Add(msg);
        NativeInterface.ShowAlert(Unescape(msg.title), Unescape(msg.desc) + addition, "OK", isConfirmed =>
        {
            shown.Remove(msg);
            if (isConfirmed)
            {
                UseMessage(msg);
            }
        });
    }

    /// <summary>It waits for the player's answer, so the next fetch must not promise the same again.</summary>
    static bool IsShown(Msg msg) => shown.Exists(open => !open.IsPush && open.idx == msg.idx);

    /// <returns>Null when the catalogue has no such item.</returns>
    static string? LabelOf(Msg msg, int amount) => msg.item == GameMoney
        ? "coin"
        : Find(msg, msg.source, Math.Max(amount, 1))?.Name ?? (SentGift.HasSource(msg.source) ? null : "");

    static string Unescape(string? text) => WebUtility.UrlDecode(text ?? "");
}
