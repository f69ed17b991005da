namespace QuibBloom;

/// <summary>A mark in the preferences that is set only by exactly 1. Writing it does not save.</summary>
static class Flag
{
    public static bool IsSet(string key) => Preferences.GetInt(key) == 1;

    public static void Write(string key, bool isSet) => Preferences.SetInt(key, isSet ? 1 : 0);
}
