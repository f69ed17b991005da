namespace QorvPlatform;

/// <summary>Called once a frame, after everything has moved, to keep an overlay up to date.</summary>
public interface IOnGUIListener
{
    void OnGUI();
}
