/*
 * Shows a face and a speech bubble over a dimmed backdrop that closes the popup when tapped.
 * Callers fill a Param and pass it to Show; OnEnterPopup then copies it into the form built
 * beforehand. Face, bubble, tail and text all hang on one form, so a single scale and a single Y
 * place them together.
 */
namespace QuibBloom;

/// <summary>A character says a few words in a speech bubble. A tap anywhere closes it.</summary>
[Template(Name)]
public sealed class SmallMessagePopupHandler : Popup
{
    public const string Name = "SmallMessagePopup";

    const float BubbleX = 1.5f;
    const float FaceX = -4.05f;
    /// <summary>
    /// Smaller than the 2.1 face image, so the mask trims the picture's edges. Half of it serves as
    /// the corner radius, which makes the window round.
    /// </summary>
    const float FaceWindow = 1.95f;

    static readonly Vector2 BubbleSize = new(7.5f, 3);

    readonly SceneObject form = new("Form");
    readonly Sprite faceIcon = new() { Name = "Face", Y = -0.1f, Width = 2.1f, Height = 2.1f };
    readonly Label message = new("", Lettering.Body with { Size = 0.6f })
    {
        Position = new(BubbleX, 0.06f),
        MaxWidth = BubbleSize.X - 1.1f,
        MaxHeight = BubbleSize.Y - 0.9f,
        Wraps = true,
    };

    public enum FacePosition
    {
        Left,
        Right,
    }

    public override PopupKind Kind => PopupKind.Clear;

    public static void Show(Param words, Action? onClose = null, PopupOpening? via = null) => Open(Name, words, onClose, via);

    /// <summary>
    /// Anything but a Param, null included, trips the assertion and closes the popup at once,
    /// before any field is touched.
    /// </summary>
    public override void OnEnterPopup(object param)
    {
        if (param is not Param said)
        {
            Debugger.Assert(false, $"{Name} needs its parameter.");
            Close();
            return;
        }

        // For the right side the face moves from X -4.05 to 4.05 and the bubble from 1.5 to -1.5.
        // The message gets the same -1 again, so its two flips cancel and it stays readable.
        SetPosition(said.facePosition);
        faceIcon.Image = said.faceIcon;
        // Turns a backslash followed by the letter n, as it may stand in stored text, into a real
        // line break.
        message.Text = said.message.Replace("\\n", "\n");
        form.Y = said.y;
    }

    /// <summary>For the right side the whole form is mirrored, and the text once more.</summary>
    public void SetPosition(FacePosition position) =>
        form.Scale = message.Scale = new(position == FacePosition.Right ? -1 : 1, 1);

    public void OnClickFullScreenBtn() => Close();

    protected override void Build()
    {
        form.Children.Add(
        [
            new Sprite("badge") { X = FaceX, Width = 2.5f },
            new Mask(new(FaceWindow)) { Position = new(FaceX, 0.03f), CornerRadius = FaceWindow / 2, Children = { faceIcon } },
            new Sprite("speech") { X = BubbleX, Size = BubbleSize },
            new Sprite("speech-tail") { Position = new(BubbleX - BubbleSize.X / 2 - 0.08f, -0.1f), Rotation = -90 },
            message,
        ]);
        var anywhere = new Backdrop { Blurs = false, Dim = Palette.Night.WithAlpha(0.45f), Clicked = OnClickFullScreenBtn };
        Object.Children.Add([anywhere, form]);
    }

    public sealed class Param
    {
        public FacePosition facePosition;
        public string faceIcon = "";
        public string message = "";
        public float y = 2;
    }
}
