/*
 * Makes the debug pad once Profile.OnCompleteSetUserLv fires with the developer flag set, and
 * passes outside calls on to it. Until the pad exists, an initializer waits in tempInitializer and
 * callbacks wait in onCreateCheatPadObject; creation hands both over. Calls that open, close or
 * change the pad go through Pad, so without a pad they log a warning and do nothing.
 */
namespace QuibBloom;

/// <summary>Makes the debug pad when the developer flag is first seen, and speaks for it.</summary>
public sealed class CheatPadManager : Singleton<CheatPadManager>
{
    ICheatPadInitializer? tempInitializer;

    event Action<CheatPadObject>? onCreateCheatPadObject;

    public CheatPadObject? CheatPadObject { get; private set; }

    /// <summary>Read at the pad's first opening only.</summary>
    public ICheatPadInitializer? Initializer
    {
        // The pad's own value counts once it exists, because the pad puts in a default when it
        // first opens without one.
        get => CheatPadObject == null ? tempInitializer : CheatPadObject.Initializer;
        set
        {
            tempInitializer = value;
            CheatPadObject?.Initializer = value;
        }
    }

    CheatPadObject? Pad => HasCheatPad() ? CheatPadObject : null;

    /// <summary>Load phase: before the first scene.</summary>
    public static void CreateCheatPadManager() => Profile.OnCompleteSetUserLv += () =>
    {
        if (Profile.IsEnableCheat)
        {
            Instance.DoCreateCheatPadManager();
        }
    };

    public void DoCreateCheatPadManager()
    {
        // The profile event can fire again, and a second pad would take the place of the one whose
        // tabs and callbacks are in use.
        if (CheatPadObject != null)
        {
            return;
        }

        EngineLog.Info("<color=cyan>CreateCheatPadManager</color>");
        CheatPadObject = Templates.Create(CheatPadObject.Name).Get<CheatPadObject>();
        if (CheatPadObject != null)
        {
            // Set before the callbacks run, so that a callback which opens the pad gets the tabs
            // of this initializer and not the default ones.
            CheatPadObject.Initializer = tempInitializer;
            EngineLog.Guard(onCreateCheatPadObject, CheatPadObject);
        }
    }

    public void RegisterOnCreateCheatPadObject(Action<CheatPadObject> callback)
    {
        // A caller that comes after creation is served at once, since the event is raised only
        // when the pad is made.
        if (CheatPadObject != null)
        {
            callback(CheatPadObject);
        }
        else
        {
            onCreateCheatPadObject += callback;
        }
    }

    public bool HasCheatPad()
    {
        if (CheatPadObject == null)
        {
            EngineLog.Warning("CheatPadObject is null");
        }

        return CheatPadObject != null;
    }

    public bool IsActive() => CheatPadObject?.IsActive() == true;

    public void OpenCheatPad() => Pad?.OnGestureAccepted();

    public void CloseCheatPad() => Pad?.OnClickClose();

    [Obsolete($"Use {nameof(OpenCheatPad)}.")]
    public void OnGestureAccepted() => OpenCheatPad();

    [Obsolete($"Use {nameof(CloseCheatPad)}.")]
    public void OnClickClose() => CloseCheatPad();

    public void AddCheatPadView(ICheatPadViewCreator creator, string? removeKey, bool isOn) =>
        Pad?.AddCheatPadView(creator, removeKey, isOn);

    public void RemoveCheatPadView(string? removeKey) => Pad?.RemoveCheatPadView(removeKey);

    public void ActivateGestureDetector(bool activate)
    {
        foreach (var detector in Pad?.Object.GetAll<BaseGestureDetector>(includeInactive: true) ?? [])
        {
            detector.Enabled = activate;
        }
    }
}
