/*
 * Turns the arguments into a list of names, a pair of icon files or one PNG sheet. The pictures of
 * a sheet come from one running game, resized between them, and stand from left to right. The exit
 * code is 2 for wrong arguments, and 1 when the game has reported errors by the time the sheet is
 * saved.
 */
using Look;
using SkiaSharp;

const string Usage = """
    Look list                      names every screen and template
    Look NAME FILE.png [SIZE...]   saves a picture of one; SIZE is like 1080x1920, and several stand side by side;
                                   540x960+0.1 is taken 0.1 seconds after the one before, which makes a strip of frames
    Look icons FOLDER              makes the program's icon.ico and icon.icns from its art
    """;

using var host = new HeadlessHost();
Templates.RegisterAll(typeof(QuibBloomGame).Assembly);
if (args is ["list"])
{
    Console.WriteLine(string.Join('\n', Samples.Names));
    return 0;
}

if (args is ["icons", var folder])
{
    IconFiles.Write(Art.Get(new QuibBloomGame().Icon)!, folder);
    return 0;
}

if (args is not [var name, var file, .. var shapes] || !Samples.Names.Contains(name))
{
    Console.Error.WriteLine(Usage);
    return 2;
}

var shots = shapes.DefaultIfEmpty("540x960").Select(Shot.Parse).ToList();
// As wide as all shots together and as high as the tallest: 1080x1920 and 540x960 need 1620x1920.
using var sheet = new SKBitmap(shots.Sum(shot => shot.Width), shots.Max(shot => shot.Height));
using var canvas = new SKCanvas(sheet);
var left = 0;
foreach (var shot in shots)
{
    host.Resize(shot.Width, shot.Height);
    // Still 0 just for the first shot, which opens the sample and does not read its own Seconds.
    if (left == 0)
    {
        Samples.Show(name, host);
    }
    else if (shot.Seconds > 0)
    {
        host.Run(shot.Seconds);
    }
    else
    {
        // The scenery follows a new size a step late.
        host.Step(2);
    }

    using var picture = host.Picture();
    canvas.DrawBitmap(picture, left, 0, default(SKSamplingOptions));
    left += shot.Width;
}

using (var stream = File.Create(file))
{
    sheet.Encode(stream, SKEncodedImageFormat.Png, 100);
}

var errors = host.TakeErrors();
errors.ForEach(Console.Error.WriteLine);
return errors.Count == 0 ? 0 : 1;
