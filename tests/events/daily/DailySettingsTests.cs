/*
 * Puts one mistake into a settings table, starts the game and plays the popup that depends on it
 * to its end. Each row gives the table, a regular expression with its replacement, a part of the
 * expected log line, the popup and the buttons to click.
 */
namespace Tests;

/// <summary>A table with a mistake in it costs one line in the log, and the screen that reads it still plays.</summary>
public class DailySettingsTests
{
    [Theory]
    [InlineData("DailyRewardSetting", "\"day\": 1,", "\"day\": 8,", "day 1 needs", "DailyPopup", "OK")]
    [InlineData("DailyRewardSetting", "quibcoin", "gold", "day 1, 5 needs", "DailyPopup", "OK")]
    [InlineData("DailyQuestList", "\"Wednesday\"", "\"Monday\"", "Monday, Wednesday needs", "DailyQuestPopup", "")]
    [InlineData("DailyQuestList", "quibcoin", "gold", "Saturday needs", "DailyQuestPopup", "")]
    [InlineData("DailySpinInfoList", "\"probability\": \\d+(?=(.|\\n)*Premium)", "\"probability\": 0", "all weights are 0",
        "DailySpinPopup", "Stop Claim Close Leave")]
    [InlineData("DailySpinInfoList", "\"firecracker\"", "\"bomb\"", "item7 needs", "DailySpinPopup", "Stop Claim Close Leave")]
    [InlineData("DailySpinInfoList", ".*\"fire_rainbow\".*", "", "PremiumSpinRate: item2",
        "DailySpinPopup", "Stop Claim Close Leave")]
    [InlineData("NotificationSetting", "\\[\"The baby.*\"\\]", "[]", "no text in row 0", "PiggyBankPopup", "Close")]
    public void TheGameGoesOn(string table, string pattern, string mistake, string line, string popupName, string clicks) =>
        Fresh.Run(host =>
        {
            // The table is changed before the game starts, so that the start already meets the
            // mistake.
            Resources.Replace(table, System.Text.RegularExpressions.Regex.Replace(Resources.LoadText(table)!, pattern, mistake));
            Days.OpenAll();
            host.StartAt(53);
            var popup = new OpenPopup(host, popupName);
            // An empty string gives no clicks; the quest popup then has to finish without any.
            foreach (var click in clicks.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                host.Click(click);
            }

            popup.Result();
            // Single makes a second error fail the test as well. Underscores become spaces in the
            // logged line so that it can match the plain wording of the rows.
            Assert.Contains(line, Assert.Single(host.TakeErrors()).Replace('_', ' '));
        });
}
