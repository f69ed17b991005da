namespace QuibBloom;

/// <summary>The host of a panel that takes the map's place, with the ways in which the player closes it.</summary>
public abstract class SocialPanelControl<T> : SingletonComponent<T> where T : SocialPanelControl<T>, new()
{
    const float CloseDelaySeconds = 0.3f;

    public static bool IsActivate { get; protected set; }

    public abstract void Show(bool activate, Action? onClose);

    public void OnClickClose() => StartRoutine(CloseSoon());

    public void CloseUI() => Show(false, null);

    protected override void Update()
    {
        if (IsActivate && !ScreenLock.IsLock)
        {
            Director.CheckEscape(OnClickClose);
        }
    }

    IEnumerator CloseSoon()
    {
        // A popup opened in this moment would be left standing over the map.
        using (ScreenLock.Hold())
        {
            yield return Wait.Seconds(CloseDelaySeconds);
        }

        if (IsActivate)
        {
            CloseUI();
        }
    }
}
