/*
 * Checks that the XOR with a repeated key undoes itself, and that LoadData reads a scrambled table
 * once it holds the matching key. The second test goes through LoadData and FontInfoTable, whose
 * instances carry state from one step to the next, so its loads depend on their order.
 */
using System.Text;
using Veloria.Tables;

namespace Veloria.Tests.Tables;

public class ScramblerTests : TableTest
{
    [Theory]
    [InlineData(0, 1)]
    [InlineData(5, 16)]
    [InlineData(16, 16)]
    [InlineData(1000, 16)]
    [InlineData(1000, 7)]
    [InlineData(999, 301)]
    [InlineData(301, 999)]
    [InlineData(70001, 4099)]
    public void Scrambler_XORs_each_byte_with_the_repeated_key(int length, int keyLength)
    {
        var random = new Random(length + keyLength);
        var (plain, key) = (new byte[length], new byte[keyLength]);
        random.NextBytes(plain);
        random.NextBytes(key);
        var data = plain.ToArray();

        Scrambler.Apply(data, key);
        Assert.Equal(plain.Select((value, i) => (byte)(value ^ key[i % keyLength])), data);
        // XOR with the same key a second time gives the plain bytes back.
        Scrambler.Apply(data, key);
        Assert.Equal(plain, data);
    }

    [Fact]
    public void Built_tables_can_be_read_only_with_the_stored_key_picture()
    {
        // A whole little picture: the key is its file, not its pixels.
        var picture = Convert.FromBase64String(
            "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==");
        byte[] Stored()
        {
            // Apply changes the array in place, so each load gets a freshly scrambled one.
            var file = Encoding.UTF8.GetBytes("id\ttext\n60\tGrüße, 你好\n");
            Scrambler.Apply(file, picture);
            return file;
        }
        var data = LoadData.Instance;

        data.LoadTable("fontinfoTable", Stored());
        Assert.Equal("", FontInfoTable.Instance.getFont(60));

        data.XorKey = picture;
        data.LoadTable("fontinfoTable", Stored());
        Assert.Equal("Grüße, 你好", FontInfoTable.Instance.getFont(60));

        // With loadEditor set, an unscrambled table loads even though XorKey still holds the
        // picture.
        data.loadEditor = true;
        data.LoadTable("fontinfoTable", "id\ttext\n61\tplain\n"u8.ToArray());
        Assert.Equal("plain", FontInfoTable.Instance.getFont(61));
        Assert.Throws<ArgumentException>(() => data.XorKey = []);
    }
}
