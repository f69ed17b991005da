namespace Engine;

/// <summary>Where a player's saves lie. Each data folder is a game of its own, so a second one is a second save slot.</summary>
static class DataFolder
{
    public static string DefaultFor(string productName) => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
        productName.Replace(" ", ""));
}
