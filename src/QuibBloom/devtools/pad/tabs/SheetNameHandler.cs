/*
 * Holds the date and job fields and shows the sheet name they form with the label and operator
 * fields, which SolverView owns and passes in. The end of an edit in any of the four rebuilds the
 * name, and SolverView reads it through GetSheetName when a run starts.
 */
using static System.FormattableString;

namespace QorvModule.CheatPad;

/// <summary>Puts the name of a run's sheet together from the date, the job, a label and the operator.</summary>
public sealed class SheetNameHandler(CheatPadInputField customLabel, CheatPadInputField operatorName) : Component
{
    readonly CheatPadLabel sheetName = new();
    readonly TextField date = PadView.Field("Date");
    readonly TextField jobNumber = PadView.Field("Job");

    public string GetSheetName() => sheetName.Label.Text;

    /// <summary>
    /// Job 7 with the label "fast" and the operator "op" gives the date followed by
    /// "#7&amp;fast@op".
    /// </summary>
    public void OnEndEdit() => sheetName.Label.Text = $"{date.Text}#{jobNumber.Text}&{customLabel.Text}@{operatorName.Text}";

    public void OnEndEditJobNumber()
    {
        // Text that is no number leaves the stored job number alone, though the name still shows
        // it as typed.
        if (SolverSetting.Number(jobNumber.Text) is { } number)
        {
            SolverView.JobNumber = number;
        }

        OnEndEdit();
    }

    protected override void Build()
    {
        date.Text = Invariant($"{WallClock.Now:yyyyMMdd}");
        date.Ended = customLabel.inputField.Ended = operatorName.inputField.Ended = _ => OnEndEdit();
        jobNumber.Ended = _ => OnEndEditJobNumber();
        Object.Add(new Stack(Axis.Vertical, 0.1f)
        {
            Children = { sheetName.Object, PadView.Row(date.Name, date), PadView.Row(jobNumber.Name, jobNumber) },
        });
    }

    protected override void OnEnable()
    {
        // Read at each showing, because SolverView raises the number when a run starts.
        jobNumber.Text = Invariant($"{SolverView.JobNumber}");

        // The label and the operator have loaded by then.
        TaskManager.DoNextFrame(OnEndEdit);
    }
}
