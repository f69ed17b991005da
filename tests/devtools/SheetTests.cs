/*
 * Exercises the spreadsheet client and the two recorders built on it, SolverResultLogger and
 * PlayRecordManager, against a local sheet service. The first test writes cells and reads them
 * back; the others inject faults or odd replies and check which rows survive and what is logged.
 * Sheet calls run in real time, so results are awaited with AwaitReal or UntilReal.
 */
using QorvModule.GoogleSpreadSheet;
using StandIn;

namespace Tests;

public class SheetTests
{
    const string Exec = "/sheets/exec";

    /// <summary>
    /// Read at each use, so the tests take it after server.Connect has set up the configuration.
    /// </summary>
    static string DocumentId => Configuration.Get(GoogleSheetManager.DocumentSetting, "");

    [Fact]
    public void WhatIsWrittenCanBeReadBackAlsoAsCsv()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            server.Connect("/sheets");
            var client = new GoogleSheetManager(DocumentId);
            // Each odd character tests the escaping: a bare & would end the form field early, and
            // the Korean letter needs more than one byte.
            const string name = "20270310#1&a b@한";
            Assert.False(host.AwaitReal(client.HasSheet(name)));
            host.AwaitReal(client.CreateSheetIfNotExist(name));
            Assert.Equal(1, host.AwaitReal(client.GetFirstEmptyRow(name)));
            host.AwaitReal(client.SetRow(name, 1, 1, ["a", "b,\"c\""]));
            Assert.Matches("^order=setRow&sheetId=.+&sheetName=.+&row=1&col=1&value=", server.CallsTo(Exec)[^1].Text);
            // Row and column count from 1. After these writes the rows are a | b,"c" | z, then 1 |
            // 2 | x, then 3 | 4 | y, and the reads below cut pieces out of that grid.
            host.AwaitReal(client.SetRange(name, 2, 1, [["1", "2"], ["3", "4"]]));
            host.AwaitReal(client.SetColumn(name, 2, 3, ["x", "y"]));
            host.AwaitReal(client.SetValue(name, 1, 3, "z"));
            host.AwaitReal(client.SetColor(name, 1, 1, 3, 1, "#ff0000"));

            // Starts at row 2, column 2 and takes two rows by two columns.
            Assert.Equal([["2", "x"], ["4", "y"]], host.AwaitReal(client.GetRange(name, 2, 2, 2, 2))!);
            Assert.Equal(["3", "4"], host.AwaitReal(client.GetRow(name, 3, 1, 2))!);
            Assert.Equal(["z", "x"], host.AwaitReal(client.GetColumn(name, 1, 3, 2))!);
            Assert.Equal("y", host.AwaitReal(client.GetValue(name, 3, 3))!.value);
            Assert.Equal(3, host.AwaitReal(client.GetDataRange(name))!.Length);
            var link = Get(server.Origin + "/sheets").Split('\t')[1].Trim();
            // In CSV a cell with a comma or a quote is wrapped in quotes and its inner quotes are
            // doubled; the other cells stay bare.
            Assert.Equal("a,\"b,\"\"c\"\"\",z\r\n1,2,x\r\n3,4,y\r\n", Get(link));
            host.AwaitReal(client.DeleteSheetIfExist(name));
            Assert.Empty(host.AwaitReal(client.GetSheetNames())!);

            string Get(string url) => host.AwaitReal(WebRequestHelper.Get(url, TestServer.NoTimeOut)).text!;
        });
    }

    [Fact]
    public void AFailedLookUpIsLoggedAndDropsTheRowsThatWaited()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            server.Connect("/sheets");
            foreach (var fault in (Fault[])[Fault.CutBefore, Fault.Refuse, Fault.Garbage, Fault.Silence])
            {
                // Silence ends only by timeout, so it gets the short one.
                Configuration.Set(GoogleSheetManager.TimeoutSetting, fault == Fault.Silence ? 1 : 60);
                // Always keeps the fault on for each call, so a repeated request can't get
                // through.
                server.Faults.Always = fault;
                var logger = new SolverResultLogger(DocumentId);
                // Not awaited on purpose: the row below has to be handed over while the look-up is
                // still running, then fail along with it.
                logger.Create("Runs", null).Forget();
                Assert.False(host.AwaitReal(logger.SetRow(2, 1, new SolverResult())));
                Assert.Contains("its rows are dropped", host.TakeErrors()[^1]);
            }
        });
    }

    [Fact]
    public void RowsAreWrittenWhateverWordTheWebAppConfirmsWith() => Fresh.Run(host =>
    {
        // Only the look-up carries a value, and "false" makes the logger create the sheet. The
        // other replies say no more than success, which must be enough.
        using var server = new LoopbackServer(call => call.Reply(
            call.Text.Contains("order=hasSheet") ? """{"result":"success","value":"false"}""" : """{"result":"success"}"""));
        Configuration.Set(GoogleSheetManager.UrlSetting, server.Origin);
        var logger = new SolverResultLogger("document");
        Assert.True(host.AwaitReal(logger.Create("Runs", null)));
        Assert.True(host.AwaitReal(logger.SetRow(2, 1, new SolverResult())));
        // Splitting "order=hasSheet&..." at = and & puts the order's name at index 1.
        Assert.Equal(["hasSheet", "createSheet", "setRow"], server.Calls.Select(call => call.Text.Split('=', '&')[1]));
    });

    [Fact]
    public void ARecordingLeavesNoGapForALostRowAndSwitchesOffWithoutASheet()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var recorder = PlayRecordManager.Instance;
            server.Connect("/sheets");
            host.StartAsDeveloper(18);
            host.OpenPad("PlayRecord");
            // Refuses the first call to the sheet, so opening it fails and the recording must
            // switch itself off.
            server.Faults.Next(Exec, Fault.Refuse);
            host.Click("Record");
            host.UntilReal(() => Screen.Shows("Not recording"));
            Assert.False(recorder.IsActive);
            Assert.Contains("could not be opened", Assert.Single(host.TakeErrors()));
            host.Click("OK");

            host.Click("Record");
            host.UntilReal(() => Levels() == "LevelIndex");
            // Cuts one call, which must be the first row's. Level 1 is lost, and levels 2 and 3
            // must follow the header directly.
            server.Faults.Next(Exec, Fault.CutBefore);
            var rows = Enumerable.Range(1, 3).Select(level => new SolverResult { LevelIndex = level });
            host.AwaitReal(Task.WhenAll(rows.Select(recorder.SendLog)));
            Assert.Single(host.TakeErrors());
            Scene.ChangeTo(PlaySceneHandler.SceneName, new PlaySceneHandler.Param(LevelTool.GetFirstUnClearedLevel()));
            host.Until(() => PlaySceneHandler.Current?.puzzleCtrl.IsIdle == true);
            PlaySceneHandler.Current!.LevelClear();
            // A gap would show as a doubled space in the joined text. The 18 comes from the level
            // cleared in play, not from a row sent by hand.
            host.UntilReal(() => Levels() == "LevelIndex 2 3 18");

            host.Click("Stop");
            // Once stopped, the recorder has nothing to send and returns a finished task.
            Assert.True(recorder.SendLog(new SolverResult()).IsCompleted);

            // The first column of the recording's sheet, header included.
            string Levels() =>
                string.Join(' ', server.Get<SheetService>().CellsOf("QuibBloom:2027-03-10").Select(cells => cells[0]));
        });
    }
}
