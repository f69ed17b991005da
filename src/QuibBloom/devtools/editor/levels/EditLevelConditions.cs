namespace QuibBloom;

/// <summary>The mission, as the editor's panel offers it.</summary>
public enum EditClearType { AllBurst, GetBaby, KillWolf, GetCarrot }

/// <summary>The groups of generator levels: by one family of patterns, by two, or all together.</summary>
public enum GENERATOR_PACKAGE_NAME { ALL, HEXA, QUAD, TRI, VER, HEXA_QUAD, HEXA_TRI, HEXA_VER, QUAD_TRI, QUAD_VER, TRI_VER }

/// <summary>What the designer has set in the editor's panel, and its commands, which only raise their hooks.</summary>
public sealed partial class EditLevelConditions : Component
{
    const int UnlockStep = 50;

    public string author = "";

    /// <summary>Within the package, from 1.</summary>
    public int levelNumber = 1;

    public int levelLength;
    public string prevPackageName = "";

    /// <summary>The name of its folder.</summary>
    public string packageName = "episode1";

    public int move = 40;
    public int rewardCoin;
    public BubbleColor[] color = FirstColors(4);
    public int[] starCount = new int[LevelTool.MaxStars];
    public BubbleColor[] fixedBubble = [];
    public bool isHardLevel;
    public BubbleItems[] items = new BubbleItems[BoosterSlots];
    public EditClearType clearType;
    public int wolfTurn = 5;
    public int wolfBubbleCount = 1;
    public string packageTextName = "";
    public string portingPackage = "";

    /// <summary>Such as "Episode3_5,Episode7_1".</summary>
    public string porting = "";

    public readonly Package lastPackage = new();
    public readonly Package newPackage = new();
    public Action<int>? OnLevelLoad;
    public Action<int>? OnDeleteLevel;
    public Action<int, int>? OnChangeLevel;
    public Action<int>? OnNew;
    public Action<int>? OnAdd;
    public Action<int>? OnSaveLevel;
    public Action<int, int>? OnCopyLevel;
    public Action? OnChangeClearType;
    public Action? OnPorting;
    public Action? OnItemCheck;
    public Action? OnStarCheck;
    public Action? OnNewPackage;
    public readonly List<LevelInfo> levelInfos = [];
    public GENERATOR_PACKAGE_NAME selectGeneratorPackageName;
    public Action? OnGenerator;
    public Action? OnRandomGenerator;
    public Action? OnGetRandomGeneratorLevel;

    public string DataType => LevelFileManager.Sources.SetName;

    /// <summary>The episode folders that exist, in order; those without a level too.</summary>
    public IReadOnlyList<string> PackageNames { get; private set; } = [];

    /// <param name="lv">From 1. The other commands take a file's index, from 0.</param>
    public void LoadLevel(int lv) => OnLevelLoad?.Invoke(lv);

    public void ChangeLevel(int index, int index2) => OnChangeLevel?.Invoke(index, index2);
    public void DeleteLevel(int index) => OnDeleteLevel?.Invoke(index);
    public void New(int index) => OnNew?.Invoke(index);
    public void Add(int index) => OnAdd?.Invoke(index);
    public void SaveLevel(int index) => OnSaveLevel?.Invoke(index);
    public void CopyLevel(int index, int index2) => OnCopyLevel?.Invoke(index, index2);
    public void ChangeClearType() => OnChangeClearType?.Invoke();
    public void Porting() => OnPorting?.Invoke();
    public void Generator() => OnGenerator?.Invoke();
    public void RandomGenerator() => OnRandomGenerator?.Invoke();
    public void GetRandomGeneratorLevel() => OnGetRandomGeneratorLevel?.Invoke();
    public void NewPackage() => OnNewPackage?.Invoke();

    /// <summary>The values of a new level, and a proposal for the next episode.</summary>
    public void Init()
    {
        move = 40;
        rewardCoin = 0;
        color = FirstColors(4);
        starCount = new int[LevelTool.MaxStars];
        fixedBubble = FirstColors(2);
        clearType = EditClearType.AllBurst;
        items = new BubbleItems[BoosterSlots];
        wolfTurn = 5;
        wolfBubbleCount = 2;

        var packages = DataContainer<Data.Root>.Data.packages;
        var last = packages[^1];
        lastPackage.Init(packages.Length, last.unLockStarCount, last.unLockCoinCount, last.theme, last.boxState);
        newPackage.Init(
            packages.Length + 1, last.unLockStarCount + UnlockStep, last.unLockCoinCount + UnlockStep, last.theme, last.boxState);
        RefreshWorldLevelInfos();
    }

    public void RefreshWorldLevelInfos()
    {
        var root = LevelFileManager.GetSplitRootFilepath();
        PackageNames = [.. (Directory.Exists(root) ? Directory.GetDirectories(root, "episode*") : [])
            .Select(folder => Path.GetFileName(folder))
            .Where(name => LevelFileManager.GetPackageIndexFromPackageName(name) >= 0)
            .OrderBy(LevelFileManager.GetPackageIndexFromPackageName)];
        levelInfos.Clear();
        levelInfos.AddRange(PackageNames
            .SelectMany(name => Enumerable.Range(1, LevelFileManager.GetLevelLength(name)), (name, number) => (name, number))
            .Select((entry, index) => new LevelInfo(entry.name, entry.number, index + 1)));

        EngineLog.Warning($"{PackageNames.Count}");
        foreach (var listed in PackageNames.Intersect(["episode70", "episode71"]))
        {
            EngineLog.Warning(string.Join('\n', levelInfos.Where(info => info.packName == listed)
                .Select(info => $"{info.packName} : {info.levelNumber}, {info.globalLevelNumber}")));
        }
    }

    static BubbleColor[] FirstColors(int count) => Enum.GetValues<BubbleColor>()[..count];

    /// <summary>A level file's place in its episode and among all levels, both from 1.</summary>
    public readonly record struct LevelInfo(string packName, int levelNumber, int globalLevelNumber);

    /// <summary>An episode's row in the package list.</summary>
    public sealed class Package
    {
        public int packageNum;
        public int unLockStarCount;
        public int unLockCoinCount;
        public string theme = "";
        public string boxState = "";

        public void Init(int packageNum, int unLockStarCount, int unLockCoinCount, string theme, string boxState)
        {
            this.packageNum = packageNum;
            this.unLockStarCount = unLockStarCount;
            this.unLockCoinCount = unLockCoinCount;
            this.theme = theme;
            this.boxState = boxState;
        }
    }
}
