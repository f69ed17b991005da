namespace QuibBloom;

/// <summary>How a popup comes and goes. A popup without such a component gets a <see cref="PopupAnimation"/>.</summary>
public interface IAnimationHandler
{
    /// <summary>Undoes what <see cref="Hide"/> did, before the popup is entered again.</summary>
    void Reset();

    IEnumerator Show();

    IEnumerator Hide();
}
