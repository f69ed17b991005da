/*
 * Reads a range of angles and a count from a JSON resource, and gives Frothel the range and the
 * step derived from them. A later call of UpdateChanges applies the data already loaded and does
 * not read the resource again.
 */
using QorvModule.Frothel;

namespace QuibBloom;

/// <summary>Sets which angles the automatic player tries.</summary>
public sealed class SolverShootAngleController : Component
{
    const string Resource = "Solver/angle";

    SolverAngleDataClass? angleData;

    public void UpdateChanges()
    {
        angleData ??= SimpleJsonConverter.Deserialize<SolverAngleDataClass>(Resources.LoadText(Resource)!)!;
        if (angleData.DirectionCount < 1)
        {
            EngineLog.Error($"{Resource} needs a DirectionCount above 0; the angles stay as they are.");
            return;
        }

        Frothel.Range = new(angleData.StartAngle, angleData.EndAngle);
        // From -1.5 to 1.5 with a DirectionCount of 30, the step is 0.1.
        Frothel.DeltaAngle = (angleData.EndAngle - angleData.StartAngle) / angleData.DirectionCount;
    }

    protected override void Start() => UpdateChanges();
}

/// <summary>In radians from straight up.</summary>
public sealed class SolverAngleDataClass
{
    public float StartAngle;
    public float EndAngle;
    public int DirectionCount;
}
