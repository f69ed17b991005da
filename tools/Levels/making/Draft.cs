using static Puzzle.BubbleType;

namespace Levels;

/// <summary>One attempt at a level for a place: chooses its pictures, colours and kinds, and has them laid out.</summary>
sealed class Draft(LevelPlan plan, int attempt)
{
    const int Deepest = 30;

    /// <summary>For so many levels a new kind is the rule rather than the exception.</summary>
    const int Novelty = 30;

    /// <summary>Steps through the pictures; it shares no factor with their number, so all come before one comes again.</summary>
    const int PictureStride = 23;

    static readonly BubbleType[] Helpers = [Fire, Firecracker, Lightning, Rainbow, Plus];

    readonly Random random = new(plan.Place.Number * 10_007 + attempt * 2 + (plan.Place.IsEvent ? 1 : 0));

    int Number => plan.Place.Number;

    /// <summary>None when the attempt did not work out.</summary>
    public Level? Make()
    {
        var hasWolf = plan.Mission == Mission.KillWolf;
        var rows = plan.Lesson?.Cell is { } hinted
            ? hinted.Y + random.Next(1, 4)
            : Math.Min(Deepest, random.Next(15, 25) + (int)(6 * plan.Progress));
        var picture = ChoosePicture(rows, hasWolf);
        var palette = ChoosePalette(picture);
        var isOnTop = plan.Lesson?.Cell != null || (!plan.Place.IsEvent && Number % 8 == 5);
        var canvas = new Composer(random, palette).Compose(rows, hasWolf, isOnTop ? picture : null, isOnTop ? null : picture);
        var dresser = new Dresser(canvas, random, palette);
        if (plan.Mission is Mission.GetBaby or Mission.GetCarrot)
        {
            dresser.PlaceTargets(plan.Mission == Mission.GetBaby ? Baby : Carrot);
        }
        if (!PlaceLesson(canvas, dresser) || !ChooseKinds().All(dresser.Place))
        {
            return null;
        }
        var boosters = Enum.GetValues<BubbleItems>().Skip(1).OrderBy(_ => random.Next()).Take(3);
        var level = Generator.Assemble(canvas.ToLayout(), boosters);
        level.author = "generator";
        level.isHardLevel = plan.IsHard;
        if (hasWolf)
        {
            (level.clearCondition.wolfTurn, level.clearCondition.wolfBubbleCount) = (random.Next(3, 6), random.Next(2, 5));
        }
        return level.boardCondition.color!.Length == palette.Length ? level : null;
    }

    /// <summary>Two levels in three carry a picture.</summary>
    Picture? ChoosePicture(int rows, bool hasWolf)
    {
        if (!plan.Place.IsEvent && (Number % 3 == 0 || Number == Curriculum.NewColorsAt || (hasWolf && Number % 2 == 0)))
        {
            return null;
        }
        var picture = plan.Place.IsEvent
            ? Picture.Christmas[plan.Place.Index % Picture.Christmas.Length]
            : Picture.All[(Number - Number / 3) * PictureStride % Picture.All.Length];
        if (plan.Lesson?.Cell != null && picture.Height + 8 > rows)
        {
            return null;
        }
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
        return [.. palette.Union(known.OrderBy(_ => random.Next())).Take(Math.Max(count, palette.Count))];
    }

    List<BubbleType> ChooseKinds()
    {
        if (plan.Lesson is { } lesson)
        {
            return lesson.Kind == Normal ? [] : [lesson.Kind];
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
        kinds.AddRange(obstacles.Except(kinds).OrderBy(_ => random.Next()).Take(count - kinds.Count).ToList());
        if (random.Next(2) == 0)
        {
            kinds.Add(random.Pick(taught.Select(past => past.Kind).Intersect(Helpers).ToList()));
        }
        return kinds;
    }

    /// <summary>The bubble that a hint points at must be open to a shot, so that the lesson can be tried at once.</summary>
    bool PlaceLesson(Canvas canvas, Dresser dresser)
    {
        if (plan.Lesson is not { Cell: { } cell } lesson)
        {
            return true;
        }
        Point[] cells = [.. new[] { cell, Canvas.Mirror(cell) }.Distinct()];
        if (!cells.All(canvas.IsFree) || Coordinate.GetNeighborPoints(cell).Where(next => next.Y > cell.Y).All(canvas.Pieces.ContainsKey))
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
