namespace QuibBloom;

/// <summary>The button for music, effects or notices. It shows its setting and flips it; off, it is grey.</summary>
public sealed class SettingSwitch : IconButton
{
    readonly string icon;
    readonly Func<bool> isOn;

    SettingSwitch(string name, string icon, Func<bool> isOn, Action flip) : base($"{icon}_on")
    {
        // Each switch clicks by itself, at the moment at which the click tells the truth about the new setting.
        (Name, Sound) = (name, null);
        (this.icon, this.isOn) = (icon, isOn);
        Clicked = () =>
        {
            flip();
            Refresh();
        };
    }

    public static SettingSwitch Music() => new("Music", "icon_bgm", () => ZNSoundHelper.EnableBGM, OnClickSettingBgm);

    public static SettingSwitch Effects() => new("Effects", "icon_sfx", () => ZNSoundHelper.EnableSFX, OnClickSettingSfx);

    public static SettingSwitch Notice() => new("Notice", "icon_noti", () => Director.isNoticeOn, OnClickSettingNotice);

    /// <summary>Call it before the switch comes into view: the setting may have been changed elsewhere.</summary>
    public void Refresh() => (Icon.Image, Color) = isOn() ? ($"{icon}_on", ButtonColor.Green) : ($"{icon}_off", ButtonColor.Grey);

    static void OnClickSettingBgm()
    {
        ZNSoundHelper.EnableBGM = !ZNSoundHelper.EnableBGM;
        Director.BGMSetting();
        ZNSoundHelper.Play("common_button");
    }

    static void OnClickSettingSfx()
    {
        ZNSoundHelper.EnableSFX = !ZNSoundHelper.EnableSFX;
        ZNSoundHelper.Play("common_button");
    }

    static void OnClickSettingNotice()
    {
        ZNSoundHelper.Play("common_button");
        Director.SwitchNotices();
    }
}
