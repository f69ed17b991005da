using Tests.SharedAccount;

namespace Tests;

/// <summary>Two devices play and pay for one account in every order, and meet by what <see cref="TwoSaves"/> says.</summary>
public class SharedAccountTests
{
    /// <summary>With <c>DEVICE_COURSES=1000000</c> it plays so many that nobody has played before.</summary>
    [Fact]
    public void NothingIsLostUnseenOrPaidTwice()
    {
        var count = Environment.GetEnvironmentVariable("DEVICE_COURSES");
        var first = count == null ? 0 : Random.Shared.Next();
        for (var i = 0; i < int.Parse(count ?? "10000"); i++)
        {
            var course = Course.Make(first + i);
            if (Course.Play(course) != null)
            {
                var shortest = Course.Shorten(course);
                Assert.Fail($"{Course.Play(shortest)}, with seed {first + i}:\n{string.Join('\n', shortest.AsEnumerable())}");
            }
        }
    }
}
