/*
 * Exercises the object pool: taking and returning copies, warm-up, clearing, loading on demand,
 * recording, and the separate PoolHelper for plain objects. A copy leaves the prepared stock
 * through GetItem and comes back through Abandon, which takes effect a frame later, or through
 * AbandonImmediate, which works at once. Pool state is static, so the tests of Pool run inside
 * Fresh.Run, and most call Arrange first to install the setting and the Spark template. Frames
 * pass when a test steps the host or awaits a task through it.
 */
using Rusket;

namespace Tests;

public class PoolTests
{
    [Fact]
    public void AnAbandonedCopyRestsOneFrameAndAnImmediateOneNone() => Fresh.Run(host =>
    {
        Arrange();
        var parent = World.Add(new SceneObject());
        var first = Pool.GetItem("Spark", parent)!;
        Assert.True(first.ActiveInHierarchy && first.Parent == parent && Pool.IsOccupied(first));

        Pool.Abandon(first);
        // The first copy is only queued for return, so a second one has to be made. The changed
        // case of the name still leads to the same pool.
        var second = Pool.GetItem("SPARK")!;
        Assert.NotSame(first, second);
        Pool.AbandonImmediate(second);
        Assert.Same(second, Pool.GetItem("spark"));

        host.Step();
        // By now the first copy is back in the pool and must have left this parent, or it would be
        // destroyed along with it.
        parent.Destroy();
        Assert.Same(first, Pool.GetItem("Spark"));
        Assert.True(first.ActiveInHierarchy);
    });

    [Fact]
    public void ACopyTakenAgainWhileStillQueuedIsNotStolenBack() => Fresh.Run(host =>
    {
        Arrange();
        var parent = World.Add(new SceneObject());
        var copy = Pool.GetItem("Spark")!;
        Pool.Abandon(copy);
        // The copy returns at once although its earlier Abandon is still queued. When it is taken
        // again, that stale request must not pull it out of use.
        Pool.AbandonImmediate(copy);
        Assert.Same(copy, Pool.GetItem("Spark", parent));

        // Two frames carry the test past the point where the queued Abandon would take effect; the
        // clear after them must spare the copy as well.
        host.Step(2);
        ZNPool.Clear();

        Assert.True(copy.ActiveInHierarchy && copy.Parent == parent && Pool.IsOccupied(copy));
    });

    [Theory]
    [InlineData("Nothing", "Nothing_is_not_located")]
    [InlineData("Plain", "Plain_has_not_'ZNRecycler'")]
    public void AnItemThatCannotBePooledGivesNoneAfterTwoAssertions(string name, string reason) => Fresh.Run(host =>
    {
        Arrange();
        Templates.Register("Plain", () => new SceneObject());

        Assert.Null(Pool.GetItem(name));

        // A failed request must not leave an empty pool behind under that name.
        Assert.False(Pool.Contains(name));
        Assert.Collection(host.TakeErrors(), line => Assert.Contains(reason, line), line => Assert.Contains("Can't_find", line));
        // With a factory of its own, a pool accepts objects that carry no recycler, so a name that
        // failed before now works.
        Assert.True(Pool.RegisterPool(name, () => new SceneObject()));
        Assert.True(Pool.IsOccupied(Pool.GetItem(name)!));
    });

    [Fact]
    public void ClearingDestroysIdleCopiesAndForgetsDeadOnes() => Fresh.Run(_ =>
    {
        Arrange();
        // Three are prepared and two taken, which leaves the one idle copy counted further down.
        Pool.WarmUpItem("Spark", 3);
        var used = Pool.GetItem("Spark")!;
        var killed = Pool.GetItem("Spark")!;
        killed.Active = false;
        killed.Destroy();
        Assert.Equal([used], Pool.GetUsingItems());

        // DontClear makes an ordinary clear leave the idle copy alone; force overrides the flag.
        Pool.clearFlag = Pool.ClearFlag.DontClear;
        ZNPool.Clear();
        Assert.Equal(1, Pool.GetPreparedItemCount("Spark"));

        Pool.Clear(force: true);
        // The forced clear destroys the idle copy but goes on tracking the one in use. That one,
        // and the pool itself, go only with a clear made after its return.
        Assert.Equal([used], PoolManager.Instance.GetPool("Spark")!.PooledObjects.Select(copy => copy.Object));
        Pool.AbandonImmediate(used);
        Pool.Clear(force: true);
        Assert.True(used.IsDestroyed);
        Assert.False(Pool.Contains("Spark"));
    });

    [Fact]
    public void AClearCanSpareTheWarmUpStock() => Fresh.Run(_ =>
    {
        Arrange();
        Pool.WarmUpItem("Spark", 10);

        // Ten copies are prepared, but the setting made by Arrange asks for 3 of Spark, so 3 stay
        // and 7 go.
        Pool.Clear(withoutWarmUpInfo: true);

        Assert.Equal(3, Pool.GetPreparedItemCount("Spark"));
    });

    [Fact]
    public void ASlowWarmUpGivesFramesBackAndGetsPastABadEntry() => Fresh.Run(host =>
    {
        Arrange();
        Pool.RegisterPool("Slow", () =>
        {
            // Each copy costs 20 ms of the host's clock, so the warm-up has to spread its work
            // over several frames.
            host.Clock.Advance(TimeSpan.FromMilliseconds(20));
            return new SceneObject();
        });
        var progress = new FrameProgress();

        host.Await(Pool.WarmUpByRecordAsync([new("Slow", 5), new("Nothing", 1), new("Spark", 1)], progress));

        // Each entry reads done/total@frame, with a total of 5 + 1 + 1 = 7. Two slow copies fit
        // into frame 0, two into frame 1 and the fifth into frame 2. The entry that cannot be made
        // still counts as 6/7, so the progress reaches its end.
        Assert.Equal("0/7@0 1/7@0 2/7@0 3/7@1 4/7@1 5/7@2 6/7@3 7/7@5", progress.Seen.Join(' '));
        Assert.Equal((5, 1), (Pool.GetPreparedItemCount("Slow"), Pool.GetPreparedItemCount("Spark")));
        Assert.Equal(2, host.TakeErrors().Count);
    });

