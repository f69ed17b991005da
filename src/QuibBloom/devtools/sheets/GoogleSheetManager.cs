/*
 * Turns calls on a spreadsheet into form posts to its web app and reads the JSON that comes back.
 * The public methods name an order and pass their fields through At or On to Order, which adds the
 * spreadsheet's id and calls Post. Post sends the form and parses the reply into a GoogleData, or
 * logs why there is none and returns null. Methods that return cells go on through Read, which
 * parses the JSON text inside the reply's value.
 */
using System.Globalization;
using System.Text;
using System.Text.Json;
using QorvModule.SimpleJsonGeneral;

namespace QorvModule.GoogleSpreadSheet;

/// <summary>Reads and writes one spreadsheet through its web app. Rows and columns count from 1.</summary>
public sealed class GoogleSheetManager(string sheetId)
{
    // Whoever knows the address and the id can change the sheets, so the game ships with neither.
    public const string UrlSetting = "SheetsUrl";
    public const string DocumentSetting = "SheetsDocumentId";
    public const string TimeoutSetting = "SheetsTimeoutSeconds";

    const int DefaultTimeoutSeconds = 30;

    /// <summary>
    /// Turns on logging of the reply's text for requests that did not fail.
    /// </summary>
    public static bool logResponse;

    public static string? webappURL => Servers.Url(UrlSetting, "");

    /// <summary>
    /// Needs both an address and an id. It is static, so the id is the one passed in, and a caller
    /// can ask before it makes a manager.
    /// </summary>
    public static bool CanReach(string sheetId) => webappURL != null && sheetId != "";

    /// <summary>
    /// GetRange("Log", 2, 1, 3, 5) posts the order getRange with sheetName Log, row 2, col 1, width
    /// 3 and height 5. The result is null when the reply carries no value.
    /// </summary>
    public Task<string[][]?> GetRange(string sheetName, int row, int col, int width, int height) =>
        Read<string[][]>(At("getRange", sheetName, row, col, ("width", width), ("height", height)));

    public Task<string[]?> GetRow(string sheetName, int row, int col, int width) =>
        Read<string[]>(At("getRow", sheetName, row, col, ("width", width)));

    public Task<string[]?> GetColumn(string sheetName, int row, int col, int height) =>
        Read<string[]>(At("getCol", sheetName, row, col, ("height", height)));

    /// <summary>
    /// The cells travel as JSON text in the field "value", the same field that SetValue and
    /// SetColor fill with plain text.
    /// </summary>
    public Task<GoogleData?> SetRange(string sheetName, int row, int col, string[][] values) =>
        At("setRange", sheetName, row, col, Json(values));

    public Task<GoogleData?> SetRow(string sheetName, int row, int col, string[] values) =>
        At("setRow", sheetName, row, col, Json(values));

    public Task<GoogleData?> SetColumn(string sheetName, int row, int col, string[] values) =>
        At("setCol", sheetName, row, col, Json(values));

    public Task<GoogleData?> SetColor(string sheetName, int row, int col, int width, int height, string color) =>
        At("setColor", sheetName, row, col, ("width", width), ("height", height), ("value", color));

    public Task<GoogleData?> SetValue(string sheetName, int row, int col, string value) =>
        At("setValue", sheetName, row, col, ("value", value));

    /// <summary>
    /// Returns the whole record, so the caller has to look into its value and be ready for null.
    /// </summary>
    public Task<GoogleData?> GetValue(string sheetName, int row, int col) => At("getValue", sheetName, row, col);

    public Task<GoogleData?> CreateSheet(string sheetName) => On("createSheet", sheetName);

    public Task<GoogleData?> CreateSheetIfNotExist(string sheetName) => On("createSheetIfNotExist", sheetName);

    public Task<GoogleData?> DeleteSheetIfExist(string sheetName) => On("deleteSheetIfExist", sheetName);

    /// <exception cref="FormatException">No answer came.</exception>
    public async Task<bool> HasSheet(string sheetName) => bool.Parse((await On("hasSheet", sheetName))?.value ?? "");

    /// <inheritdoc cref="HasSheet"/>
    public async Task<int> GetLastRow(string sheetName) =>
        int.Parse((await On("getLastRow", sheetName))?.value ?? "", CultureInfo.InvariantCulture);

    /// <inheritdoc cref="HasSheet"/>
    public async Task<int> GetFirstEmptyRow(string sheetName) => await GetLastRow(sheetName) + 1;

