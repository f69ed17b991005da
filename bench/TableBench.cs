/*
 * Scrolls a table of 20 rows and one of 10,000 through the same motion in a HeadlessHost, and
 * prints how much dearer the long one is. Scroll measures one table for one round and gives a
 * Cost, and Report reduces the rounds to medians and their ratio. Both tables stay in the world
 * throughout, so Scroll switches on just the one it measures.
 */
using System.Diagnostics;

namespace Bench;

/// <summary>What a frame of a scrolling table costs with ten thousand rows, beside one with twenty.</summary>
static class TableBench
{
    const int Rounds = 15;
    const int FramesARound = 600;
    const int FramesAPicture = 60;

    public static void Run()
    {
        using var host = new HeadlessHost();
        TableView[] tables = [Make(20), Make(10_000)];
        // The tables take turns within a round, so that a slow spell of the machine touches both.
        // ToList runs the rounds here and once; left lazy, they would be measured anew by both
        // reports.
        var rounds = Enumerable.Range(0, Rounds).Select(_ => Array.ConvertAll(tables, table => Scroll(host, table))).ToList();
        Report("step", rounds, cost => cost.Step);
        Report("picture", rounds, cost => cost.Picture);
    }

    static void Report(string what, List<Cost[]> rounds, Func<Cost, double> part)
    {
        // Of 15 sorted costs, index 7 is the middle one.
        double Median(int table) => rounds.Select(round => part(round[table])).Order().ElementAt(Rounds / 2);
        var few = Median(0);
        var many = Median(1);
        Console.WriteLine($"table {what}: 20 rows {few:F1} µs, 10,000 rows {many:F1} µs, ratio {many / few:F2}");
    }

    // Both swing equally far around their middle, so that as many rows come and go.
    static Cost Scroll(HeadlessHost host, TableView table)
    {
        var stepping = new Stopwatch();
        var drawing = new Stopwatch();
        table.Active = true;
        for (var frame = 0; frame < FramesARound; frame++)
        {
            stepping.Start();
            table.Offset = table.MaxOffset / 2 + 8 * MathF.Sin(frame / 10f);
            host.Step();
            stepping.Stop();
            if (frame % FramesAPicture == 0)
            {
                drawing.Start();
                host.Picture().Dispose();
                drawing.Stop();
            }
        }

        table.Active = false;
        // Ten of the 600 frames are drawn, so the drawing time is multiplied by 60 / 600 to give
        // the cost of one picture.
        return new(
            stepping.Elapsed.TotalMicroseconds / FramesARound,
            drawing.Elapsed.TotalMicroseconds * FramesAPicture / FramesARound);
    }

    static TableView Make(int rows)
    {
        static Vector2 SizeOf(int index) => new(9, 1 + index % 5 * 0.4f);
        var table = World.Add(new TableView(new(9, 14)) { Spacing = new(0.1f), Active = false });
        table.OnGetTotalCellItemCount += () => rows;
        table.OnGetCellItemSize += SizeOf;
        table.OnGetCellItem += index =>
            new Sprite("list-row") { Size = SizeOf(index), Children = { new Label($"Row {index:0000}", Lettering.Body) } };
        table.OnReleaseCellItem += cell => cell.Destroy();
        table.RefreshAll();
        return table;
    }

    readonly record struct Cost(double Step, double Picture);
}
