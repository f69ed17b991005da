/*
 * Converts a document to JSON and back through a dictionary of its keys and values.
 */
namespace QorvModule.Recorder;

/// <summary>A document as one JSON object with a member for each key.</summary>
public static class DocumentJsonSerializer
{
    public static string Serialize(IDocument previousDocument) => SimpleJsonConverter.Serialize(
        previousDocument.GetKeys().ToDictionary(key => key, key => previousDocument.Get<object?>(key, null)));

    public static T? Deserialize<T>(string json) where T : class, IDocument, new()
    {
        // When the converter yields null, the caller gets null too, not an empty document.
        if (SimpleJsonConverter.Deserialize<Dictionary<string, object?>>(json) is not { } members)
        {
            return null;
        }

        var document = new T();
        foreach (var (key, value) in members)
        {
            // Values are stored with the types the JSON reader gave them, which may differ from
            // those first saved.
            document.Set(key, value);
        }

        return document;
    }
}
