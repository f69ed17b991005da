using System.Net;

namespace Zintra;

/// <summary>A GET whose parameters and reply travel enciphered. What they say is never logged: logs leave the device.</summary>
public static class ZintraRequest
{
    // Callers allow one fetch at a time, so a server that never answers would otherwise end all fetching for the run.
    const double LimitSeconds = 60;

    /// <param name="url">Ends in the name of the parameter that carries the others, and "=".</param>
    /// <returns>The deciphered reply, or an empty text on any failure.</returns>
    public static async Task<string> GetAsync(string url, IReadOnlyDictionary<string, string>? parameter)
    {
        Debugger.Verbose($"ZintraRequest.Get url : {url}");
        try
        {
            return await WaitForRequestGet(url + GetParameter(parameter));
        }
        catch (Exception error)
        {
            Debugger.Error($"WaitForRequestGet. Exception : {error.Message}");
            return "";
        }
    }

    static string GetParameter(IReadOnlyDictionary<string, string>? parameter)
    {
        if (parameter is not { Count: > 0 })
        {
            return "";
        }

        var start = Time.Clock.GetTimestamp();
        var joined = string.Join('&', parameter.Select(entry => $"{entry.Key}={entry.Value}"));
        var escaped = WebUtility.UrlEncode(Encryptor.Encrypt(joined));
        Debugger.Verbose($"ZintraRequest.GetParameter: {Time.Clock.GetElapsedTime(start)}");
        return escaped;
    }

    static async Task<string> WaitForRequestGet(string url)
    {
        var transfer = new HttpTransfer(HttpMethod.Get, url);
        await transfer.SendAsync(LimitSeconds);
        if (!transfer.Error.IsFailure)
        {
            return DecryptResponse(transfer.Text);
        }

        Debugger.Verbose($"WaitForRequestGet: {nameof(WebRequestError)} {transfer.Error.text}\n{transfer.Text}".TrimEnd());
        return "";
    }

    static string DecryptResponse(string responseText)
    {
        try
        {
            var text = Encryptor.Decrypt(responseText);
            Debugger.Verbose($"ZintraRequest.decrypted : {text.Length} characters");
            return text;
        }
        catch (Exception error)
        {
            Debugger.Error($"ZintraRequest.decrypt Fail.. text : {responseText.Length} characters, exception: {error}");
            return "";
        }
    }
}
