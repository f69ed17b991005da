/*
 * Replaces the text of the Catalogue table with nothing, a misspelt member or a value of the wrong
 * type, and expects an empty item list and a single error that names the trouble.
 */
namespace Tests;

public class SettingsAssetTests
{
    [Theory]
    [InlineData(null, "Catalogue")]
    [InlineData("""{ "shopItem": [] }""", "shopItem")]
    [InlineData("{\n  \"shopItems\": 3\n}", "$.shopItems_|_line_2,_column_")]
    public void AMissingOrMisspeltTableIsReportedAndEmpty(string? text, string complaint) => Fresh.Run(host =>
    {
        Resources.Replace("Catalogue", text);

        Assert.Empty(Catalogue.Instance.shopItems);
        Assert.Contains(complaint, Assert.Single(host.TakeErrors()));
    });
}
