using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Makes Ctrl+C, a closed terminal and a log-out end the game as closing its window does, with all saved.</summary>
sealed class StopSignals : IDisposable
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    readonly TaskCompletionSource ended = new();
    readonly PosixSignalRegistration[] registrations;

    public StopSignals()
    {
        PosixSignal[] signals = [PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP];
        registrations = Array.ConvertAll(signals, signal => PosixSignalRegistration.Create(signal, OnSignal));
    }

    /// <summary>Call once the game has ended.</summary>
    public void Dispose()
    {
        ended.SetResult();
        Array.ForEach(registrations, registration => registration.Dispose());
    }

    // A game that hangs is left to the signal.
    void OnSignal(PosixSignalContext context)
    {
        Application.Quit();
        context.Cancel = ended.Task.Wait(Patience);
    }
}
