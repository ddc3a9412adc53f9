using Veloria.Protocol;

namespace Veloria.Tests.Protocol;

public class CipherTests
{
    // The first block of the AES-128 example for this mode in NIST SP 800-38A.
    static readonly byte[] key = Convert.FromHexString("2B7E151628AED2A6ABF7158809CF4F3C");
    static readonly byte[] plain = Convert.FromHexString("6BC1BEE22E409F96E93D7E117393172A");
    const string Enciphered = "3AD77BB40D7A3660A89ECAF32466EF97";

    readonly AESSecurity security = new(handedOut => handedOut);

    [Fact]
    public void The_cipher_agrees_with_the_published_example()
    {
        var enciphered = security.AesEncrypt(plain, key);

        Assert.Equal(Enciphered, Convert.ToHexString(enciphered, 0, 16));
        Assert.Equal(32, enciphered.Length); // a full last block is followed by one of padding
        Assert.Equal(plain, security.AesDecrypt(enciphered, key));
    }

    [Theory]
    [InlineData("")]
    [InlineData("3AD77B")]
    [InlineData(Enciphered)] // whole, but no padding at its end
    public void Content_enciphered_with_another_key_is_refused(string bytes) =>
        Assert.Throws<WireException>(() => security.AesDecrypt(Convert.FromHexString(bytes), key));

    [Fact]
    public void Session_key_is_the_middle_of_the_source_XORed_with_the_repeated_text()
    {
        byte[] handedOut = [.. Enumerable.Range(0, SessionKey.SourceLength).Select(i => (byte)i)];

        // Bytes 8 to 23, each XOR the next byte of 61 C3 A4.
        Assert.Equal("69CAAE6ACFA96FCCB470D1B775D6B276", Convert.ToHexString(SessionKey.Derive(handedOut, "aä")));
    }

    [Theory]
    [InlineData(SessionKey.SourceLength - 1, "text")]
    [InlineData(0, "text")]
    [InlineData(SessionKey.SourceLength, "")]
    public void A_key_from_too_little_is_refused(int handedOut, string text) =>
        Assert.Throws<WireException>(() => SessionKey.Derive(new byte[handedOut], text));
}
