namespace QuibBloom;

// Loading and saving, and the commands that rearrange an episode's files.
public sealed partial class EditSceneHandler
{
    /// <summary>Why the episode could not be read. Nothing is saved into it then, since what it holds is unknown.</summary>
    string? packageFault;

    /// <summary>The board and the panel as they were last read or written.</summary>
    string keptText = "";

    bool isAskingToClose;

    internal bool IsSaved => keptText == JsonWriter.Serialize(GetLevel());

    public void LoadPackage(string packageName)
    {
        JsonFileSystem.Installed ??= new ResourceFileSystem();
        var shipped = Root.packages.ElementAtOrDefault(LevelFileManager.GetPackageIndexFromPackageName(packageName));
        editPackage = new Data.Package { name = packageName, theme = shipped?.theme ?? "" };
        conditions.levelLength = LevelFileManager.GetLevelLength(packageName);
        packageFault = null;
        try
        {
            editPackage.levels = [.. LevelFileManager.Sources.Folder(packageName).LoadAll()];
        }
        catch (Exception error) when (IsFileTrouble(error))
        {
            packageFault = error.Message;
            EngineLog.Error(packageFault);
            Say(packageFault, isBad: true);
        }

        foreach (var (index, each) in editPackage.levels.Index())
        {
            each.num = each.levelNumber = index;
        }
    }

    /// <param name="index">A file of the episode, or -1 for what <see cref="level"/> holds.</param>
    public void LoadLevel(int index)
    {
        if (index != -1)
        {
            level = index >= 0 && index < editPackage.levels.Length ? LevelFileManager.Load(conditions.packageName, index) : null;
        }

        if (level == null)
        {
            return;
        }

        EngineLog.Warning($"Level {level.num}");
        level.bubbles = level.bubbles.WithoutWolfBody();
        editCtrl.Init();
        editCtrl.LevelLoad(level);
        conditions.Take(level);
        OnChangeClearType();
        ShowBrush();
        if (index != -1)
        {
            keptText = JsonWriter.Serialize(GetLevel());
        }
    }

    /// <param name="index">The file.</param>
    /// <param name="type">Only "update" is checked; "new" and "insert" write a level that is yet to be drawn.</param>
    public bool Save(int index, string type)
    {
        if (packageFault != null)
        {
            throw new LevelDataException(packageFault);
        }

        var made = GetLevel();
        made.num = index;
        conditions.starCount[0] = BubbleScore.GetOneStarScore(made.bubbles);
        var problems = string.Join("; ", LevelCheck.Problems(made));
        if (type == "update" && !IsValidLevel(made))
        {
            EngineLog.Error("Save Failed! It's not valid");
            Say($"Not saved: {problems}.", isBad: true);
            return false;
        }

        made.bubbles = made.bubbles.WithWolfBody();
        LevelFileManager.Save(conditions.packageName, index, made, type);
        Say(made.bubbles.Length == 0 ? "Added an empty level. The game leaves it out until it is drawn and saved."
            : problems == "" ? $"Saved level {made.num + 1}."
            : $"Saved, but the game leaves it out: {problems}.", isBad: made.bubbles.Length > 0 && problems != "");
        return true;
    }

    public Data.Level GetLevel() => conditions.MakeLevel(editCtrl.GetBubbles().WithoutWolfBody());

    public static bool IsValidLevel(Data.Level level)
    {
        if (SaveCheck.Faults(level).FirstOrDefault() is not { } fault)
        {
            return true;
        }

        NativeInterface.SystemAlert(fault.Title, fault.Message, fault.Button, null, _ => { });
        return false;
    }

    /// <param name="lv">From 1.</param>
    public void OnSplitLevelLoad(int lv)
    {
        if (packageFault != null)
        {
            // Mended meanwhile, or the designer is told once more why there is nothing to see.
            LoadPackage(conditions.packageName);
        }

        if (packageFault == null)
        {
            ShowLevel(lv);
        }
    }

