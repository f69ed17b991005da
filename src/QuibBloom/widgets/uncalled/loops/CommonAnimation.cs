namespace QuibBloom;

/// <summary>An endless dimming and brightening for objects that carry no component for it.</summary>
public static class CommonAnimation
{
    const float Dimmed = 0.3f;

    public static void StartFadeInOutAnimation(SceneObject obj, float gapTime = 1)
    {
        StopFadeInOutAnimation(obj);
        obj.Alpha = 1;
        new Sequence().Append(obj.FadeTo(Dimmed, gapTime)).Append(obj.FadeTo(1, gapTime)).Forever().Id(IdOf(obj));
    }

    public static void StopFadeInOutAnimation(SceneObject obj) => Tweens.Kill(IdOf(obj));

    static string IdOf(SceneObject obj) => $"FadeInOut_{obj.Id}";
}
