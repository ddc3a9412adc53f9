/*
 * Music written as text is parsed by Score, and the tests check the notes it yields, the errors it
 * names and the sound rendered from it. Notes turns the parsed notes into readable lines for
 * comparison. The last test goes on to ScoreRenderer and reads the samples from the finished wave
 * file.
 */
using System.Buffers.Binary;
using Veloria.Content;

namespace Veloria.Tests.Content;

public class ScoreTests
{
    static string[] Notes(string text) => [.. new Score(text).Notes.OrderBy(note => note.Start).ThenBy(note => note.Pitch)
        .Select(note => FormattableString.Invariant($"{note.Instrument} {note.Pitch} at {note.Start} for {note.Length}"))];

    /// <summary>
    /// Times are in beats. "-" makes the note before it longer and "." is a rest, so in "c4 - . c5"
    /// the last note starts at 3. A second line for the same instrument goes on where the first
    /// ended. In Am, steps 1, 3 and 8 are 57, 60 and 69.
    /// </summary>
    [Theory]
    [InlineData("tune flute a4 c#5/2 bb4:2", "flute 69 at 0 for 1", "flute 73 at 1 for 0.5", "flute 70 at 1.5 for 2")]
    [InlineData("tune flute c4 - . c5", "flute 60 at 0 for 2", "flute 72 at 3 for 1")]
    [InlineData("tune flute c4\ntune flute c5 # later", "flute 60 at 0 for 1", "flute 72 at 1 for 1")]
    [InlineData("chords Am\nwith keys 1 - 3+8 .", "keys 57 at 0 for 2", "keys 60 at 2 for 1", "keys 69 at 2 for 1")]
    [InlineData("beats 2\nplay A A\npart A\ntune keys c4:2\ndrums k.", "kick 60 at 0 for 1", "keys 60 at 0 for 2", "kick 60 at 2 for 1", "keys 60 at 2 for 2")]
    public void Score_text_gives_the_expected_notes(string text, params string[] expected) =>
        Assert.Equal(expected.Order(), Notes(text).Order());

    /// <summary>
    /// Without a "beats" line a bar has 4 beats, so two notes before the "|" are too few.
    /// </summary>
    [Theory]
    [InlineData("tempo 90\ntune flute c4 d4 | e4:4 |", 2, "a bar of flute lasts 2 beats, not 4.")]
    [InlineData("tune kazoo c4", 1, "there is no instrument 'kazoo'.")]
    [InlineData("tune flute h4", 1, "'h4' is no note.")]
    [InlineData("chords Cx", 1, "'x' is no kind of chord.")]
    [InlineData("chords C\nwith keys 1 2", 2, "a chord has no step 2.")]
    [InlineData("once\nbeats 0", 2, "'0' must be above 0 and below 1000.")]
    [InlineData("tune flute c4/0", 1, "'0' must be above 0 and below 1000.")]
    [InlineData("tempo", 1, "'tempo' lacks something.")]
    public void Score_errors_name_their_line(string text, int line, string message)
    {
        var fault = Assert.Throws<ScoreException>(() => new Score(text));
        Assert.Equal((line, message), (fault.Line, fault.Message));
    }

    [Fact]
    public void A_loop_lasts_as_long_as_its_beats_and_joins_without_a_click()
    {
        var wave = ScoreRenderer.Render(new Score("tempo 120\ntune flute a4:3 a5\nchords Am\nwith bass 1"), stereo: false, room: 1, loudness: 0.1f);
        // The samples follow a header of 44 bytes; in mono each takes two bytes.
        var samples = Enumerable.Range(0, (wave.Length - 44) / 2).Select(i => (int)BinaryPrimitives.ReadInt16LittleEndian(wave.AsSpan(44 + i * 2))).ToArray();
        // 3 + 1 beats at 120 a minute last 2 seconds.
        Assert.Equal(2 * Instruments.Rate, samples.Length);
        var largest = Enumerable.Range(1, samples.Length - 1).Max(i => Math.Abs(samples[i] - samples[i - 1]));
        // In a loop the first sample follows the last, and that step may be no larger than the
        // largest one within the wave.
        Assert.InRange(Math.Abs(samples[0] - samples[^1]), 0, largest);
        Assert.True(samples.Max() is > 3000 and < short.MaxValue, "too soft or cut off");
    }
}
