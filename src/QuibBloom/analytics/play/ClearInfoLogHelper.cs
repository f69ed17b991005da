namespace QuibBloom;

/// <summary>Not available yet: the log of one play from its start to its end. Nothing is sent.</summary>
public static class ClearInfoLogHelper
{
    public static void OnStartGame(string level, int totalMove, bool isFirstPlay)
    {
    }

    public static void OnEndGame(bool isSuccess, int gainedStarCount, int move, int totalMove)
    {
    }
}
