using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The memory of Skia, the driver and the compiler, which the garbage collector knows nothing of.</summary>
static class NativeHeap
{
    const int MostArenas = -8;
    const int Arenas = 4;
    const int LeastOwnPages = -3;
    const int LargeBlock = 128 * 1024;

    /// <summary>
    /// The GNU C library gives nearly every thread a heap of its own, and what one has freed serves no other. A few are enough
    /// for those that really work at once. Later threads follow it, so this comes first.
    /// </summary>
    public static void Share() => Set(MostArenas, Arenas);

    /// <summary>
    /// Large blocks get pages of their own, which go back to the system at once; left to itself the library moves that bound up
    /// to the largest that was ever freed. New pages cost time, so this waits until the title moves.
    /// </summary>
    public static void ReturnLargeBlocks() => Set(LeastOwnPages, LargeBlock);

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

    static unsafe void Set(int option, int value)
    {
        if (NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "mallopt", out var set))
        {
            ((delegate* unmanaged<int, int, int>)set)(option, value);
        }
    }
}
