namespace Tests;

/// <summary>A noon in each of the dated events. The clock's own first day lies in none of them.</summary>
static class Seasons
{
    /// <summary>The Christmas pass and the challenge.</summary>
    public static readonly DateTimeOffset Winter = Noon(2026, 12, 29);

    public static readonly DateTimeOffset Harvest = Noon(2027, 10, 6);
    public static readonly DateTimeOffset BlackFridaySale = Noon(2020, 11, 25);
    public static readonly DateTimeOffset ChristmasSale = Noon(2020, 12, 23);

    static DateTimeOffset Noon(int year, int month, int day) => new(year, month, day, 12, 0, 0, TimeSpan.Zero);
}
