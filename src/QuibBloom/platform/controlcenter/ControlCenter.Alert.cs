using System.Net;

namespace Zintra;

public static partial class ControlCenter
{
    /// <summary>Shows the message with one button, which uses it.</summary>
    public static void ShowAlert(Msg msg)
    {
        if (!msg.HasContent)
        {
            Debugger.Assert(false, "ControlCenter.ShowMessage item and desc is null");
            return;
        }

        Debugger.Verbose($"ControlCenter.ShowMessage - {msg.idx}");
        var text = WebUtility.UrlDecode(msg.desc ?? "");
        if (msg.IsGift)
        {
            if (ReadAmount(msg, "ShowMessage") is not { } amount || LabelOf(msg) is not { } label)
            {
                return;
            }

            text += FormattableString.Invariant($"{(text.Length > 0 ? "\n" : "")}{label} x {amount}");
        }

        NativeInterface.ShowAlert(WebUtility.UrlDecode(msg.title ?? ""), text, "OK", isConfirmed =>
        {
            if (isConfirmed)
            {
                UseMessage(msg);
            }
        });
    }

    /// <returns>Null when the catalogue has no such item.</returns>
    static string? LabelOf(Msg msg)
    {
        if (msg.item == GameMoney)
        {
            return "coin";
        }

        return SourceOf(msg) switch
        {
            Source.Inventory => NameOrId(FindInventoryItem(msg)?.name),
            Source.Shop => NameOrId(FindShopItem(msg)?.name),
            _ => "",
        };

        string? NameOrId(string? name) => name == "" ? msg.item : name;
    }
}
