namespace QuibBloom;

// Who may be tapped: nobody while a screen moves, and nobody under a raised curtain.
public static partial class Scene
{
    static bool sceneCurtainRaised;

    /// <summary>Raises the curtain of the top popup, else of the scene and its overlays, and takes the screen lock.</summary>
    public static void Lock()
    {
        RaiseCurtain();
        ScreenLock.Lock();
    }

    /// <summary>Also shows the loading indicator with the message.</summary>
    public static void Lock(string message)
    {
        RaiseCurtain();
        ScreenLock.Lock(message);
    }

    /// <summary>Ends every lock. All curtains go, since the popup that was locked may not be the top one any more.</summary>
    public static void Unlock()
    {
        sceneCurtainRaised = false;
        popups.ForEach(popup => popup.IsCurtainRaised = false);
        RefreshCurtains();
        ScreenLock.Unlock();
    }

    static void RaiseCurtain()
    {
        if (Top is { } top)
        {
            top.IsCurtainRaised = true;
        }
        else
        {
            sceneCurtainRaised = true;
        }

        RefreshCurtains();
    }

    // One sheet is enough: it lies over the highest thing that must not be tapped.
    static void RefreshCurtains()
    {
        var lockedPopup = popups.FindLast(static popup => popup.IsCurtainRaised);
        Stage.Curtain.Active = !IsSettled || lockedPopup != null || sceneCurtainRaised;
        Stage.Curtain.Order = !IsSettled ? Layer.Transition : lockedPopup?.CurtainOrder ?? Layer.Panels - 1;
    }
}
