using static Puzzle.BubbleType;

namespace Levels;

/// <summary>One attempt at a level for a place: chooses its drawings, colours and kinds, and has them laid out.</summary>
/// <param name="stretch">Rows more or fewer than usual.</param>
/// <param name="repeats">The attempts so far that the levels around have already.</param>
sealed class Draft(LevelPlan plan, int attempt, int stretch, int repeats)
{
    /// <summary>Some ideas do not suit a place: after so many attempts the next one is tried.</summary>
    const int Patience = 60;

    /// <summary>A board that has to lean tries its weave for longer.</summary>
    const int LongPatience = 10 * Patience;

    /// <summary>After so many repeats, another episode's weave stands in as a guest.</summary>
    const int MostRepeats = 40;

    /// <summary>A daily quest counts red bubbles, so even an episode without red has some this often.</summary>
    const int RedEvery = 7;

    readonly Random random = Choices.Seeded(plan.Place.Number * 10_007 + attempt * 2 + (plan.Place.IsEvent ? 1 : 0));

    Place Place => plan.Place;

    bool HasIdea => Place.Index % 3 == 2;

    /// <summary>None when the attempt did not work out.</summary>
    public Level? Make()
    {
        var picture = OpeningPicture();
        var cast = Cast.For(plan, random, mayFloat: picture != null || HasIdea);
        var idea = picture == null ? ChooseIdea(cast) : null;
        var top = picture == null && plan.Mission != Mission.KillWolf ? TopPicture() : null;
        var inks = ChooseInks((picture ?? top ?? idea)?.Colors ?? []);
        var canvas = new Canvas();
        var dresser = new Dresser(canvas, random, inks, cast);
        var weave = ChooseWeave()(random);
        var composer = new Composer(canvas, inks, dresser, floats: cast.All.Contains(Cloud));
        if (!composer.Compose(ChooseRows(top), weave, top, picture ?? idea))
        {
            return null;
        }

        if (plan.Mission == Mission.KillWolf)
        {
            Den.Build(canvas, random, inks, cast, dresser);
        }

        var hasRoom = plan.Mission is not (Mission.GetBaby or Mission.GetCarrot)
            || dresser.PlaceTargets(plan.Mission == Mission.GetBaby ? Baby : Carrot);
        return hasRoom && dresser.PlaceCast(isIdea: idea != null) ? Finish(canvas) : null;
    }

    Level Finish(Canvas canvas)
    {
        var level = Generator.Assemble(canvas.ToLayout());
        level.author = "generator";
        level.isHardLevel = plan.IsHard;
        if (plan.Mission == Mission.KillWolf)
        {
            level.clearCondition.wolfTurn = random.Next(3, 6);
            level.clearCondition.wolfBubbleCount = random.Next(2, 5);
        }

        return level;
    }

    /// <summary>Those that can stand in for the episode's own are dealt in turn, or the easiest to play would be everywhere.</summary>
    Func<Random, Weave> ChooseWeave()
    {
        if (plan.Leans)
        {
            return Character.Leaning[(Curriculum.Leaning.IndexOf(Place.Number) + attempt / LongPatience) % Character.Leaning.Length];
        }

        var guests = Array.FindAll(plan.Character.Guests, weave => weave != Motifs.Islands || plan.Knows(Cloud));
        return repeats < MostRepeats ? plan.Character.Weave : guests[(Place.Number + attempt / Patience) % guests.Length];
    }

    int ChooseRows(Drawing? top) => plan.Lesson?.Cell is { } hinted
        ? hinted.Y + random.Next(1, 4)
        : Math.Max(top == null ? 14 : top.Height + 14, random.Next(18, 25) + (int)(5 * plan.Progress) + stretch);

    /// <summary>Each picture of an episode opens one of its levels, evenly spread from the second on.</summary>
    Drawing? OpeningPicture()
    {
        var pictures = plan.Character.Drawings;
        int LevelOf(int picture) => Place.IsEvent ? picture : 1 + picture * (Place.EpisodeLength - 2) / pictures.Length;
        return InKnownColors(pictures.Where((_, index) => LevelOf(index) == Place.Index).FirstOrDefault());
    }

    /// <summary>Now and then one comes back under the ceiling, where the opening glide shows it.</summary>
    Drawing? TopPicture()
    {
        var pictures = plan.Character.Drawings;
        return Place.Index % 6 == 3 && Place.EpisodeLength > 10 && attempt < 3 * Patience
            ? InKnownColors(pictures[(Place.Index / 6 + pictures.Length / 2) % pictures.Length])
            : null;
    }

    Drawing? InKnownColors(Drawing? picture) => plan.Known < Curriculum.NewColorsAt ? picture?.InFirstColors() : picture;

    /// <summary>A lesson's own opening, and an idea for every third level. Dealt in turn, none returns soon.</summary>
    Drawing? ChooseIdea(Cast cast)
    {
        if (Drawing.Lessons.TryGetValue(Place.ToString(), out var lesson))
        {
            return lesson;
        }

        if (!HasIdea)
        {
            return null;
        }

        var ideas = Choices.Seeded(0).Shuffled(Drawing.Ideas);
        bool Suits(Drawing idea) => idea.Kinds.All(plan.Knows) && (cast.Coat != null || !idea.Has(Drawing.Coat))
            && (!plan.Leans || idea.Leans);
        var ownIdeas = Array.FindAll(ideas, idea => idea.Kinds.Contains(plan.Character.Kinds[0]));
        var skipped = attempt / Patience + repeats;
        var turn = Place.Number / 3 + skipped * 17;
        return Place.Index / 3 < ownIdeas.Length && skipped == 0
            ? ownIdeas[Place.Index / 3]
            : ideas.Concat(ideas).Skip(turn % ideas.Length).First(Suits);
    }

    /// <summary>The episode's colours, of which the last give way to those of a drawing: a level has five at most.</summary>
    BubbleColor[] ChooseInks(BubbleColor[] drawn)
    {
        const int Count = 4, MostColors = 5;
        var own = plan.Character.Palette;
        var needed = Place.Number % RedEvery == 0 ? drawn.Union([BubbleColor.Red]).ToArray() : drawn;
        var palette = needed.Union(own).Take(plan.IsGentle ? Math.Max(Count, needed.Length) : MostColors).ToList();

        // Beside red and yellow, orange is hard to tell apart.
        var inks = own.Intersect(palette).Union(palette.OrderBy(color => color == BubbleColor.Orange)).Take(Count).ToArray();
        inks[^1] = needed.Except(drawn).Except(inks).FirstOrDefault(inks[^1]);

        // Repeated, the first colour prevails.
        var order = random.Shuffled(inks[1..]);
        return random.Next(4) == 0 ? [inks[0], .. order] : [inks[0], .. order, inks[0], order[0], order[1]];
    }
}
