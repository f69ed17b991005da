/*
 * Turns the face in one of two ways: StartDailySpin lets it idle without end, and CoPlay runs it
 * out to a drawn slot and then calls back. Both write wheel.Rotation, so each calls Stop first.
 * Follow, run by the Ticker, only reads that angle: it bends the tongue and raises Ticked when
 * another slot comes under the pointer. Dress has to come before either, as it sets the pictures
 * and the items.
 */
namespace QuibBloom;

/// <summary>The wheel in its flower: it idles, runs out to a given slot, and clicks its tongue against every peg.</summary>
sealed class Wheel : SceneObject
{
    const float TotalTime = 5;
    const float Friction = 2.6f;
    const float SnapDegrees = 0.2f;
    const float FullTilt = -61.8f;
    const float LampSeconds = 0.4f;

    // The tongue's curve lets go at this angle, and the pegs stand between the slots.
    const float PegPhase = 24;

    readonly Sprite background = new();
    readonly Sprite shine = new();
    readonly Sprite wheel = new() { Name = "Face" };
    readonly Sprite pin = new("spin-pin") { Y = 4.62f, Pivot = new(0.5f, 0.726f), Order = 2 };
    readonly DailyItem[] items = new DailyItem[SpinOdds.MAX_COUNT];
    int slotAtPin;

    public Wheel()
    {
        for (var i = 0; i < items.Length; i++)
        {
            // Item 2 hangs at -112.5 degrees and so stands upright at a rotation of 112.5, the
            // middle of the 90 to 135 that count as slot 2.
            items[i] = wheel.Add(new DailyItem { Rotation = -(i + 0.5f) * SpinOdds.SlotDegrees });
        }

        Children.Add([background, shine, wheel, new Sprite("spin-hub"), pin]);
        Components.Add(new Ticker(Follow));
    }

    /// <summary>A peg has passed the tongue.</summary>
    public Action? Ticked { get; set; }

    public int SlotUnderPointer => SpinOdds.GetRewardIndex(wheel.Rotation);

    public void Dress(SpinLook look, IReadOnlyList<DailySpinInfo> slots)
    {
        background.Image = look.Flower;
        shine.Image = look.Lamps;
        wheel.Image = look.Face;
        wheel.Rotation = 0;
        // Matches the angle 0 just set, so a new dress raises no tick.
        slotAtPin = 0;
        foreach (var (item, slot) in items.Zip(slots))
        {
            item.Reset(slot.itemSpriteName, slot.itemCount, withRainbow: slot.itemId == DailySpinInfo.FireRainbow);
        }
    }

    public void StartDailySpin()
    {
        Stop();
        new Sequence().Wait(0.5f).Append(Turn(1.8f)).Append(Turn(1.5f)).Append(Turn(1.2f))
            .Then(() => Turn(1.2f).Forever())
            .Target(wheel);
    }

    public void Stop() => wheel.KillTweens();

    /// <summary>Slows down until it rests in the slot that begins at that angle.</summary>
    public IEnumerator CoPlay(float elementAngle, Action callback)
    {
        Stop();
        var start = SpinOdds.WithinTurn(wheel.Rotation);
        // From 300 to the slot at 90 it is 150 + 360 + 20 = 530 degrees, which ends at 830, or 110
        // within the turn: 20 into slot 2.
        var total = SpinOdds.RunOutDegrees(start, elementAngle);
        for (var startedAt = Time.Now; !UpdateRotation(start, total, startedAt);)
        {
            yield return null;
        }

        callback();
    }

    Tween Turn(float seconds) => wheel.RotateTo(360, seconds).From(0).Ease(Ease.Linear);

    bool UpdateRotation(float initialAngle, float totalRotation, double initialTime)
    {
        var share = Math.Clamp((float)(Time.Now - initialTime) / TotalTime, 0, 1);
        var left = totalRotation * MathF.Pow(1 - share, Friction);
        // The curve is very flat at its end, so the last 0.2 degrees are skipped, after some 4.7
        // seconds, and the exact sum is set.
        var isDone = left < SnapDegrees;
        wheel.Rotation = initialAngle + totalRotation - (isDone ? 0 : left);
        return isDone;
    }

    void Follow()
    {
        shine.Rotation = (int)(Time.Now / LampSeconds) % 2 * SpinOdds.SlotDegrees / 2;
        UpdatePinAngle();
        if (slotAtPin != SlotUnderPointer)
        {
            slotAtPin = SlotUnderPointer;
            Ticked?.Invoke();
        }
    }

    /// <summary>
    /// The rotation is shifted by 24 so that a peg lets go just at a slot's edge. At 40 the phase
    /// is 19, and the tongue bends to -61.8 * 5 / 7.8 = -39.6; at 45 it is 24, and the way back
    /// begins.
    /// </summary>
    void UpdatePinAngle() => pin.Rotation = ((SpinOdds.WithinTurn(wheel.Rotation) + PegPhase) % SpinOdds.SlotDegrees) switch
    {
        >= 14 and < 21.8f and var pushed => FullTilt * (pushed - 14) / (21.8f - 14),
        >= 21.8f and < 24 => FullTilt,
        >= 24 and < 28.6f and var freed => FullTilt * (28.6f - freed) / (28.6f - 24),
        _ => 0,
    };
}
