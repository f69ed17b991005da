namespace QorvPlatform.Tessar.Ui;

/// <summary>One of the views that take turns on the team panel.</summary>
public abstract class TeamUIBase : Component
{
    public virtual void Deactivate()
    {
        Abandon();
        Object.Active = false;
    }

    public virtual void Activate() => Object.Active = true;

    public virtual void Redraw()
    {
    }

    /// <summary>Shows the same, as the player's membership now has it.</summary>
    public virtual void RedrawRows()
    {
    }

    /// <summary>Lets go of what it shows.</summary>
    public abstract void Abandon();
}
