/*
 * Holds back a card's close button and main button until a countdown has run out. Run puts the
 * ring where the close button sits and drives Tick with a share from 0 to 1; at the end it hides
 * the ring and gives both buttons and the escape action the same close callback.
 */
namespace QuibBloom;

/// <summary>A ring that counts down in the place of a card's close button, and then brings on its buttons.</summary>
sealed class CloseClock : SceneObject
{
    readonly CircularProgress ring = new() { Zoom = 0.72f };
    readonly Label secondsLeft;
    readonly int seconds;

    public CloseClock(int seconds)
    {
        this.seconds = seconds;
        Order = 2;
        secondsLeft = new($"{seconds}", Lettering.Counter with { Size = 0.7f }) { Y = 0.03f };
        Children.Add([new Sprite("badge") { Width = 1.25f }, ring, secondsLeft]);
    }

    public void Run(SystemDialog dialog, TextButton mainButton, Action close, Action? onDone = null)
    {
        var cross = dialog.Panel.CloseButton;
        dialog.Panel.Add(this).Position = cross.Position;
        Tween.Value(0, 1, seconds, Tick).Ease(Ease.Linear).Unscaled().Target(this).Then(() =>
        {
            Active = false;
            dialog.Escaped = close;
            foreach (var button in (TouchArea[])[cross, mainButton])
            {
                button.Clicked = close;
                button.Active = true;
                button.ScaleTo(1, 0.3f).From(new(0.3f)).Ease(Ease.OutBack).Unscaled();
            }

            onDone?.Invoke();
        });
    }

    void Tick(float share)
    {
        // Read before the ring is updated, since its percentage still holds the previous share.
        // With 2 seconds, a step from 0.4 to 0.5 goes from 0 to 1 passed, and the label changes to
        // 1; other steps leave the text alone.
        var before = (int)(ring.Percent * seconds);
        ring.Percent = share;
        if ((int)(share * seconds) is var passed && passed != before)
        {
            secondsLeft.Text = $"{seconds - passed}";
        }
    }
}
