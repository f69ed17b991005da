using System.Text.Json.Serialization;

namespace QuibBloom.Data;

/// <summary>A goal that is reported to the platform's achievements once the player has reached it.</summary>
[JsonUnmappedMemberHandling(JsonUnmappedMemberHandling.Disallow)]
public sealed class Achievement : ContextHolder<Achievement.Record>
{
    public sealed class Record
    {
        /// <summary>The platform has confirmed the unlock.</summary>
        public bool isRegist;
    }

    public string title = "";

    /// <summary>ClearPackage, UseItemCount, BubblePopCount, Star3Count or FirstPlay.</summary>
    public string successmethod = "";

    public string successtarget = "";
    public int successcount;
    public string achievementkey = "";

    protected override UploadClientDataParam? CloudRecord => CloudRecords.Game;

    protected internal override string ArrayKey => achievementkey;
}
