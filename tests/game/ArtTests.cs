/*
 * Reads the SVG files under assets/svg as XML and lists fills and strokes that point to a gradient
 * or pattern missing from the same file.
 */
using System.Xml.Linq;

namespace Tests;

/// <summary>
/// A fill of url(#sky) passes only if its own file has a gradient or pattern with the id sky.
/// </summary>
public class ArtTests
{
    // The renderer says nothing about such a paint; it leaves the shape hollow.
    [Fact]
    public void EveryPaintThatAPictureNamesIsDefinedInIt() => Assert.Empty(
        from file in Directory.GetFiles(Path.Combine(Repository.Root, "assets", "svg"), "*.svg", SearchOption.AllDirectories)
        let elements = XDocument.Load(file).Descendants().ToList()
        let paints = elements
            .Where(element => element.Name.LocalName is "linearGradient" or "radialGradient" or "pattern")
            .Select(element => $"url(#{element.Attribute("id")?.Value})")
            .ToHashSet()
        from used in elements.Attributes("fill").Concat(elements.Attributes("stroke"))
        where used.Value.StartsWith("url(") && !paints.Contains(used.Value)
        select $"{Path.GetFileName(file)}: {used.Value}");
}
