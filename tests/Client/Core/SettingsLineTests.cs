using Veloria.Client;

namespace Veloria.Tests.Client.Core;

public sealed class SettingsLineTests
{
    const string Fresh = ";0;0;1;0;;0;;-1;-1;-1;0;;;1,1;;0;0;0;;0;0;";

    static GameSettingInfo Read(string line)
    {
        var settings = new GameSettingInfo();
        settings.LoadData(line);
        return settings;
    }

    [Theory]
    [InlineData(Fresh)]
    [InlineData("10101,10205,;1;2;1.5;1;10001,;1;12/26/2026;3;-1;7;1;12/25/2026;5,6,;0,1;20001,;1;0;1;12/24/2026;4;1;")]
    public void Settings_line_reads_and_writes_every_field_unchanged(string line) => Assert.Equal(line, Read(line).SaveData());

    [Fact]
    public void Fresh_and_cleared_settings_are_the_same()
    {
        Assert.Equal(Fresh, new GameSettingInfo().SaveData());
        var settings = Read("10101,;1;2;1.5;1;10001,;1;x;3;4;7;1;x;5,;0,0;20001,;1;1;1;x;4;1;");
        settings.Clear();
        Assert.Equal(Fresh, settings.SaveData());
    }

    [Theory]
    [InlineData("101,;1;2", "101,;1;2;1;0;;0;;-1;-1;-1;0;;;1,1;;0;0;0;;0;0;")]
    [InlineData("101,;1;2;", "101,;1;2;1;0;;0;;-1;-1;-1;0;;;1,1;;0;0;0;;0;0;")]
    [InlineData(";0;0;1;0;;0;;", Fresh)] // the next field would be a number
    [InlineData(";True;0;1;0;;0;;-1;-1;-1;0;;,,5,;0", ";0;0;1;0;;0;;-1;-1;-1;0;;5,;0,1;;0;0;0;;0;0;")]
    [InlineData(";0;0;1;0;;0;;-1;-1;-1;0;;;0,0,0;", Fresh)]
    [InlineData(Fresh + "later;fields;", Fresh)]
    public void Settings_lines_of_other_versions_keep_the_fields_that_they_have(string line, string read) =>
        Assert.Equal(read, Read(line).SaveData());

    [Theory]
    [InlineData("")]
    [InlineData(";1")]
    [InlineData(";1;x")]
    [InlineData(";0;0;fast;0;")]
    [InlineData(";0;0;NaN;0;")]
    [InlineData(";0;0;1;0;;0;;-1;-1;-1;0;;a,;1,1;")]
    [InlineData(";0;0;1;0;;0;;-1;-1;-1;0;;;;;")]
    [InlineData(";0;99999999999;1;")]
    public void Damaged_lines_are_refused(string line) => Assert.ThrowsAny<Exception>(() => Read(line));
}
