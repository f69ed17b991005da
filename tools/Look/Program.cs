using Look;
using SkiaSharp;

const string Usage = """
    Look list                      names every screen and template
    Look NAME FILE.png [SIZE...]   saves a picture of one; SIZE is like 1080x1920, and several stand side by side
    """;

using var host = new HeadlessHost();
Templates.RegisterAll(typeof(QuibBloomGame).Assembly);
if (args is ["list"])
{
    Console.WriteLine(string.Join('\n', Samples.Names));
    return 0;
}

if (args is not [var name, var file, .. var shapes] || !Samples.Names.Contains(name))
{
    Console.Error.WriteLine(Usage);
    return 2;
}

var sizes = shapes.DefaultIfEmpty("540x960").Select(shape => Array.ConvertAll(shape.Split('x'), int.Parse)).ToList();
using var sheet = new SKBitmap(sizes.Sum(size => size[0]), sizes.Max(size => size[1]));
using var canvas = new SKCanvas(sheet);
var left = 0;
foreach (var size in sizes)
{
    host.Resize(size[0], size[1]);
    if (left == 0)
    {
        Samples.Show(name, host);
    }
    else
    {
        // The scenery follows a new size a step late.
        host.Step(2);
    }

    using var picture = host.Picture();
    canvas.DrawBitmap(picture, left, 0, default(SKSamplingOptions));
    left += size[0];
}

using (var stream = File.Create(file))
{
    sheet.Encode(stream, SKEncodedImageFormat.Png, 100);
}

var errors = host.TakeErrors();
errors.ForEach(Console.Error.WriteLine);
return errors.Count == 0 ? 0 : 1;
