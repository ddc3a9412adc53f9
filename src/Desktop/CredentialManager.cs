using System.ComponentModel;
using System.Runtime.InteropServices;
using System.Runtime.Versioning;
using System.Text;
using Veloria.Engine;

namespace Veloria.Desktop;

/// <summary>The credentials of the player's Windows account.</summary>
[SupportedOSPlatform("windows")]
sealed unsafe partial class CredentialManager : ISecretStore
{
    const int Generic = 1, OnThisMachine = 2, NotFound = 1168;

    public Task<string?> Read(string name)
    {
        if (!CredRead(TargetOf(name), Generic, 0, out var credential))
            return Marshal.GetLastPInvokeError() is var error && error == NotFound ? Task.FromResult<string?>(null) : throw new Win32Exception(error);
        try { return Task.FromResult<string?>(Encoding.UTF8.GetString(credential->Blob, credential->BlobSize)); }
        finally { CredFree(credential); }
    }

    public Task Write(string name, string secret)
    {
        fixed (char* target = TargetOf(name), user = "Veloria")
        fixed (byte* blob = Encoding.UTF8.GetBytes(secret))
        {
            var credential = new Credential
            {
                Type = Generic, TargetName = target, UserName = user, Blob = blob, BlobSize = Encoding.UTF8.GetByteCount(secret), Persist = OnThisMachine,
            };
            if (!CredWrite(&credential, 0)) throw new Win32Exception(Marshal.GetLastPInvokeError());
        }
        return Task.CompletedTask;
    }

    static string TargetOf(string name) => "Veloria: " + name;

    [StructLayout(LayoutKind.Sequential)]
    struct Credential
    {
        public int Flags, Type;
        public char* TargetName, Comment;
        public long LastWritten;
        public int BlobSize;
        public byte* Blob;
        public int Persist, AttributeCount;
        public void* Attributes;
        public char* TargetAlias, UserName;
    }

    [LibraryImport("advapi32", EntryPoint = "CredReadW", StringMarshalling = StringMarshalling.Utf16, SetLastError = true)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool CredRead(string target, int type, int flags, out Credential* credential);

    [LibraryImport("advapi32", EntryPoint = "CredWriteW", SetLastError = true)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool CredWrite(Credential* credential, int flags);

    [LibraryImport("advapi32")]
    private static partial void CredFree(void* buffer);
}
