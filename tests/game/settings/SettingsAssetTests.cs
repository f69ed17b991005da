namespace Tests;

public class SettingsAssetTests
{
    [Fact]
    public void EveryTableHasAFileThatReads() => Fresh.Run(host =>
    {
        var singletons = typeof(Catalogue).Assembly.GetTypes()
            .Select(type => type.BaseType)
            .Where(type => type is { IsConstructedGenericType: true, ContainsGenericParameters: false }
                && type.GetGenericTypeDefinition() == typeof(QuibBloom.SingletonScriptableBase<>))
            .ToList();
        Assert.NotEmpty(singletons);

        singletons.ForEach(type => type!.GetProperty("Instance")!.GetValue(null));
        Assert.Empty(host.TakeErrors());
    });

    [Theory]
    [InlineData(null, "Catalogue")]
    [InlineData("""{ "shopItem": [] }""", "shopItem")]
    public void AMissingOrMisspeltTableIsReportedAndEmpty(string? text, string complaint) => Fresh.Run(host =>
    {
        Resources.Replace("Catalogue", text);

        Assert.Empty(Catalogue.Instance.shopItems);
        Assert.Contains(complaint, Assert.Single(host.TakeErrors()));
    });
}
