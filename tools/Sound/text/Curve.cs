/*
 * Parses the points once into parallel arrays and interpolates between them on request. The text
 * gives milliseconds, while At takes seconds.
 */
using System.Globalization;

namespace Synth.Text;

/// <summary>
/// A value that moves in straight lines: "0:200,80:900" goes from 200 to 900 in 80 ms. A single number stands still.
/// </summary>
sealed class Curve
{
    readonly double[] seconds, values;

    public Curve(string text)
    {
        var points = text.Split(',').Select(point => point.Split(':')).ToArray();
        // A number without a time is allowed only when it stands alone.
        if (points.Any(point => point.Length > 2) || points.Length > 1 && points.Any(point => point.Length == 1))
        {
            throw new FormatException($"'{text}' is no curve, such as 0:200,80:900.");
        }

        seconds = [.. points.Select(point => point.Length == 1 ? 0 : Number(point[0]) / 1000)];
        values = [.. points.Select(point => Number(point[^1]))];
    }

    public double At(double time)
    {
        if (time <= seconds[0])
        {
            return values[0];
        }

        // Finds the first point later than time, so points belong in rising order. "0:200,80:900"
        // at 0.02 gives 200 + 700 * 0.25 = 375. Two points at the same time make a jump to the
        // later one.
        for (var i = 1; i < seconds.Length; i++)
        {
            if (time < seconds[i])
            {
                return values[i - 1] + (values[i] - values[i - 1]) * (time - seconds[i - 1]) / (seconds[i] - seconds[i - 1]);
            }
        }

        return values[^1];
    }

    static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);
}
