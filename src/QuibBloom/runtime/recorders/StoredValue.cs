/*
 * Write chooses the stored form by the value's runtime type and Read by the fallback's, so the two
 * switches must change together: truth values are integers 1 or 0, dates are exact text, and other
 * types are JSON.
 */
namespace QorvModule.Recorder;

/// <summary>How the recorders put a typed value into the preferences. Errors reach the caller.</summary>
static class StoredValue
{
    /// <summary>The fallback's own type picks the form, so a null fallback always reads JSON.</summary>
    public static T Read<T>(string key, T fallback)
    {
        if (!Preferences.HasKey(key))
        {
            return fallback;
        }

        // The patterns test the value and not T, so Read<object> with fallback 5 reads an integer.
        // The casts go through object because C# has no direct cast from int to T. Empty JSON text
        // gives the fallback.
        return fallback switch
        {
            int number => (T)(object)Preferences.GetInt(key, number),
            bool truth => (T)(object)(Preferences.GetInt(key, truth ? 1 : 0) == 1),
            float number => (T)(object)Preferences.GetFloat(key, number),
            string text => (T)(object)Preferences.GetString(key, text),
            DateTime date => (T)(object)Preferences.GetString(key, date.ToExactString()).ToExactDateTime(),
            _ => Preferences.GetString(key) is [_, ..] json ? SimpleJsonConverter.Deserialize<T>(json)! : fallback,
        };
    }

    public static void Write(string key, object? value)
    {
        switch (value)
        {
            case int number:
                Preferences.SetInt(key, number);
                break;
            case bool truth:
                Preferences.SetInt(key, truth ? 1 : 0);
                break;
            case float number:
                Preferences.SetFloat(key, number);
                break;
            case DateTime date:
                Preferences.SetString(key, date.ToExactString());
                break;
            default:
                // Text is stored bare, without JSON quotes; null is not a string and goes to the
                // serializer.
                Preferences.SetString(key, value as string ?? SimpleJsonConverter.Serialize(value));
                break;
        }
    }
}
