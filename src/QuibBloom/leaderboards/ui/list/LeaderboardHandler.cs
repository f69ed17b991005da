using QorvPlatform.Tessar.Ui;

namespace QorvPlatform.Strevik.Template;

/// <summary>
/// Loads a list into one of two tables. One that is at hand, or that only renews what is shown, is built out of sight and
/// swapped in whole; for another that must be fetched the screen is emptied first.
/// </summary>
public sealed class LeaderboardHandler : LeaderboardHandlerBase
{
    public const int MostRows = 100;

    readonly DoubleBufferingObject<LeaderboardTableView> bufferObject = new(new(), new());
    readonly Notice nobody = new("bdg_leaderboard", "Nobody here yet", "The first place is still free.") { Active = false };
    Group groupType;
    SubGroup subGroupType;
    ILeaderboardStateListener? stateListener;

    public LeaderboardTableView FrontBuffer => bufferObject.FrontBuffer;

    public LeaderboardTableView BackBuffer => bufferObject.BackBuffer;

    public LeaderboardState State
    {
        get;
        private set
        {
            if (field != value)
            {
                field = value;
                stateListener ??= Object.GetComponentInParentRecursive<ILeaderboardStateListener>();
                stateListener?.OnChangeLeaderboardState(value);
            }
        }
    }

    /// <summary>A list has been asked for and does not show yet.</summary>
    public bool IsLoading { get; private set; }

    public override void Redraw(Group groupType, SubGroup subGroupType)
    {
        var isSameList = (groupType, subGroupType) == (this.groupType, this.subGroupType) && FrontBuffer.HasItems;
        this.groupType = groupType;
        this.subGroupType = subGroupType;
        StopAllRoutines();
        nobody.Active = false;

        // A list that is not due may still have to wait for a refresh that an earlier tab has started.
        var isDue = LeaderboardDataHelper.IsWillUpdate(groupType);
        var load = Load();
        IsLoading = true;
        if (isSameList)
        {
            StartRoutine(UpdateList(load, BackBuffer, SwapAndStay));
        }
        else if (isDue || !load.IsCompleted)
        {
            State = LeaderboardState.Loading;
            bufferObject.SwapBuffer();
            StartRoutine(UpdateList(load, FrontBuffer, null));
        }
        else
        {
            StartRoutine(UpdateList(load, BackBuffer, bufferObject.SwapBuffer));
        }
    }

    public override void Abandon()
    {
        State = LeaderboardState.None;
        IsLoading = false;
        StopAllRoutines();
    }

    public void ShowFirstItem() => FrontBuffer.ShowFirstItem();

    public void ScrollToItem(int idx) => FrontBuffer.ScrollToItem(idx);

    protected override void Build() => Object.Children.Add([FrontBuffer.Object, BackBuffer.Object, nobody]);

    protected override void OnEnable()
    {
        StrevikHelper.OnUploaded += OnUploaded;
        ExternalFunctionsDelegate.OnMyEntryChanged += Renew;
    }

    protected override void OnDisable()
    {
        StrevikHelper.OnUploaded -= OnUploaded;
        ExternalFunctionsDelegate.OnMyEntryChanged -= Renew;
    }

    // The lists lead to popups in which a team can be joined.
    void Renew()
    {
        if (State == LeaderboardState.Connected && Object.WorldScale != Vector2.Zero)
        {
            Redraw(groupType, subGroupType);
        }
    }

    // The rows are copied the moment they come, since the next answer empties the list that they came in.
    async Task<List<StrevikItemData>?> Load()
    {
        try
        {
            return (await LeaderboardDataHelper.GetLeaderboardData(groupType, subGroupType))?.Take(MostRows).ToList();
        }
        catch (Exception error)
        {
            EngineLog.Exception(error, this);
            return null;
        }
    }

    IEnumerator UpdateList(Task<List<StrevikItemData>?> load, LeaderboardTableView target, Action? afterwards)
    {
        target.PrepareMyItem();
        while (!load.IsCompleted || (target == BackBuffer && FrontBuffer.IsMoving))
        {
            yield return null;
        }

        var itemDatas = load.Result;
        State = itemDatas == null ? LeaderboardState.Disconnected : LeaderboardState.Connected;
        if (itemDatas != null)
        {
            target.SetActiveObject(true);
            target.SetItemDatas(groupType, itemDatas);
        }

        nobody.Active = itemDatas is [];
        target.RefreshAll();
        target.UpdateMyItem();
        afterwards?.Invoke();
        IsLoading = false;
    }

    // Somebody may be reading.
    void SwapAndStay()
    {
        var offset = FrontBuffer.Offset;
        bufferObject.SwapBuffer();
        FrontBuffer.Offset = offset;
    }

    void OnUploaded(PlayersUpdateRequest entry) => StartRoutine(CatchUp(entry));

    // Opening the panel uploads and reads at the same time, so the list may lack the very stars that the player came to see.
    // And where it could not be read, the server can be reached by now.
    IEnumerator CatchUp(PlayersUpdateRequest entry)
    {
        yield return Wait.While(() => IsLoading);
        var isShown = LeaderboardDataHelper.MyLeaderboardItemData is StrevikPersonItemData me
            && (me.Name, me.Score1, me.Score2) == (entry.name, entry.score1, entry.score2);
        if (State == LeaderboardState.Disconnected
            || (State == LeaderboardState.Connected && groupType != Group.Team && !isShown))
        {
            Redraw(groupType, subGroupType);
        }
    }
}
