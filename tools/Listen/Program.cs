using Listen;
using Synth.Signal;
using Tests;

// The same shots every time, so that two versions of a sound can be compared.
using var host = new HeadlessHost();
Templates.RegisterAll(typeof(QuibBloomGame).Assembly);
host.StartAt(nextLevel: 40);
BeginnerBundle.Instance.HadSeenPopup = true;
var recording = new Recording(host);
var performance = new Performance(recording);
performance.WinLevel();
performance.DropBubbles();
performance.RunOutOfMoves();
var balance = new Balance(recording);
balance.Write(Console.Out);
if (args is [var file])
{
    Wave.Write(balance.Whole, file);
}

var errors = host.TakeErrors();
errors.ForEach(Console.Error.WriteLine);
return errors.Count == 0 ? 0 : 1;
