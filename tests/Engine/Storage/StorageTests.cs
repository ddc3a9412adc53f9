/*
 * Checks that stored files survive a program that ends in mid-write, and that names stay inside
 * the folder. Lay builds the folder as such an end would leave it: the file itself, the copy
 * before it (.last) and the one being written (.new). The tests then read and write through
 * UserFiles, with Whole deciding which content counts as complete. The last test does the same
 * kind of restart with Settings.
 */
using System.Text;
using Veloria.Engine;

namespace Veloria.Tests.Engine.Storage;

public sealed class StorageTests : IDisposable
{
    readonly TempFolder folder = new();

    public void Dispose() => folder.Dispose();

    /// <summary>
    /// A new object at each use, so nothing remembered in memory helps: each call starts from the
    /// disk, like a new run.
    /// </summary>
    UserFiles Files => new(folder.Path);

    /// <summary>
    /// A text is complete when it ends in a full stop; null reports it as damaged. So "new." is
    /// good and "ne" was cut short.
    /// </summary>
    static byte[]? Whole(byte[] bytes) => bytes.AsSpan().EndsWith("."u8) ? bytes : null;

    string? Read(string name = "hero") => Files.Read(name, Whole) is { } bytes ? Encoding.UTF8.GetString(bytes) : null;

    // What the folder holds after the program ended at each step of a write, and what the next start finds.
    [Theory]
    [InlineData(null, null, "ne", null)]        // while the very first file was written aside
    [InlineData("old.", "older.", "ne", "old.")] // while a later one was
    [InlineData(null, "old.", "new.", "new.")]  // between the two renames
    [InlineData("new.", "old.", null, "new.")]  // done
    [InlineData("ne", "old.", null, "old.")]    // the disk lost its end
    [InlineData("ne", null, null, null)]
    public void A_write_cut_short_leaves_the_newest_good_copy(string? file, string? last, string? aside, string? expected)
    {
        // Allowed, not expected, because some rows hold no damaged file and log nothing.
        LogWatch.Allow("hero is damaged");
        Lay(file, last, aside);
        Assert.Equal(expected, Read());
        Assert.Equal(expected != null, Files.Exists("hero"));

        Assert.True(Files.Write("hero", "next."u8));
        Assert.Equal("next.", Read());
    }

    /// <summary>
    /// Null leaves that file out, which differs from an empty one.
    /// </summary>
    void Lay(string? file, string? last, string? aside)
    {
        foreach (var (ending, text) in new[] { ("", file), (".last", last), (".new", aside) })
            if (text != null) folder.Write("hero" + ending, text);
    }

    // A second end of the program, in the middle of the next write.
    [Theory]
    [InlineData(null, "old.", "new.", "new.")]
    [InlineData("ne", "old.", null, "old.")]
    [InlineData("ne", "old.", "new", "old.")]
    public void The_next_write_never_risks_the_only_good_copy(string? file, string? last, string? aside, string good)
    {
        LogWatch.Allow("hero is damaged");
        Lay(file, last, aside);
        // Reads first, as a starting program would. The write after it lacks its full stop and so
        // counts as damaged, and the good copy must still be found behind it.
        Read();
        Files.Write("hero", "unfinish"u8);
        Assert.Equal(good, Read());
    }

    [Fact]
    public void A_damaged_file_is_told_in_one_line_and_kept()
    {
        LogWatch.Expect("hero is damaged");
        Files.Write("hero", "one."u8);
        Files.Write("hero", "two."u8);
        // Goes past Files and spoils the newest copy on the disk, so "one." is the last good text.
        folder.Write("hero", "tw");
        using var said = new LogLines();
        Assert.Equal("one.", Read());
        Assert.Single(said);
        // Two writes, enough to replace both the file and the copy before it; the damaged text
        // must outlive them under its own name.
        Files.Write("hero", "three."u8);
        Files.Write("hero", "four."u8);
        Assert.Equal("tw", File.ReadAllText(Path.Combine(folder.Path, "hero.damaged")));
    }

    [Fact]
    public void Deleting_a_file_whose_folder_was_never_made_is_no_fault()
    {
        using var said = new LogLines();
        Files.Delete("updates/1/hero");
        Assert.Empty(said);
    }

    /// <summary>
    /// The second name looks harmless at its start, but its two steps up outweigh the one step
    /// down. An empty name and "." mean the folder itself and are refused as well.
    /// </summary>
    [Theory]
    [InlineData("../hero")]
    [InlineData("a/../../hero")]
    [InlineData("/etc/hostname")]
    [InlineData("")]
    [InlineData(".")]
    public void A_name_never_leads_out_of_the_folder(string name)
    {
        Assert.Throws<ArgumentException>(() => Files.Write(name, "x"u8));
        Assert.Throws<ArgumentException>(() => Files.Read(name));
        Assert.Throws<ArgumentException>(() => Files.Delete(name));
    }

    [Fact]
    public void Settings_are_there_again_in_the_next_run()
    {
        // The block ends before the second Settings is made, so the first is disposed and its
        // values are in the files.
        using (var first = new Settings(Files))
        {
            first.Set("AudioSetting", 0);
            first.Set("LastLogin", "Élodie 李 \"x\"");
            first.Set("gone", 1);
            first.Remove("gone");
        }
        using var next = new Settings(Files);
        // The fallback of 1 differs from the stored 0, so a zero must not pass for a missing
        // value.
        Assert.Equal((0, "Élodie 李 \"x\"", false), (next.GetInt("AudioSetting", 1), next.GetText("LastLogin"), next.Has("gone")));
        // A text asked for as a number gives the fallback, just as a missing name does.
        Assert.Equal((7, "none"), (next.GetInt("LastLogin", 7), next.GetText("Version", "none")));
    }
}
