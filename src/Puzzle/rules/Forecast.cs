namespace Puzzle;

/// <summary>Tries shots on a copy of a round, as far as a player can foresee them: up to the drop.</summary>
public sealed class Forecast(Round round)
{
    readonly Round trial = round.Copy();

    /// <summary>The returned turn is overwritten by the next one.</summary>
    public Turn Of(Landing landing, Piece shot)
    {
        trial.CopyFrom(round);
        return trial.Resolve(landing, shot);
    }
}
