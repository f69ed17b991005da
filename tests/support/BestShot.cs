namespace Tests;

/// <summary>Where a good player would click. The play-test tool uses this too.</summary>
static class BestShot
{
    /// <summary>
    /// The clicks for the automatic player's best move: on the nest or the gauge if need be, and then at its aim.
    /// </summary>
    public static List<Vector2> Clicks(PuzzleCtrl ctrl)
    {
        var move = new AutoPlayer(ctrl.Round).Choose();
        var aim = ctrl.PointAt(move.Angle);
        return move.Ammo == Ammo.Current || ctrl.Special != null
            ? [aim]
            : [move.Ammo == Ammo.Next ? ctrl.Stage.Shooter.Nest.WorldPosition : ctrl.Stage.Shooter.Gauge.WorldPosition, aim];
    }
}
