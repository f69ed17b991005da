namespace QuibBloom;

/// <summary>The level editor: it ties the board and the panel to the level texts. <see cref="LevelEditor"/> opens it.</summary>
[Template(SceneName)]
public sealed partial class EditSceneHandler : Component, IGameScene
{
    public const string SceneName = "EditScene";

    const string Warning = "경고";

    public readonly EditCtrl editCtrl = new();
    public readonly EditLevelConditions conditions = new();

    /// <summary>Shows the brush.</summary>
    public readonly BubbleHandler currentBubble = new();

    public readonly Label dataSet = new("", Lettering.Note);

    // The controls that only one mission has.
    public readonly List<SceneObject> babyObjs = [];
    public readonly List<SceneObject> carrotObjs = [];
    public readonly List<SceneObject> wolfObjs = [];

    public Data.Package editPackage = new();

    /// <summary>The level as it was when it was put on the board.</summary>
    public Data.Level? level;

    public float time;

    /// <summary>The line under the panel: how the last command went.</summary>
    internal (string Text, bool IsBad) Status { get; private set; } = ("", false);

    static Data.Root Root => DataContainer<Data.Root>.Data;

    public void OnEnterScene(object param)
    {
        conditions.OnLevelLoad += OnSplitLevelLoad;
        conditions.OnDeleteLevel += OnDeleteSplitLevel;
        conditions.OnChangeLevel += OnChangeSplitLevel;
        conditions.OnNew += OnNew;
        conditions.OnAdd += OnAdd;
        conditions.OnSaveLevel += OnSaveLevel;
        conditions.OnCopyLevel += OnCopyLevel;
        conditions.OnChangeClearType += OnChangeClearType;
        conditions.OnPorting += OnClickPorting;
        conditions.OnItemCheck += OnClickItemCheck;
        conditions.OnStarCheck += OnClickStarCheck;
        conditions.OnRandomGenerator += OnRandomGenerator;
        conditions.OnGetRandomGeneratorLevel += OnGetRandomGeneratorLevel;
        conditions.OnNewPackage += OnNewPackage;
        Application.Closing += AskBeforeClosing;
        ZNSoundHelper.StopBGM(0, useFade: true, 0.5f);
        Attempt(Reopen);
        dataSet.Text = "DataSet : " + conditions.DataType;
    }

    public void OnLeaveScene()
    {
        conditions.OnLevelLoad -= OnSplitLevelLoad;
        conditions.OnDeleteLevel -= OnDeleteSplitLevel;
        conditions.OnChangeLevel -= OnChangeSplitLevel;
        conditions.OnNew -= OnNew;
        conditions.OnAdd -= OnAdd;
        conditions.OnSaveLevel -= OnSaveLevel;
        conditions.OnCopyLevel -= OnCopyLevel;
        conditions.OnChangeClearType -= OnChangeClearType;
        conditions.OnPorting -= OnClickPorting;
        conditions.OnItemCheck -= OnClickItemCheck;
        conditions.OnStarCheck -= OnClickStarCheck;
        conditions.OnRandomGenerator -= OnRandomGenerator;
        conditions.OnGetRandomGeneratorLevel -= OnGetRandomGeneratorLevel;
        conditions.OnNewPackage -= OnNewPackage;
        Application.Closing -= AskBeforeClosing;
        editCtrl.Delete();
    }

    public void OnEscape() => NativeInterface.SystemAlert(Warning, "정말로 나가겠습니까?", "네", "아니요", leaves =>
    {
        EngineLog.Info($"{leaves}");
        if (leaves)
        {
            Scene.ChangeTo(WorldSceneHandler.SceneName, new WorldSceneHandler.Param());
        }
    });

    public void OnChangeClearType()
    {
        babyObjs.ForEach(part => part.Active = conditions.clearType == EditClearType.GetBaby);
        carrotObjs.ForEach(part => part.Active = conditions.clearType == EditClearType.GetCarrot);
        wolfObjs.ForEach(part => part.Active = conditions.clearType == EditClearType.KillWolf);
    }

    public void OnClickClear() => editCtrl.Init();

    /// <summary>Saves the level and plays it; however the play ends, it comes back here.</summary>
    public void OnClickPlay()
    {
        var index = conditions.levelNumber - 1;

        // Without a colour there is nothing to shoot; the save has said so.
        if (Save(index, "update") && conditions.color.Length > 0)
        {
            KeepBrush(() => ReloadAt(index));
            Root.currentPackage = editPackage;
            var edited = editPackage.levels[conditions.levelNumber - 1];
            Scene.ChangeTo(PlaySceneHandler.SceneName, new PlaySceneHandler.Param(edited) { isEdit = true });
        }
    }

    /// <summary>Runs a command of the designer's. Trouble with a file stops it and is shown, not just logged.</summary>
    internal void Attempt(Action command)
    {
        Say("");
        try
        {
            command();
        }
        catch (Exception error) when (IsFileTrouble(error))
        {
            EngineLog.Error(error.Message);
            Say(error.Message, isBad: true);
        }
    }

    internal void Ask(string question, string yes, string no, Action command) =>
        NativeInterface.SystemAlert(Warning, question, yes, no, agrees =>
        {
            if (agrees)
            {
                Attempt(command);
            }
        });

    internal void Say(string text, bool isBad = false) => Status = (text.Replace(LevelFileManager.TextRoot, ""), isBad);

    protected override void Build()
    {
        Object.Components.Add(conditions);
        Object.Add(new EditorDesk(this));
    }

    static bool IsFileTrouble(Exception error) =>
        error is LevelDataException or IOException or UnauthorizedAccessException or System.Text.Json.JsonException;
}
