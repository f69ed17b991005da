namespace Levels;

/// <summary>Games of a level as it is stored, with other seeds than those that its moves were set with.</summary>
sealed record Survey(List<Trial> Games, WinRange Wanted)
{
    const int FirstSeed = 1_000_000;
    const int FewGames = 400;

    /// <summary>For a level that the few games put outside its range, or within a standard error of its edge.</summary>
    const int ManyGames = 2400;

    public double Rate => Games.Count(game => game.IsWon) / (double)Games.Count;

    public bool IsInRange => Wanted.Contains(Rate);

    public static Survey Of(Level level, LevelPlan plan)
    {
        var moves = level.clearCondition.moveCount;
        var survey = new Survey(Trial.Play(level, plan.Place, FirstSeed, FewGames, moves), plan.Wanted(level));
        var error = Math.Sqrt(survey.Rate * (1 - survey.Rate) / FewGames);
        if (!survey.Wanted.Contains(survey.Rate - error) || !survey.Wanted.Contains(Math.Min(1, survey.Rate + error)))
        {
            survey.Games.AddRange(Trial.Play(level, plan.Place, FirstSeed + FewGames, ManyGames - FewGames, moves));
        }

        return survey;
    }
}
