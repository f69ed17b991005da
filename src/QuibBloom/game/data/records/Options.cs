namespace QuibBloom.Data;

/// <summary>The player's switches for music, sounds and notifications.</summary>
public sealed class Options : ContextHolder<Options.Record>
{
    public sealed class Record
    {
        public string currentVersion = "";
        public bool bgm = true;
        public bool sfx = true;
        public bool notice = true;
    }
}
