/*
 * Collects the settings of a solver run, remembers them on the device and hands them to
 * SolverManager. Build lays out the sheet name, the elements, the speed slider and the buttons. A
 * click on "Solve" saves the elements, starts the run under the current sheet name and raises the
 * job number. Refresh follows the solver's IsActive at every update, so the controls are locked
 * for as long as a run lasts.
 */
namespace QorvModule.CheatPad;

/// <summary>Sets up, starts and stops a run of the solver.</summary>
[Template(Name)]
public sealed class SolverView : PadView
{
    public const string Name = "SolverView";

    const string JobNumberKey = "SolverJobNumber";

    readonly CheatPadInputField customLabel = new("Label", "SolverCustomLabel");
    readonly CheatPadInputField operatorName = new("Operator", "SolverOperatorName");
    readonly CheatPadInputField levels = new("Levels", "SolverLevels");
    readonly CheatPadInputField playCountText = new("Plays a level", "SolverPlayCount") { Text = "1" };
    readonly CheatPadToggle randomMode = new("Draw some of the levels by chance", "SolverRandomMode");
    readonly CheatPadToggle advanceAfterWinning = new("Go on after a win", "SolverAdvanceAfterWinning");
    readonly CheatPadSliderField randomModeCount = new("Levels drawn", 1, 100, isInteger: true, "SolverRandomModeCount");
    readonly CheatPadSliderField allowedMoveMultiplier = new("Moves", 1, 5, isInteger: false, "SolverMoveMultiplier");
    /// <summary>
    /// Has no key and is left out of elements, so it is not stored and can be moved while a run
    /// goes on.
    /// </summary>
    readonly CheatPadSliderField speed = new("Speed", 1, 10, isInteger: true);
    readonly TextButton solveButton = new("Solve", ButtonColor.Green, 3.6f);
    readonly TextButton stopButton = new("Stop", ButtonColor.Pink, 3.6f);
    readonly SheetNameHandler sheetNameHandler;
    readonly CheatPadElement[] elements;

    public SolverView()
    {
        // Made here because a field initializer cannot use other fields of the instance.
        sheetNameHandler = new(customLabel, operatorName);
        // The order here is the order of the rows. What is in this array is also saved at the
        // start of a run and locked during it.
        elements =
        [
            customLabel, operatorName, levels, randomMode, randomModeCount, advanceAfterWinning, playCountText,
            allowedMoveMultiplier,
        ];
    }

    public static int JobNumber
    {
        // The first run on a device is job 1.
        get => Preferences.GetInt(JobNumberKey, 1);
        set => Preferences.SetInt(JobNumberKey, value);
    }

    static SolverManager Solver => SolverManager.Instance;

    public static void OnChangedTimeScale(float timeScale) => Time.Scale = timeScale;

    public void OnClickSolve()
    {
        // Element.Save only sets the preferences, so Preferences.Save comes after the whole array
        // is through.
        Array.ForEach(elements, element => element.Save());
        Preferences.Save();
        // A play count that is no number counts as 1.
        Solver.StartSolver(new(
            sheetNameHandler.GetSheetName(),
            levels.Text,
            randomMode.IsOn,
            (int)randomModeCount.Value,
            advanceAfterWinning.IsOn,
            SolverSetting.Number(playCountText.Text) ?? 1,
            allowedMoveMultiplier.Value));
        // Comes after the sheet name was read: a run started as job 7 keeps 7 in its name, and 8
        // is stored for the next.
        JobNumber++;
        Refresh();
    }

    public void OnClickStop()
    {
        Solver.StopSolver();
        Refresh();
    }

    protected override void Build()
    {
        base.Build();
        solveButton.Clicked = OnClickSolve;
        stopButton.Clicked = OnClickStop;
        Rows.Add([sheetNameHandler.Object, .. elements.Select(element => element.Object), speed.Object]);
        Rows.Add(Side(solveButton, stopButton));
        // Added and not assigned, so that the slider's own handler goes on writing the text.
        speed.slider.Changed += OnChangedTimeScale;
    }

    protected override void OnEnable()
    {
        Refresh();
        // The time scale may have been changed elsewhere, so the slider takes it over at each
        // showing.
        speed.Value = Time.Scale;
        // Fills an empty field with the full range, such as "1-250" when the last index is 250. A
        // range that is already there stays.
        if (levels.Text == "")
        {
            levels.Text = FormattableString.Invariant($"1-{Solver.GetLastLevelIndex()}");
        }
    }

    // A run also ends by itself.
    protected override void Update() => Refresh();

    void Refresh()
    {
        foreach (var element in elements)
        {
            // Sets the state from the solver each time instead of switching it, so repeated calls
            // do no harm.
            element.Interactable = !Solver.IsActive;
        }

        SetInteractable(solveButton, !Solver.IsActive);
        SetInteractable(stopButton, Solver.IsActive);
    }
}