    void ShowLevel(int lv)
    {
        if (lv >= 1 && lv <= conditions.levelLength)
        {
            // In this order, or a file that cannot be read would leave the old board under the new number.
            LoadLevel(lv - 1);
            conditions.levelNumber = lv;
        }
    }

    public void OnNew(int index)
    {
        StartAfresh();
        Save(index, "new");
        ReloadAt(int.MaxValue);
    }

    public void OnAdd(int index)
    {
        StartAfresh();
        Save(index, "insert");
        ReloadAt(index);
    }

    public void OnSaveLevel(int index)
    {
        if (Save(index, conditions.levelLength > 0 ? "update" : "new"))
        {
            KeepBrush(() => ReloadAt(index));
        }
    }

    /// <summary>Only shows the other level; the next save makes the copy.</summary>
    public void OnCopyLevel(int index, int index2)
    {
        LoadLevel(index2);
        Say($"This is level {index2 + 1}. Save to make it level {index + 1} too.");
    }

    public void OnChangeSplitLevel(int index1, int index2)
    {
        if (index1 != index2)
        {
            LevelFileManager.ChangeLevel(conditions.packageName, index1, index2);
            Say($"Swapped levels {index1 + 1} and {index2 + 1}.");
            ReloadAt(index1);
        }
    }

    public void OnDeleteSplitLevel(int index) => Ask("정말로 지우시겠습니까?", "네", "아니요", () =>
    {
        LevelFileManager.DeleteLevel(conditions.packageName, index);
        Say($"Deleted level {index + 1}.");
        StartAfresh();
        ReloadAt(index);
    });

    public void OnNewPackage() => Ask("기입한 정보대로 packages.txt 에 새로운 패키지를 추가하시겠습니까?", "넹", "아니용", () =>
    {
        var folder = PackageList.Append(conditions.newPackage);
        EngineLog.Info("<color=cyan>packages.txt 에 추가 완료</color>");
        conditions.RefreshWorldLevelInfos();
        Say($"Added {folder}. Choose it above to give it levels.");
    });

    /// <summary>Goes to an episode and, if it has one of that number, to a level of it.</summary>
    internal void Open(string packageName, int number)
    {
        StartAfresh();
        conditions.packageName = packageName;
        ReloadAt(number - 1);
    }

    /// <summary>Shows the level at hand as its file has it.</summary>
    internal void Reopen() => KeepBrush(() => Open(conditions.packageName, conditions.levelNumber));

    // Every level comes with a red brush, but whoever is at work on this one has chosen theirs.
    void KeepBrush(Action showAgain)
    {
        var brush = editCtrl.currentBubble;
        try
        {
            showAgain();
        }
        finally
        {
            editCtrl.currentBubble = brush;
        }
    }

    void StartAfresh()
    {
        editCtrl.Init();
        conditions.Init();
        OnChangeClearType();
        keptText = JsonWriter.Serialize(GetLevel());
    }

    // The panel's number follows, or the next save would land on another level than the one shown.
    void ReloadAt(int index)
    {
        LoadPackage(conditions.packageName);
        conditions.RefreshWorldLevelInfos();
        conditions.levelNumber = Math.Max(Math.Min(index, conditions.levelLength - 1), 0) + 1;
        ShowLevel(conditions.levelNumber);
    }

    /// <summary>The window is to close. True keeps it open, with a question, for the sake of an unsaved drawing.</summary>
    bool AskBeforeClosing()
    {
        if (isAskingToClose || IsSaved)
        {
            return false;
        }

        isAskingToClose = true;
        NativeInterface.SystemAlert("Not saved", "Close the editor and lose\nwhat you have drawn?", "Close", "Stay", closes =>
        {
            isAskingToClose = false;
            if (closes)
            {
                Application.Quit();
            }
        });
        return true;
    }
}
