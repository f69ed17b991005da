namespace QorvPlatform.Mirrowen;

/// <summary>One record to upload: a converter's key, and an episode's index or -1 for the converter's single object.</summary>
public readonly record struct UploadClientDataParam(string dataConverterKey, int index);
