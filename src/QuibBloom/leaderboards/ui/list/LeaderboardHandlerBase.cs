namespace QorvPlatform.Strevik.Template;

/// <summary>The list area of the leaderboard screen.</summary>
public abstract class LeaderboardHandlerBase : Component
{
    public virtual void Activate() => Object.Active = true;

    public virtual void Deactivate()
    {
        Abandon();
        Object.Active = false;
    }

    public virtual void Redraw(Group groupType, SubGroup subGroupType)
    {
    }

    /// <summary>Stops waiting for a list.</summary>
    public abstract void Abandon();
}
