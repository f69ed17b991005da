namespace QorvPlatform.Strevik.Template;

// The parts of the screen find their listener among their parents.

public interface ILeaderboardGroupButtonListener
{
    void OnClickGroupButton(GroupButton btn);

    void OnClickSubGroupButton(SubGroupButton btn);
}

/// <summary>The position is the middle of the tapped row, in the world.</summary>
public interface ILeaderboardItemClickListener
{
    void OnClickLeaderboardItem(StrevikItemData? data, Vector2 pos);

    void OnClickMyLeaderboardItem(StrevikItemData data, Vector2 pos);
}

public interface ILeaderboardStateListener
{
    void OnChangeLeaderboardState(LeaderboardState state);
}
