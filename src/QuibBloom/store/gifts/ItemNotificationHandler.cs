/*
 * Looks once a second for messages in Director.pushMessages and hands them to ControlCenter.Offer;
 * while SentGift.CanShow is false they stay queued.
 */
namespace QuibBloom;

/// <summary>Shows the server's messages as alerts, while the player looks at the map.</summary>
public sealed class ItemNotificationHandler : Component
{
    protected override void OnEnable() => StartRoutine(CoReceive());

    protected override void OnDisable() => StopAllRoutines();

    static IEnumerator CoReceive()
    {
        while (true)
        {
            if (Director.pushMessages.Count > 0 && SentGift.CanShow)
            {
                // Copied and cleared before the first offer, so a message queued during Offer is
                // kept for the next round.
                ControlCenter.Msg[] waiting = [.. Director.pushMessages];
                Director.pushMessages.Clear();
                Array.ForEach(waiting, msg => ControlCenter.Offer(msg));
            }

            yield return Wait.Seconds(1);
        }
    }
}