    /// <summary>
    /// Asks for the sheet's data without giving a position, and leaves a line in the log when
    /// nothing comes back.
    /// </summary>
    public Task<string[][]?> GetDataRange(string sheetName) => Read<string[][]>(On("getDataRange", sheetName), logsNone: true);

    /// <summary>
    /// Concerns the spreadsheet as a whole, so it goes straight to Order without a sheet name.
    /// </summary>
    public Task<string[]?> GetSheetNames() => Read<string[]>(Order("getSheetNames"), logsNone: true);

    /// <summary>Every failure is logged, and so are the words of a reply that has a message. Null when no record came.</summary>
    public static async Task<GoogleData?> Post(IReadOnlyDictionary<string, string> form)
    {
        // Without an address nothing is sent, and the caller gets null as it does for a failed
        // request.
        if (webappURL is not { } url)
        {
            EngineLog.Error($"No sheet can be reached: {UrlSetting} is not set.");
            return null;
        }

        EngineLog.Info("sending request...");
        // The form is percent-encoded text sent as UTF-8 bytes, so names and cells may hold signs
        // such as & or =.
        var transfer = WebRequestHelper.CreatePostRequest(
            url,
            Encoding.UTF8.GetBytes(Request.FormEncode(form)),
            WebRequestHelper.ContentType("application/x-www-form-urlencoded"));
        await transfer.SendAsync(Configuration.Get(TimeoutSetting, DefaultTimeoutSeconds));
        EngineLog.Info($"done: {transfer.IsDone}");
        // A failure is logged but does not end the method, because a reply may still have come
        // with it.
        if (transfer.Error.IsFailure)
        {
            EngineLog.Error(transfer.Error.text!);
        }
        else if (logResponse)
        {
            EngineLog.Info("respond: " + transfer.Text);
        }

        // A network error leaves no reply to parse. After other failures the body is still tried,
        // since it may hold a record with a message.
        var reply = transfer.Error.isNetworkError ? null : Parse(transfer.Text);
        // A message is logged as a warning whatever the result says, and the record is returned
        // all the same.
        if (!string.IsNullOrEmpty(reply?.msg))
        {
            EngineLog.Warning($"The sheet says to {form.GetValueOrDefault("order")}: {reply.result} {reply.msg}");
        }

        return reply;
    }

    static GoogleData? Parse(string body)
    {
        // A body that is not JSON, such as an HTML error page, ends up in the log and gives null,
        // so it looks to the caller like a missing reply.
        try
        {
            return JsonSerializer.Deserialize<GoogleData>(body, GeneralSimpleJsonSerializer.Options);
        }
        catch (JsonException error)
        {
            EngineLog.Error($"json deserialize error: {error.Message}, respond text={body}");
            return null;
        }
    }

    /// <summary>
    /// Makes the pair that Order expects, so arrays can be passed along like the other fields.
    /// </summary>
    static (string, object) Json(object values) => ("value", JsonSerializer.Serialize(values));

    /// <summary>
    /// The reply is JSON whose value is again JSON in a string: the text ["a","b"] becomes an array
    /// of two. This second step has no catch, so text that does not fit T throws a JsonException to
    /// the caller.
    /// </summary>
    static async Task<T?> Read<T>(Task<GoogleData?> request, bool logsNone = false) where T : class
    {
        // The pattern fails alike for no reply, a null value and an empty one, and these give
        // null.
        if (await request is { value: { Length: > 0 } json })
        {
            return JsonSerializer.Deserialize<T>(json);
        }

        if (logsNone)
        {
            EngineLog.Info("result.value == null");
        }

        return null;
    }

    /// <summary>
    /// Puts sheet, row and column ahead of the order's own fields, for orders that start at a cell.
    /// </summary>
    Task<GoogleData?> At(string order, string sheetName, int row, int col, params (string, object)[] fields) =>
        Order(order, [("sheetName", sheetName), ("row", row), ("col", col), .. fields]);

    /// <summary>
    /// For orders that concern a sheet as a whole.
    /// </summary>
    Task<GoogleData?> On(string order, string sheetName) => Order(order, ("sheetName", sheetName));

    Task<GoogleData?> Order(string order, params (string Name, object Value)[] fields)
    {
        // The order and the spreadsheet's id go into every form. A later field of the same name
        // would replace them, so "order" and "sheetId" must not be used as field names.
        var form = new OrderedDictionary<string, string> { ["order"] = order, ["sheetId"] = sheetId };
        foreach (var (name, value) in fields)
        {
            // Numbers are written without regard to the device's language, so the web app gets the
            // same digits everywhere.
            form[name] = FormattableString.Invariant($"{value}");
        }

        return Post(form);
    }
}
