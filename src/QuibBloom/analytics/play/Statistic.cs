namespace QuibBloom;

/// <summary>Not available yet: play and session statistics. Nothing is counted or sent.</summary>
public sealed class Statistic
{
    public static Statistic Instance { get; } = new();

    public void InitSessionStats()
    {
    }

    public void InitPlayStats(PlaySceneHandler playScene, PuzzleCtrl puzzleCtrl)
    {
    }

    public void DisposePlayStats(PlaySceneHandler playScene, PuzzleCtrl puzzleCtrl)
    {
    }

    public void SendSessionLog()
    {
    }

    public void SendPlayInfoLog()
    {
    }

    public sealed class PlayStats
    {
        /// <summary>How a play ended. Score, stars and moves belong to a clear, the other remainders to a failure.</summary>
        public sealed class ClearInfo
        {
            public bool isClear;
            public int playTime;
            public int score;
            public int starCount;
            public int remainMoveCount;
            public int remainLineCount;
            public int remainNormalBubbleCount;
            public int remainBlockerCount;
            public int remainMissionCount;
        }
    }
}
