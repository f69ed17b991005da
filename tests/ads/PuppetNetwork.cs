/*
 * Stands in for a real ad network so that a test decides how loads and shows turn out.
 * LoadFullScreen records the request, takes an advert from Supply and answers after LoadSeconds;
 * showing that advert plays its Script step by step. Events are raised on a separate thread, as
 * the code under test must cope with that, but each is finished before the next step starts, which
 * keeps the tests repeatable. Initialisation and banners are passed on to a LocalAdNetwork.
 */
namespace Tests;

/// <summary>An ad network that does nothing by itself: the test answers its loads and raises its adverts' events.</summary>
sealed class PuppetNetwork : IAdNetwork
{
    readonly LocalAdNetwork local = new();

    public bool IsReachable { get; set; } = true;

    /// <summary>Gives each load its advert; null makes it fail.</summary>
    public Func<AdManager.AdType, IFullScreenAd?> Supply { get; set; } = _ => new Ad();

    public float LoadSeconds { get; set; }

    public List<(AdManager.AdType Type, AdRequest Request)> Loads { get; } = [];

    /// <summary>
    /// The last advert supplied for each type, entered when the load begins and therefore before
    /// the manager has it. It is null after a failed load.
    /// </summary>
    public Dictionary<AdManager.AdType, IFullScreenAd?> Newest { get; } = [];

    // A real network answers on a thread of its own.
    public void Initialize(Action<IReadOnlyDictionary<string, bool>> onReady) => Elsewhere(() => local.Initialize(onReady));

    /// <summary>
    /// Runs the action on a new thread and waits for it. An exception inside would be unhandled on
    /// that thread and end the process instead of reaching the caller.
    /// </summary>
    public static void Elsewhere(Action action)
    {
        var thread = new Thread(() => action());
        thread.Start();
        thread.Join();
    }

    public void SetPauseAppInBackground(bool pauses) { }

    public void SetSound(float volume, bool isMuted) { }

    public int MeasureBanner(BannerSize size) => size.Height;

    public IBannerView CreateBanner(string unitId, BannerSize size, bool isAtBottom) =>
        local.CreateBanner(unitId, size, isAtBottom);

    public void LoadFullScreen(AdManager.AdType type, string unitId, AdRequest request, Action<IFullScreenAd?, string?> onLoaded)
    {
        Loads.Add((type, request));
        var ad = Newest[type] = Supply(type);
        // The delay runs on the game's own scheduler, so it passes only while the host runs.
        // LoadSeconds is read here, and later changes do not affect a load under way.
        TaskManager.DoSecondsAfter(() => onLoaded(ad, ad == null ? "no fill" : null), LoadSeconds);
    }

    public sealed class Ad : IFullScreenAd
    {
        Action? reward;

        public event Action? Opened;
        public event Action? Closed;
        public event Action? ImpressionRecorded;
        public event Action<string>? Failed;
        public event Action<AdValue>? Paid;

        public AdResponse Response => new("puppet", "");

        public bool CanShow { get; set; } = true;

        public bool IsOnScreen { get; private set; }

        /// <summary>What it does when shown, in the words of <see cref="Do"/>.</summary>
        public string Script { get; set; } = "";

        public void Show(Action onRewarded)
        {
            reward = onRewarded;
            Do(Script);
        }

        public void Destroy() => IsOnScreen = false;

        public void Pay(AdValue value) => Elsewhere(() => Paid?.Invoke(value));

        public void Do(string steps)
        {
            foreach (var step in steps.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                // Set before the event is raised, so that handlers see the new state. Steps other
                // than "open" and "earn" clear it; "stay" then sets it again.
                IsOnScreen = step is "open" or "earn";
                // The switch is evaluated on the calling thread, so an unknown step throws out of
                // Show itself. For "earn" the two delegates are joined: the reward comes first,
                // then the impression.
                Elsewhere(step switch
                {
                    "open" => () => Opened?.Invoke(),
                    "earn" => reward + (() => ImpressionRecorded?.Invoke()),
                    "close" => () => Closed?.Invoke(),
                    "fail" => () => Failed?.Invoke("broken"),
                    "stay" => () => IsOnScreen = true,
                    "vanish" => () => IsOnScreen = false,
                    _ => throw new InvalidOperationException($"The network cannot {step}."),
                });
            }
        }
    }
}
