using System.ComponentModel;
using System.Runtime.InteropServices;
using System.Runtime.Versioning;
using System.Text;
using Veloria.Engine;

namespace Veloria.Desktop;

/// <summary>The player's default keychain.</summary>
[SupportedOSPlatform("macos")]
sealed unsafe partial class Keychain : ISecretStore
{
    const string Security = "/System/Library/Frameworks/Security.framework/Security",
        Foundation = "/System/Library/Frameworks/CoreFoundation.framework/CoreFoundation";
    const int NotFound = -25300;

    static readonly byte[] service = "Veloria"u8.ToArray();

    public Task<string?> Read(string name)
    {
        var account = Encoding.UTF8.GetBytes(name);
        var status = SecKeychainFindGenericPassword(0, service.Length, service, account.Length, account, out var length, out var data, 0);
        if (status == NotFound) return Task.FromResult<string?>(null);
        Check(status);
        try { return Task.FromResult<string?>(Encoding.UTF8.GetString((byte*)data, length)); }
        finally { _ = SecKeychainItemFreeContent(0, data); }
    }

    public Task Write(string name, string secret)
    {
        byte[] account = Encoding.UTF8.GetBytes(name), text = Encoding.UTF8.GetBytes(secret);
        nint item = 0;
        var status = SecKeychainFindGenericPassword(0, service.Length, service, account.Length, account, 0, 0, &item);
        if (status == NotFound) Check(SecKeychainAddGenericPassword(0, service.Length, service, account.Length, account, text.Length, text, 0));
        else
        {
            Check(status);
            try { Check(SecKeychainItemModifyAttributesAndData(item, 0, text.Length, text)); }
            finally { CFRelease(item); }
        }
        return Task.CompletedTask;
    }

    static void Check(int status)
    {
        if (status != 0) throw new Win32Exception(status, $"The keychain answers {status}.");
    }

    [LibraryImport(Security)]
    private static partial int SecKeychainFindGenericPassword(nint keychain, int serviceLength, byte[] service, int accountLength, byte[] account, out int length, out nint data, nint item);

    [LibraryImport(Security)]
    private static partial int SecKeychainFindGenericPassword(nint keychain, int serviceLength, byte[] service, int accountLength, byte[] account, nint length, nint data, nint* item);

    [LibraryImport(Security)]
    private static partial int SecKeychainAddGenericPassword(nint keychain, int serviceLength, byte[] service, int accountLength, byte[] account, int length, byte[] data, nint item);

    [LibraryImport(Security)]
    private static partial int SecKeychainItemModifyAttributesAndData(nint item, nint attributes, int length, byte[] data);

    [LibraryImport(Security)]
    private static partial int SecKeychainItemFreeContent(nint attributes, nint data);

    [LibraryImport(Foundation)]
    private static partial void CFRelease(nint item);
}
