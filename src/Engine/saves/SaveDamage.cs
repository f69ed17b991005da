namespace Engine;

/// <summary>What was wrong with the saved values when the run began.</summary>
public enum SaveDamage
{
    None,

    /// <summary>The file was damaged, and the last good copy has filled in for it.</summary>
    Restored,

    /// <summary>The file was damaged and there was no copy; the rows that could be read are kept.</summary>
    PartlyLost,

    AllLost,

    /// <summary>There is a file, but neither it nor a copy can be opened. It may be sound, so it is left alone.</summary>
    Unreachable,
}
