/*
 * Checks assorted helpers: stepping through lists and enums, shuffling, clamping, version
 * comparison, index queries, random numbers, chained routines, the white board and bitmap
 * trimming. The tests do not build on each other. Those that use the shared random source, the log
 * or the scene run inside Fresh.Run. Several helper classes have methods of the same name, so the
 * strict ones are called through the alias Strict and others through their class name.
 */
using SkiaSharp;
using Strict = QorvModule.Utility.ListExtension;

namespace Tests;

public class RuntimeToolboxTests
{
    /// <summary>
    /// Enum.GetValues sorts by unsigned value and would give 0, 1, -1. Going round in a circle, the
    /// neighbours are the same as in the declared order.
    /// </summary>
    enum Sign
    {
        Minus = -1,
        Zero,
        Plus,
    }

    /// <summary>
    /// The columns are next, previous, next with wrap and previous with wrap; a null is joined as
    /// nothing. From a these are b, none, b and c. An item not in the list gives null in all four,
    /// even where wrapping is allowed.
    /// </summary>
    [Theory]
    [InlineData("a", "b,,b,c")]
    [InlineData("c", ",b,a,b")]
    [InlineData("d", ",,,")]
    public void LenientSteppingStopsOrWrapsAtTheEnds(string from, string expected)
    {
        List<string> list = ["a", "b", "c"];

        string?[] steps =
            [list.Next(from), list.Prev(from), CollectionExt.NextOrFirst(list, from), CollectionExt.PrevOrLast(list, from)];

        Assert.Equal(expected, steps.Join(','));
    }

    [Fact]
    public void StrictSteppingRefusesTheEndsAndStrangers()
    {
        int[] list = [1, 2];

        Assert.Equal((2, 1, 0), (Strict.NextOf(list, 1), Strict.NextOrFirst(list, 2), Strict.PrevOrDefault(list, 1)));
        Assert.Throws<ArgumentException>(() => Strict.NextOf(list, 2));
        Assert.Throws<ArgumentException>(() => Strict.PrevOf(list, 1));
        // OrDefault covers only the end of the list, where it gives 0 for an int; an item that is
        // not in the list still throws.
        Assert.Throws<ArgumentException>(() => Strict.NextOrDefault(list, 3));
    }

    [Fact]
    public void ASeededRunRepeatsItsShuffles() => Fresh.Run(_ =>
    {
        int[] list = [.. Enumerable.Range(0, 20)];

        Assert.Equal(Order(), Order());
        Assert.NotEqual(list, Order());
        // The first Order is the local function and the second the LINQ sort. Equality shows that
        // no element was lost or doubled, and that the shuffle left the source list in place.
        Assert.Equal(list, Order().Order());

        int[] Order()
        {
            // Reseeding before each shuffle is what makes two calls give the same order.
            Chance.Source = new Random(7);
            return [.. CollectionExtension.Shuffle(list)];
        }
    });

    [Fact]
    public void CyclesWrapAndEndOnNothing()
    {
        var asked = 0;

        // The condition is asked before each element: it is false for counts 1, 2 and 3 and true
        // at 4, so three elements come out.
        Assert.Equal([1, 2, 1], new[] { 1, 2 }.RepeatUntil(() => ++asked > 3));
        // An empty source has to end at once, or the endless repeat would search forever for a
        // first element.
        Assert.Empty(Array.Empty<int>().RepeatInfinitely());
        Assert.Equal((Sign.Minus, Sign.Zero), (Sign.Plus.NextOrFirst(), Sign.Minus.NextOrFirst()));
        Assert.Equal(Sign.Minus, Sign.Zero.PrevOrLast());
    }

    /// <summary>
    /// With the bounds reversed to 10 and 0, 5 lies below the lower bound and gives 10, while 12
    /// passes that test and is then cut to 0.
    /// </summary>
    [Theory]
    [InlineData(5, 10, 0, 10)]
    [InlineData(12, 10, 0, 0)]
    [InlineData(7, 0, 10, 7)]
    public void TheLowerBoundIsTestedFirst(int value, int min, int max, int expected) =>
        Assert.Equal((expected, expected), (value.Clamp(min, max), ((float)value).Clamp(min, max)));

    /// <summary>
    /// Parts compare as numbers, so 1.10.0 beats 1.9.9, and a prefix, a suffix, leading zeros and a
    /// fourth part do not count. Where both sides have a code and the codes differ, they decide: 10
    /// against 11 puts 2.0.0 below 1.0.0. Equal codes leave it to the texts, if both have one.
    /// </summary>
    [Theory]
    [InlineData("1.10.0", null, "v1.9.9-beta", null, 1)]
    [InlineData("22.0127.09", null, "22.127.9.4", null, 0)]
    [InlineData("2.0.0", 10, "1.0.0", 11, -1)]
    [InlineData("2.0.0", 10, "1.0.0", 10, 1)]
    [InlineData("2.0.0", 10, null, 11, -1)]
    [InlineData("2.0.0", 10, null, 10, 0)]
    [InlineData("1.0.0", 5, "1.0.0", null, 0)]
    public void VersionsAreOrderedByWhatBothHave(string text, int? code, string? otherText, int? otherCode, int order)
    {
        var one = new QorvVersion(text, code);
        var other = new QorvVersion(otherText, otherCode);

        Assert.Equal((order, -order), (Math.Sign(one.CompareTo(other)), Math.Sign(other.CompareTo(one))));
    }

