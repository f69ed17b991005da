using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The memory of Skia, the driver and the compiler, which the garbage collector knows nothing of.</summary>
static class NativeHeap
{
    /// <summary>
    /// The GNU C library keeps all that a thread has freed for that thread, though the ones that painted pictures or compiled
    /// code never ask again. This hands it back to the system; elsewhere it does nothing.
    /// </summary>
    public static unsafe void Trim()
    {
        if (NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "malloc_trim", out var trim))
        {
            ((delegate* unmanaged<nuint, int>)trim)(0);
        }
    }
}
