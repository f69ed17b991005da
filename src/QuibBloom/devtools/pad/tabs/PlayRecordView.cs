/*
 * Lets a tester name a sheet and start or stop recording plays into it. The buttons pass the work
 * to PlayRecordManager, and Refresh sets the controls from its IsActive, after a click, at each
 * showing and at every update.
 */
namespace QorvModule.CheatPad;

/// <summary>Starts and stops the recording of a tester's plays.</summary>
[Template(Name)]
public sealed class PlayRecordView : PadView
{
    public const string Name = "PlayRecordView";

    readonly TextField sheetName = Field("Sheet");
    readonly TextButton startButton = new("Record", ButtonColor.Green, 3.6f);
    readonly TextButton stopButton = new("Stop", ButtonColor.Pink, 3.6f);

    static PlayRecordManager Recorder => PlayRecordManager.Instance;

    public void OnClickStartRecord()
    {
        Recorder.StartRecord(sheetName.Text);
        Refresh();
    }

    public void OnClickStopRecord()
    {
        Recorder.StopRecord();
        Refresh();
    }

    protected override void Build()
    {
        base.Build();
        // Takes the spaces out of the product name and adds the day, so "Puzzle Game" begins as
        // "PuzzleGame:". It is written while building, so showing the tab again keeps what the
        // tester typed.
        sheetName.Text = FormattableString.Invariant($"{Application.ProductName.Replace(" ", "")}:{WallClock.Now:yyyy-MM-dd}");
        startButton.Clicked = OnClickStartRecord;
        stopButton.Clicked = OnClickStopRecord;
        Rows.Add([Note("Each level that you play adds a row to the sheet."), Row(sheetName.Name, sheetName), new Space(0, 0.2f)]);
        Rows.Add(Side(startButton, stopButton));
    }

    protected override void OnEnable() => Refresh();

    // A recording whose sheet cannot be opened switches itself off.
    protected override void Update() => Refresh();

    void Refresh()
    {
        // The name and the start button are locked during a recording and the stop button outside
        // of one.
        SetInteractable(sheetName, !Recorder.IsActive);
        SetInteractable(startButton, !Recorder.IsActive);
        SetInteractable(stopButton, Recorder.IsActive);
    }
}
