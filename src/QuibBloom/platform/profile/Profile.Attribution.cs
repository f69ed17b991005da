/*
 * Keeps the advertising source as strings that are read from and written to the preferences on
 * each access, with no copy in memory. Because nameof supplies the keys, renaming a property would
 * cut it off from the values already stored on devices.
 */
namespace Zintra;

// Which advertisement brought this player here. The property names are the preference keys.
public static partial class Profile
{
    public static string Campaign
    {
        get => Preferences.GetString(nameof(Campaign));
        set => PreferenceUtil.SetAndSave(nameof(Campaign), value);
    }

    public static string AFSiteID
    {
        get => Preferences.GetString(nameof(AFSiteID));
        set => PreferenceUtil.SetAndSave(nameof(AFSiteID), value);
    }

    public static string MediaSource
    {
        get => Preferences.GetString(nameof(MediaSource));
        set => PreferenceUtil.SetAndSave(nameof(MediaSource), value);
    }

    public static string AFKeywords
    {
        get => Preferences.GetString(nameof(AFKeywords));
        set => PreferenceUtil.SetAndSave(nameof(AFKeywords), value);
    }
}
