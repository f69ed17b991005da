namespace Tests;

/// <summary>Finds buttons that look alive, take a tap and do nothing.</summary>
sealed class TapWatch(Diary diary)
{
    const int Patience = Time.StepsPerSecond;
    const int StepsBetweenLooks = 6;

    string? button;
    int before;
    int steps;

    static int Look()
    {
        var look = new HashCode();
        look.Add(Sight.Front);
        foreach (var thing in World.Root.GetAll<SceneObject>())
        {
            look.Add((thing as Label)?.Text ?? (thing as Sprite)?.Image);
        }

        return look.ToHashCode();
    }

    /// <summary>Called just before the button is let go.</summary>
    public void SeeTap(TouchArea area)
    {
        button = area.Clicked == null || area.Name.Length == 0 ? null : $"{Sight.Front} {area.Name}";
        before = button == null ? 0 : Look();
        steps = 0;
    }

    public void Check()
    {
        if (button == null || ++steps % StepsBetweenLooks != 0)
        {
            return;
        }

        if (Look() != before)
        {
            button = null;
        }
        else if (steps >= Patience)
        {
            diary.Count($"deaf: {button}", $"    DEAF {button}");
            button = null;
        }
    }
}
