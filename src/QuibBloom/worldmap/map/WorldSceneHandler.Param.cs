namespace QuibBloom;

public sealed partial class WorldSceneHandler
{
    /// <summary>How the map is entered.</summary>
    public sealed class Param
    {
        const int NextToPlay = -1;

        public int levelIndex = NextToPlay;

        /// <summary>A level has just been cleared for the first time, so the marker walks on.</summary>
        public bool isMove;

        /// <summary>The level that the marker walks to is offered at once.</summary>
        public bool showReadyPopup;

        /// <summary>The level to scroll to.</summary>
        public int LevelIndex => levelIndex == NextToPlay ? LevelTool.GetFirstUnClearedLevel().levelNumber : levelIndex;
    }
}
