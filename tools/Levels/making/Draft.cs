using static Puzzle.BubbleType;

namespace Levels;

/// <summary>One attempt at a level for a place: chooses its pictures, colours and kinds, and has them laid out.</summary>
sealed class Draft(LevelPlan plan, int attempt)
{
    const int Deepest = 30;

    /// <summary>For so many levels a new kind is the rule rather than the exception.</summary>
    const int Novelty = 30;

    /// <summary>The rows in view when the opening glide has ended.</summary>
    const int RowsInView = 9;

    /// <summary>
    /// Some pictures make a place too easy: after so many attempts one is moved down, and after as many more left out.
    /// </summary>
    const int Patience = 300;

    const int AttemptsPerPattern = 60;

    static readonly BubbleType[] Helpers = [Fire, Firecracker, Lightning, Rainbow, Plus];

    readonly Random random = Choices.Seeded(plan.Place.Number * 10_007 + attempt * 2 + (plan.Place.IsEvent ? 1 : 0));

    int Number => plan.Place.Number;

    /// <summary>None when the attempt did not work out.</summary>
    public Level? Make()
    {
        var hasWolf = plan.Mission == Mission.KillWolf;
        var rows = plan.Lesson?.Cell is { } hinted
            ? hinted.Y + random.Next(1, 4)
            : Math.Min(Deepest, random.Next(15, 25) + (int)(6 * plan.Progress));
        var picture = ChoosePicture(hasWolf);
        var palette = ChoosePalette(picture);
        var isOnTop = picture is { Colors.Length: < 4 } && !plan.Place.IsEvent && Number % 7 == 5 && attempt < Patience;
        // Drawn anew at each attempt, the few patterns that take most moves would crowd out the others.
        var pattern = Choices.Seeded(~(Number + attempt / AttemptsPerPattern * 1000)).Pick(Patterns.All);
        var (top, bottom) = isOnTop ? (picture, null) : ((Picture?)null, picture);
        var canvas = new Composer(random, palette, pattern).Compose(rows, hasWolf, top, bottom);
        var dresser = new Dresser(canvas, random, palette);
        if (plan.Mission is Mission.GetBaby or Mission.GetCarrot)
        {
            dresser.PlaceTargets(plan.Mission == Mission.GetBaby ? Baby : Carrot);
        }

        if (!PlaceLesson(canvas, dresser) || !ChooseKinds().All(dresser.Place) || !ShowsLesson(canvas))
        {
            return null;
        }

        var boosters = random.Shuffled(Enum.GetValues<BubbleItems>().Except([BubbleItems.None]))[..3];
        var level = Generator.Assemble(canvas.ToLayout(), boosters);
        level.author = "generator";
        level.isHardLevel = plan.IsHard;
        if (hasWolf)
        {
            (level.clearCondition.wolfTurn, level.clearCondition.wolfBubbleCount) = (random.Next(3, 6), random.Next(2, 5));
        }

        return level.boardCondition.color!.Length == palette.Length ? level : null;
    }

    /// <summary>Two levels in three carry a picture. A lesson has none: there the new kind is the thing to look at.</summary>
    Picture? ChoosePicture(bool hasWolf)
    {
        if (plan.Place.IsEvent)
        {
            return Picture.Christmas[plan.Place.Index % Picture.Christmas.Length];
        }

        if (Number % 3 == 0 || plan.Lesson != null || (hasWolf && Number % 2 == 0) || attempt >= 2 * Patience)
        {
            return null;
        }

        // Dealt like cards from two packs in turn, each shuffled anew, so that no picture comes back soon.
        var pack = Picture.All.Length / 2;
        var (deal, card) = Math.DivRem(Number - Number / 3, pack);
        var picture = Choices.Seeded(deal).Shuffled(Picture.All.Where((_, index) => index % 2 == deal % 2))[card];
        return plan.Known < Curriculum.NewColorsAt ? picture.InFirstColors() : picture;
    }

    BubbleColor[] ChoosePalette(Picture? picture)
    {
        var hasNewColors = plan.Known >= Curriculum.NewColorsAt;
        var count = hasNewColors && !plan.IsGentle && random.Next(3) == 0 ? 5 : 4;
        List<BubbleColor> palette = [.. picture?.Colors ?? []];
        if (hasNewColors && plan.Known < Curriculum.NewColorsAt + Novelty && picture == null)
        {
            palette.AddRange(BubbleColor.Purple, BubbleColor.Orange);
        }

        // A daily quest counts red bubbles.
        if (Number % 3 == 0)
        {
            palette.Add(BubbleColor.Red);
        }

        var known = Enum.GetValues<BubbleColor>().Where(color => hasNewColors || color < BubbleColor.Purple);
        // Red, orange and yellow together run into one another, so one of them is the last choice.
        var spare = random.Pick([BubbleColor.Red, BubbleColor.Orange, BubbleColor.Yellow]);
        var choices = random.Shuffled(known).OrderBy(color => color == spare);
        return [.. palette.Union(choices).Take(Math.Max(count, palette.Count))];
    }

    List<BubbleType> ChooseKinds()
    {
        if (plan.Lesson is { } lesson)
        {
            return lesson.Kind == Normal ? [] : [lesson.Kind, lesson.Kind];
        }

        var taught = Curriculum.Lessons.Where(past => past.Number <= plan.Known && past.Kind != Normal).ToList();
        var obstacles = taught.Select(past => past.Kind).Except(Helpers).ToList();
        if (plan.Known >= Curriculum.PairsAt)
        {
            obstacles.Add(Normal);
        }

        var isNew = plan.Known < taught[^1].Number + Novelty && random.Next(4) > 0;
        List<BubbleType> kinds = isNew ? [taught[^1].Kind] : [];
        var count = random.Next(plan.Progress < 0.2 ? 0 : 1, 3) + (plan.IsHard ? 1 : 0);
        kinds.AddRange(random.Shuffled(obstacles.Except(kinds)).Take(count - kinds.Count));
        if (random.Next(2) == 0)
        {
            kinds.Add(random.Pick(taught.Select(past => past.Kind).Intersect(Helpers).ToList()));
        }

        return kinds;
    }

    bool ShowsLesson(Canvas canvas) => plan.Lesson is not { } lesson
        || canvas.Pieces.Count(entry => entry.Value.Type == lesson.Kind && entry.Key.Y >= canvas.Depth - RowsInView) >= 3;

    /// <summary>The bubble that a hint points at must be open to a shot, so that the lesson can be tried at once.</summary>
    bool PlaceLesson(Canvas canvas, Dresser dresser)
    {
        if (plan.Lesson is not { Cell: { } cell } lesson)
        {
            return true;
        }

        Point[] cells = [.. new[] { cell, Canvas.Mirror(cell) }.Distinct()];
        if (!cells.All(canvas.IsFree)
            || Coordinate.GetNeighborPoints(cell).Where(next => next.Y > cell.Y).All(canvas.Pieces.ContainsKey))
        {
            return false;
        }

        if (lesson.Kind == Normal)
        {
            return canvas.Pieces[cell].Colors.First() >= BubbleColor.Purple && canvas.Area(cell).Count >= Rules.MatchSize;
        }

        Array.ForEach(cells, place => dresser.Turn(place, lesson.Kind));
        return true;
    }
}
