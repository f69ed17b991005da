/*
 * Plays a spreadsheet's web app: the game posts a form with an order, and gets back an object with
 * a result and a value in text form. Execute checks the document id and turns bad input into an
 * error reply, Run handles orders about whole sheets, and OnCells those about the cells of one
 * sheet. The document id and the sheets live in one kept object that is changed in place. The GET
 * routes show the same sheets as a list of links and as CSV.
 */
using System.Globalization;
using System.Text.Json;

namespace StandIn;

/// <summary>One spreadsheet and its web app. "/sheets" lists the sheets, each with the address of its CSV.</summary>
public sealed class SheetService(Server server) : Service(server, "/sheets")
{
    readonly Kept kept = server.State.Keep<Kept>("sheets");

    public override object Refusal => Failure("Busy");

    /// <summary>Empty when there is no such sheet.</summary>
    public string[][] CellsOf(string sheetName) => Server.Change(() => kept.Sheets.GetValueOrDefault(sheetName)?.All() ?? []);

    public override void Map(Routes routes)
    {
        routes.Post("/exec", Execute);
        routes.Get("", _ => Reply.Text(string.Concat(kept.Sheets.Keys.Select(Link))));
        routes.Get("/csv", call => kept.Sheets.TryGetValue(call.Query.GetValueOrDefault("name", ""), out var sheet)
            ? Csv.Of(sheet.All())
            : Reply.NotFound);
    }

    public override void Configure(GameConfiguration game)
    {
        game.Switches["SheetsUrl"] = Url + "/exec";
        // The game has to send this id back as "sheetId", or Execute turns it away.
        game.Switches["SheetsDocumentId"] = kept.DocumentId;
        game.Switches["SheetsTimeoutSeconds"] = game.TimeOutSec;
    }

    static object Failure(string msg) => new { result = "ERROR", msg };

    static string Json(object value) => JsonSerializer.Serialize(value);

    static string OnCells(Sheet sheet, Dictionary<string, string> form)
    {
        // Most readings go out as JSON, but "getValue" gives the bare text, and "setValue"
        // likewise takes it bare. The other shapes are all turned into a grid: a column of "a" and
        // "b" is written as two rows of one cell.
        return form["order"] switch
        {
            "getLastRow" => Json(sheet.LastRow()),
            "getDataRange" => Json(sheet.All()),
            "getRange" => Json(Read(Number("width"), Number("height"))),
            "getRow" => Json(Read(Number("width"), 1)[0]),
            "getCol" => Json(Read(1, Number("height")).Select(cells => cells[0])),
            "getValue" => Read(1, 1)[0][0],
            "setRange" => Write(Value<string[][]>()),
            "setRow" => Write([Value<string[]>()]),
            "setCol" => Write([.. Value<string[]>().Select(cell => new[] { cell })]),
            "setValue" => Write([[form["value"]]]),
            "setColor" => Paint(),
            var order => throw new FormatException($"There is no order {order}."),
        };

        // A missing field, a text that is no number and a number too large each throw an exception
        // that Execute turns into a failure.
        int Number(string name) => int.Parse(form[name], CultureInfo.InvariantCulture);

        // The JSON text null parses without an error but yields no object, so it is refused here.
        T Value<T>() => JsonSerializer.Deserialize<T>(form["value"]) ?? throw new FormatException("The value is empty.");

        string[][] Read(int width, int height) => sheet.Read(Number("row"), Number("col"), width, height);

        string Write(string[][] grid)
        {
            sheet.Write(Number("row"), Number("col"), grid);
            return "";
        }

        string Paint()
        {
            // Only recorded, after all earlier colours; no cell changes.
            sheet.Colors.Add($"{Number("row")},{Number("col")},{Number("width")},{Number("height")},{form["value"]}");
            return "";
        }
    }

    /// <summary>
    /// Escaped, so that a name with a space or an ampersand comes back whole as the query's "name".
    /// </summary>
    string Link(string name) => $"{name}\t{Url}/csv?name={Uri.EscapeDataString(name)}\n";

    object Execute(Call call)
    {
        var form = call.Form();
        try
        {
            // The order is read before Run starts, so a form without one fails before anything has
            // changed.
            return form["sheetId"] == kept.DocumentId
                ? new { result = "OK", order = form["order"], sheetName = form.GetValueOrDefault("sheetName"), value = Run(form) }
                : Failure("There is no such document.");
        }
        catch (Exception error) when (error is FormatException or OverflowException or KeyNotFoundException or JsonException)
        {
            // Only the exceptions that bad input causes are caught; any other goes on to the
            // caller.
            return Failure(error.Message);
        }
    }

    string Run(Dictionary<string, string> form)
    {
        var sheets = kept.Sheets;
        var name = form.GetValueOrDefault("sheetName", "");
        // Orders that need no existing sheet come first. All others fall through to OnCells, so an
        // unknown order for a missing sheet is reported as a missing sheet. The two "IfExist"
        // forms answer true or false for whether they changed something, where "createSheet" fails
        // on a name in use.
        return form["order"] switch
        {
            "getSheetNames" => Json(sheets.Keys),
            "hasSheet" => Json(sheets.ContainsKey(name)),
            "createSheet" => sheets.TryAdd(name, new()) ? "" : throw new FormatException($"The sheet {name} exists already."),
            "createSheetIfNotExist" => Json(sheets.TryAdd(name, new())),
            "deleteSheetIfExist" => Json(sheets.Remove(name)),
            _ => OnCells(sheets.GetValueOrDefault(name) ?? throw new FormatException($"There is no sheet {name}."), form),
        };
    }

    sealed class Kept
    {
        /// <summary>
        /// A new document gets a random id; a loaded one has it overwritten by the saved id, so the
        /// id stays the same from run to run.
        /// </summary>
        public string DocumentId = Tokens.New(22);
        public Dictionary<string, Sheet> Sheets = [];
    }
}
