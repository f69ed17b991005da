namespace Zintra;

public static partial class ControlCenter
{
    /// <summary>The server's reply.</summary>
    public sealed class Data
    {
        public string? protocolVer;
        public int userLv;
        public Msg[] message = [];
    }

    /// <summary>The server's name for the coins of any game, whatever that game's catalogue calls them.</summary>
    public const string GameMoney = "gamemoney";

    /// <summary>A notice, or with an <see cref="item"/> a gift. The title and the text are URL-escaped.</summary>
    public sealed class Msg
    {
        public string? idx;
        public string? title;
        public string? desc;

        /// <summary>Where the catalogue lists the item: "shop", or "inventory", which is also what nothing means.</summary>
        public string? source;

        public string? item;
        public string? amount;
        public string? needAck;
        public string? url;

        /// <summary>Pushed messages may share an id, so having used one says nothing about the next.</summary>
        internal bool IsPush { get; init; }

        internal bool HasId => !string.IsNullOrWhiteSpace(idx);

        internal bool IsGift => !string.IsNullOrEmpty(item);

        internal bool HasContent => IsGift || !string.IsNullOrEmpty(desc);

        public override string ToString() => $"{idx}_{title} : {desc} ({source}:{item} {amount}EA)";
    }
}