    [Fact]
    public void OverlappingRequestsShareOneLoadAndGetACopyEach() => Fresh.Run(host =>
    {
        Arrange();
        var built = 0;
        // The counter numbers the copies in the order they are built, so the results show which
        // request got one.
        Templates.Register("fx/Star", () => new SceneObject { Order = ++built, Components = { new Recycler() } });
        var gone = World.Add(new SceneObject());

        var requests = Task.WhenAll(Pool.GetItemAsync("Star"), Pool.GetItemAsync("Star"), Pool.GetItemAsync("Star", gone));
        // The parent dies while the load is under way, so its request ends with null; the other
        // two get copies 1 and 2. Sorting puts null first and makes the check independent of the
        // order of completion.
        gone.Destroy();

        Assert.Equal(0, built);
        Assert.Equal([null, 1, 2], host.Await(requests).Select(copy => copy?.Order).Order());
    });

    [Fact]
    public void ALoadThatFailedIsTriedAgainAndLooksInTheFolderOnly() => Fresh.Run(host =>
    {
        Arrange();
        Templates.Register("fx/Star", () => throw new IOException());
        Assert.Throws<IOException>(() => host.Await(Pool.GetItemAsync("Star")));

        // A working template replaces the one that threw. The second request succeeds only if the
        // failed load was not remembered.
        Templates.Register("fx/Star", () => new SceneObject { Components = { new Recycler() } });
        Templates.Register("Outsider", () => new SceneObject { Components = { new Recycler() } });

        Assert.NotNull(host.Await(Pool.GetItemAsync<Recycler>("Star")));
        // The asynchronous path looks only under the fx folder of the setting, while the plain
        // GetItem below also finds a template registered outside it.
        Assert.Null(host.Await(Pool.GetItemAsync("Outsider")));
        Assert.Contains("fx/Outsider_is_not_located", host.TakeErrors()[0]);
        Assert.NotNull(Pool.GetItem("Outsider"));
    });

    [Fact]
    public void TheShippedWarmUpListNamesOnlyPoolableTemplates() =>
        Fresh.Run(host => host.Await(Pool.WarmUpByRecordAsync(Pool.GetWarmUpInfosFromSetting())));

    [Theory]
    [InlineData(true, "pool_simple_profile", "Spark,0,2")]
    [InlineData(false, "pool_deep_profile", "12:00:00,Spark,1,1")]
    public void ARecorderWritesItsProfileAndAFittingWarmUpList(bool simple, string prefix, string lastLine)
    {
        using var folder = new TempFolder();
        Fresh.Run(_ =>
        {
            Arrange();
            // Both switches are set before the first item is taken, so that the recording can
            // include it.
            Configuration.Set(Pool.RecordModeToDeviceKey, true);
            Configuration.Set(Pool.RecordSimpleModeKey, simple);
            Pool.GetItem("Spark");
            Pool.GetRecorder()!.WriteProfile();
            Pool.Abandon(Pool.GetItem("Spark")!);
            Pool.GetRecorder()!.WriteProfile();

            // The second copy is taken while the first is still out, so two were needed at once
            // and the summary asks for 2.
            Assert.Equal([new("Spark", 2)], PoolRecordManager.ReadLatestSummary()!);
        }, folder.Path);

        Assert.Equal(lastLine, File.ReadLines(folder.File($"{prefix}_20270310_1.csv")).Last());
    }

    [Fact]
    public void APlainObjectReturnsToItsPoolOnceForEachUse()
    {
        var ticket = PoolHelper.Get<Ticket>();
        ticket.Dispose();
        // The second Dispose must do nothing. If it returned the ticket again, the next two calls
        // to Get would both hand out the same object.
        ticket.Dispose();

        Assert.Same(ticket, PoolHelper.Get<Ticket>());
        Assert.NotSame(ticket, PoolHelper.Get<Ticket>());
        ticket.Dispose();
        Assert.Same(ticket, PoolHelper.Get<Ticket>());
    }

    /// <summary>
    /// Must run before the pool is first used. The template is registered under fx because the
    /// setting names that folder, and its Recycler component makes it poolable; the count of 3 is
    /// what a clear that spares the warm-up stock keeps.
    /// </summary>
    static void Arrange()
    {
        Resources.Replace(
            PoolSetting.AssetName, """{ "templatePath": "fx", "warmUpInfos": [{ "itemName": "Spark", "count": 3 }] }""");
        Templates.Register("fx/Spark", () => new SceneObject { Components = { new Recycler() } });
    }

    /// <summary>
    /// A type private to this class, so no other user of PoolHelper shares its pool.
    /// </summary>
    sealed class Ticket : Poolable;

    sealed class FrameProgress : IProgress<(int done, int total)>
    {
        public List<string> Seen { get; } = [];

        /// <summary>
        /// Runs directly in the caller, unlike Progress&lt;T&gt;, which posts its callbacks, so the
        /// frame number is that of the report itself.
        /// </summary>
        public void Report((int done, int total) value) => Seen.Add($"{value.done}/{value.total}@{Time.FrameCount}");
    }
}
