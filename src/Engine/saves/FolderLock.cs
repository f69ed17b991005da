namespace Engine;

/// <summary>
/// Keeps a data folder to one running program; two would each write their own idea of the saves over the other's.
/// The system holds the lock, not the file's presence, so it goes with the process however that ends.
/// </summary>
sealed class FolderLock : IDisposable
{
    const string FileName = "running.lock";

    // What "held by another" is called on Linux, on macOS and on Windows.
    const int TryAgain = 11;
    const int WouldBlock = 35;
    const int SharingViolation = unchecked((int)0x80070020);

    readonly FileStream? file;

    FolderLock(FileStream? file) => this.file = file;

    /// <summary>Null when another program has the folder.</summary>
    public static FolderLock? Take(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            return new(File.Open(Path.Combine(folder, FileName), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None));
        }
        catch (IOException error) when (error.HResult is TryAgain or WouldBlock or SharingViolation)
        {
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Where nothing can be written nothing can be overwritten; the preferences say so themselves.
            return new(null);
        }
    }

    public void Dispose() => file?.Dispose();
}
