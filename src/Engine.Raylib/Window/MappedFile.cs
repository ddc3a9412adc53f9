using System.IO.MemoryMappedFiles;

namespace Veloria.Engine.Raylib;

/// <summary>A copy-on-write memory mapping of a file.</summary>
sealed unsafe class MappedFile : IDisposable
{
    readonly MemoryMappedFile file;
    readonly MemoryMappedViewAccessor view;

    /// <exception cref="IOException">The file can't be read.</exception>
    /// <exception cref="ArgumentException">The file is empty.</exception>
    /// <exception cref="UnauthorizedAccessException">The file may not be read.</exception>
    public MappedFile(string path)
    {
        Length = (int)new FileInfo(path).Length;
        file = MemoryMappedFile.CreateFromFile(path, FileMode.Open, null, 0, MemoryMappedFileAccess.Read);
        view = file.CreateViewAccessor(0, 0, MemoryMappedFileAccess.CopyOnWrite);
        byte* data = null;
        view.SafeMemoryMappedViewHandle.AcquirePointer(ref data);
        Data = data;
    }

    public byte* Data { get; }
    public int Length { get; }

    public void Dispose()
    {
        view.SafeMemoryMappedViewHandle.ReleasePointer();
        view.Dispose();
        file.Dispose();
    }
}
