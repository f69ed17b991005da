/*
 * Plays turn after turn through the same Swap, ToggleReward and Shoot that serve the player; the
 * loop has no end of its own and runs until its routine is stopped.
 */
namespace QuibBloom;

/// <summary>Lets the automatic player play in the scene, in full view.</summary>
internal static class SolverPlay
{
    const float Thinking = 0.1f;

    public static IEnumerator Shoot(PuzzleCtrl ctrl)
    {
        var player = new AutoPlayer(ctrl.Round);
        while (true)
        {
            yield return Wait.Until(() => ctrl.IsIdle);
            yield return Wait.Seconds(Thinking);
            // The shooter may have become busy during the pause, so the wait starts over.
            if (!ctrl.IsIdle)
            {
                continue;
            }

            var move = player.Choose();
            if (move.Ammo == Ammo.Next)
            {
                ctrl.Swap();
            }
            else if (move.Ammo == Ammo.Reward)
            {
                ctrl.ToggleReward();
            }

            ctrl.Shoot(move.Angle);
        }
    }
}
