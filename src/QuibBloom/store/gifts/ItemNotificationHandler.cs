namespace QuibBloom;

/// <summary>Shows the server's messages as alerts, once the player is on the map.</summary>
public sealed class ItemNotificationHandler : Component
{
    protected override void OnEnable() => StartRoutine(CoReceive());

    protected override void OnDisable() => StopAllRoutines();

    static IEnumerator CoReceive()
    {
        while (true)
        {
            ControlCenter.Msg[] waiting = [.. Director.pushMessages];
            Director.pushMessages.Clear();
            Array.ForEach(waiting, msg => ControlCenter.Offer(msg));
            yield return Wait.Seconds(1);
        }
    }
}
