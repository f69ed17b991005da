using System.Globalization;

namespace QuibBloom;

/// <summary>
/// The lives counter: a heart with the count, or the endless sign, and the time to the next change. It follows the lives.
/// </summary>
[Template("HeartInfo")]
public sealed class HeartInfo : CounterPill
{
    const float HeartSize = 1.14f;

    public readonly HeartTimer timer = new() { ShowMax = true };

    /// <summary>Where fly-ins land.</summary>
    public readonly SceneObject animTarget = new("Heart") { X = IconX, Y = 0.02f };

    readonly Sprite normalHeart = new("img_heart") { Width = HeartSize };
    readonly Sprite infinityHeart = new("heart_infinity") { Width = HeartSize };
    readonly Label heartCountText = new("", Lettering.Outlined(0.5f, Palette.Wine)) { Y = -0.08f };

    public HeartInfo() : this(new Label("", Lettering.Counter))
    {
    }

    HeartInfo(Label timerText) : base(timerText)
    {
        timerText.Components.Add(timer);
        animTarget.Children.Add([normalHeart, infinityHeart, heartCountText]);
        Children.Add(animTarget);
        Components.Add(new Follower(this));
    }

    public bool RealtimeRefreshEnabled { get; private set; } = true;

    public void Refresh(HeartSystem.ChangeType type = HeartSystem.ChangeType.JustRefresh)
    {
        RefreshUI(HeartTimer.CurrentType);
        timer.Refresh();
    }

    /// <summary>Freezes the count and the icon until <see cref="Refresh"/> is called, so that a fly-in can land first.</summary>
    public void DisableRealtimeRefresh() => RealtimeRefreshEnabled = false;

    public void ReviveRealtimeRefresh() => RealtimeRefreshEnabled = true;

    public void StopTimer() => timer.Stop();

    /// <summary>Keeps showing the lives as they are now, the time too, for a reward that is paid before it has landed.</summary>
    public void Freeze()
    {
        Refresh();
        DisableRealtimeRefresh();
        StopTimer();
    }

    public void Thaw()
    {
        ReviveRealtimeRefresh();
        Refresh();
    }

    void RefreshUI(HeartTimer.TimerType timerType)
    {
        infinityHeart.Active = timerType == HeartTimer.TimerType.Infinite;
        normalHeart.Active = heartCountText.Active = !infinityHeart.Active;
        heartCountText.Text = HeartSystem.CurrentCount.ToString(CultureInfo.InvariantCulture);
    }

    sealed class Follower(HeartInfo info) : Component
    {
        protected override void Awake()
        {
            HeartSystem.OnChange += OnChange;
            HeartTimer.onSwap += OnSwap;
        }

        // A window of infinite lives can end without an event while no timer is on screen.
        protected override void OnEnable() => OnSwap(HeartTimer.CurrentType);

        protected override void OnDestroy()
        {
            HeartSystem.OnChange -= OnChange;
            HeartTimer.onSwap -= OnSwap;
        }

        void OnChange(HeartSystem.ChangeType type)
        {
            if (info.RealtimeRefreshEnabled)
            {
                info.Refresh(type);
            }
        }

        void OnSwap(HeartTimer.TimerType type)
        {
            if (info.RealtimeRefreshEnabled)
            {
                info.RefreshUI(type);
            }
        }
    }
}
