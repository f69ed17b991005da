namespace QuibBloom;

/// <summary>The button for music, effects or notices. It shows its setting and flips it; off, it is grey.</summary>
public sealed class SettingSwitch : IconButton
{
    readonly string icon;
    readonly Func<bool> isOn;

    SettingSwitch(string name, string icon, Func<bool> isOn, Action flip) : base($"{icon}_on")
    {
        // Each switch clicks by itself, at the moment at which the click tells the truth about the new setting.
        Name = name;
        Sound = null;
        this.icon = icon;
        this.isOn = isOn;
        Clicked = flip;

        // The same setting has a switch in several places.
        Components.Add(new Ticker(Refresh));
    }

    public static SettingSwitch Music() => new("Music", "icon_bgm", () => ZNSoundHelper.EnableBGM, OnClickSettingBgm);

    public static SettingSwitch Effects() => new("Effects", "icon_sfx", () => ZNSoundHelper.EnableSFX, OnClickSettingSfx);

    public static SettingSwitch Notice() => new("Notice", "icon_noti", () => Director.isNoticeOn, OnClickSettingNotice);

    public void Refresh()
    {
        if (isOn() != (Color == ButtonColor.Green))
        {
            Icon.Image = isOn() ? $"{icon}_on" : $"{icon}_off";
            Color = isOn() ? ButtonColor.Green : ButtonColor.Grey;
        }
    }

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
