namespace QuibBloom;

/// <summary>A row of bulbs that come on one after another, and then chase each other along it.</summary>
sealed class ChasingBulbs : SceneObject
{
    const float LightingSeconds = 0.7f;
    const float BulbsInAWave = 4;
    const float WavesASecond = 1.1f;

    readonly Sprite[] lights;
    float age;
    float waves;

    public ChasingBulbs(IEnumerable<Vector2> places)
    {
        var bulbs = places.Select(place => Add(new Sprite("stall-bulb") { Position = place }));
        lights = [.. bulbs.Select(bulb => bulb.Add(new Sprite("stall-bulb-lit")))];
        Components.Add(new Ticker(Shine));
    }

    /// <summary>1 is their everyday pace.</summary>
    public float Pace { get; set; }

    public void SwitchOn()
    {
        age = 0;
        Pace = 1;
    }

    void Shine()
    {
        age += Time.Delta;
        waves = (waves + Time.Delta * WavesASecond * Pace) % 1;
        for (var i = 0; i < lights.Length; i++)
        {
            var litFor = age - LightingSeconds * (i + 1) / lights.Length;
            var chase = 0.65f + MathF.Sin((waves - i / BulbsInAWave) * MathF.Tau);

            // A bulb burns steadily for its first second, so that the whole row is seen lit once.
            lights[i].Alpha = litFor < 0 ? 0 : Math.Clamp(Math.Max(chase, 4 - 3 * litFor), 0, 1);
        }
    }
}
