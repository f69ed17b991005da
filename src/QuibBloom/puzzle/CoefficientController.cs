/*
 * Holds waits and movement times as public fields, each beginning with the value written here, and
 * gives its singleton base the name of the asset that belongs to it.
 */
namespace QuibBloom;

/// <summary>Timings, in seconds, of the season challenge's road between its levels.</summary>
public sealed class CoefficientController : SingletonScriptableBase<CoefficientController>
{
    public float seasonClearStartDelay = 1;
    public float seasonQuibMoveTime = 1;
    public float quibMovingTime = 1;
    public float treeLightOffGap = 1;
    public float tutorialStartDelay = 0.5f;
    public float tutorialMessageDelay = 1;
    public float tutorialSisterQuibDelay = 0.5f;
    public float treeLightOnTime = 0.5f;
    public float treeLightOffTime = 0.3f;

    public override string GetPathUnderResourcesFolder() => "CoefficientController.asset";
}
