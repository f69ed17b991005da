namespace QorvModule.Network;

public delegate void HeadCallback(WebRequestError error, Dictionary<string, string>? resp);

public delegate void GetCallback(WebRequestError error, string? resp);

public delegate void PostStringCallback(WebRequestError error, string? resp);

public delegate void PostBinaryCallback(WebRequestError error, byte[]? resp);

public delegate void ContentBundleCallback(WebRequestError error, ContentBundle? bundle);

public delegate void ProgressCallback(float progress);

/// <summary>Hears how far a download has come, from 0 to 1.</summary>
public interface IProgressReceiver
{
    void ProgressDownload(float progress);
}

/// <summary>One object in place of the two callbacks of a text request.</summary>
public interface IWebRequestReceiver : IProgressReceiver
{
    void ReceiveWebResponse(WebRequestError error, string? res);
}

/// <summary>One object in place of the two callbacks of a bundle's download.</summary>
public interface IContentBundleDownloadReceiver : IProgressReceiver
{
    void ReceiveDownload(WebRequestError error, ContentBundle? bundle);
}
