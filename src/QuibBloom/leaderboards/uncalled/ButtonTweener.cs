namespace QorvPlatform.Strevik.Template;

/// <summary>Squeezes a plain touch area while it is held, without a wobble.</summary>
public sealed class ButtonTweener : Tessar.Ui.ButtonTweener
{
    public ButtonTweener() => tweenDuration = 0;
}