    [Fact]
    public void VersionsThatSayNothingComparableAreErrors()
    {
        Assert.Throws<FormatException>(() => new QorvVersion("1.2"));
        Assert.Throws<ArgumentNullException>(() => new QorvVersion(null, null));
        // One side has only a text and the other only a code, so they share nothing to compare.
        Assert.Throws<InvalidOperationException>(() => new QorvVersion("2.0.0") < new QorvVersion(11));
    }

    /// <summary>
    /// Open ranges are filled from the limits 1 and 10: -2 gives 1,2 and 8- gives 8,9,10. Empty
    /// pieces are skipped silently, malformed ones are logged. The limits do not filter, so 40
    /// stays.
    /// </summary>
    [Theory]
    [InlineData("1, 3,,5-7", "1,3,5,6,7", 0)]
    [InlineData("-2,8-", "1,2,8,9,10", 0)]
    [InlineData("5-3,x-2,1-2-3,40", "40", 6)]
    public void IndexListsSkipAndReportBadPieces(string query, string indices, int lines) => Fresh.Run(host =>
    {
        Assert.Equal(indices, query.QueryToIndices(1, 10).Join(','));
        Assert.Equal(lines, host.Log.Count);
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ACopiedGeneratorRepeatsTheDrawsWithoutUsingThemUp(bool seeded)
    {
        // .NET uses different generators inside Random with and without a seed, so copying has to
        // work for both.
        var source = seeded ? new Random(4) : new Random();
        source.Next();

        var copy = source.DeepClone();

        // The copy draws first. If it shared state with the source, the source would already be
        // 100 draws further on.
        Assert.Equal(Draws(copy), Draws(source));

        static int[] Draws(Random random) => [.. Enumerable.Range(0, 100).Select(_ => random.Next())];
    }

    [Fact]
    public void NormalNumbersHaveTheirMeanSpreadAndBounds()
    {
        var draws = Enumerable.Range(0, 40_000).Select(_ => GaussianRandom.Next(10, 2)).ToList();

        // The mean of 40,000 draws with deviation 2 has a standard error of 2 / 200 = 0.01, so a
        // tolerance of 0.1 leaves ample room. The variance expected below is 2 squared, 4.
        Assert.Equal(10, draws.Average(), 0.1);
        Assert.Equal(4, draws.Average(draw => (draw - 10) * (draw - 10)), 0.3);
        Assert.InRange(GaussianRandom.NextClamped(0, 1, 0.5, 1), 0.5, 1);
        // The lower bound 1 lies above the upper bound 0, so no draw could fit, and the mean 7 is
        // returned.
        Assert.Equal(7, GaussianRandom.NextClamped(7, 1, 1, 0));
    }

    [Fact]
    public void ChainedRoutinesRunInOrderAndCleanUpWhenStopped() => Fresh.Run(host =>
    {
        var owner = World.Add(new SceneObject()).AddComponent<Recycler>();
        var story = "";

        owner.StartSequence(Link("a"), Link("b").Append(Link("c")), Link("d"));
        // Each link lasts one second, so at 2.5 the links a and b are done and c is halfway
        // through its wait.
        host.Run(2.5);
        // Destroying the owner must dispose the waiting routine, which runs its finally block and
        // adds the last dot. The further three seconds show that d never starts.
        owner.Object.Destroy();
        host.Run(3);

        Assert.Equal("a.b.c.", story);

        IEnumerator Link(string name)
        {
            try
            {
                story += name;
                yield return Wait.Seconds(1);
            }
            finally
            {
                story += ".";
            }
        }
    });

    [Fact]
    public void DestroyingAnOlderComponentLeavesTheNewerOnTheBoard() => Fresh.Run(_ =>
    {
        var older = World.Add(new SceneObject()).AddComponent<Posted>();
        var newer = World.Add(new SceneObject()).AddComponent<Posted>();

        // The newer component has taken the place on the board, so the older one may clear it only
        // if it is still its own.
        older.Object.Destroy();
        Assert.Same(newer, Posted.Instance);
        newer.Object.Destroy();
        Assert.Null(Posted.Instance);
    });

    [Fact]
    public void TrimmingKeepsExactlyTheVisiblePixels()
    {
        using var picture = new SKBitmap(8, 8);
        picture.Erase(SKColors.Transparent);
        // Trimming a fully transparent picture must leave it usable, since pixels are set in it
        // straight afterwards.
        picture.Trim();
        picture.SetPixel(2, 3, SKColors.Red);
        picture.SetPixel(5, 1, SKColors.Blue);

        picture.Trim();

        // The pixels span columns 2 to 5 and rows 1 to 3, hence 4 by 3. Red moves from (2, 3) to
        // (0, 2) and blue from (5, 1) to (3, 0).
        Assert.Equal((4, 3), (picture.Width, picture.Height));
        Assert.Equal((SKColors.Red, SKColors.Blue), (picture.GetPixel(0, 2), picture.GetPixel(3, 0)));
    }

    sealed class Posted : WhiteBoardComponent<Posted>;
}
