using System.Buffers.Binary;

namespace Veloria.Content;

/// <summary>Renders a score into a sound file: notes, reverb and loudness normalisation.</summary>
static class ScoreRenderer
{
    const int Rate = Instruments.Rate;

    // The delays of the reverb's comb filters; those of the right channel are a little longer.
    static readonly int[] combDelays = [1557, 1617, 1491, 1422, 1277, 1356];
    static readonly int[] allPassDelays = [225, 556];
    const int Farther = 23;
    const float PeakOfOnce = 0.6f;

    /// <param name="loudness">Average level of what loops, 0 to 1; short sounds are measured by their loudest moment.</param>
    public static byte[] Render(Score score, bool stereo, float room, float loudness)
    {
        var beat = 60 / score.Tempo;
        var length = (int)(score.Beats * beat * Rate);
        // A loop wraps around: the tails of its last notes are mixed into its first ones.
        var total = score.Loops ? length : length + (int)(1.6 * Rate);
        float[] left = new float[total], right = new float[total];
        foreach (var group in score.Notes.GroupBy(note => (note.Instrument, note.Pitch, note.Length)))
        {
            var (volume, place) = score.Mix.GetValueOrDefault(group.Key.Instrument, (1, 0));
            var sound = Instruments.Play(group.Key.Instrument, group.Key.Pitch, group.Key.Length * beat);
            foreach (var note in group)
            {
                var at = (int)(note.Start * beat * Rate);
                float l = volume * note.Strength * MathF.Sqrt((1 - place) / 2), r = volume * note.Strength * MathF.Sqrt((1 + place) / 2);
                for (var i = 0; i < sound.Length; i++)
                {
                    var to = at + i;
                    if (to >= total && !score.Loops) break;
                    to %= total;
                    left[to] += sound[i] * l;
                    right[to] += sound[i] * r;
                }
            }
        }
        if (room > 0)
        {
            AddReverb(left, 0, room, score.Loops);
            AddReverb(right, Farther, room, score.Loops);
        }
        return Wave(left, right, stereo, score.Loops ? loudness / Average(left, right) : PeakOfOnce / Math.Max(left.Max(), right.Max()));
    }

    static void AddReverb(float[] sound, int farther, float share, bool loops)
    {
        var echoes = combDelays.Select(wall => (Line: new float[wall + farther], Low: 0f)).ToArray();
        var smooth = allPassDelays.Select(corner => new float[corner + farther]).ToArray();
        var wet = new float[sound.Length];
        // The first pass over a loop only fills the reverb, so that the second begins as it ends.
        for (var round = loops ? 0 : 1; round < 2; round++)
        {
            for (var i = 0; i < sound.Length; i++)
            {
                var sum = 0f;
                var time = round * sound.Length + i;
                for (var n = 0; n < echoes.Length; n++)
                {
                    ref var echo = ref echoes[n];
                    ref var cell = ref echo.Line[time % echo.Line.Length];
                    sum += cell;
                    echo.Low = cell * 0.72f + echo.Low * 0.28f;
                    cell = sound[i] + echo.Low * 0.8f;
                }
                foreach (var line in smooth)
                {
                    ref var cell = ref line[time % line.Length];
                    var output = cell - sum;
                    cell = sum + cell * 0.5f;
                    sum = output;
                }
                wet[i] = sum;
            }
        }
        for (var i = 0; i < sound.Length; i++) sound[i] += wet[i] * share * 0.08f;
    }

    static float Average(float[] left, float[] right) =>
        (float)Math.Sqrt(left.Concat(right).Sum(sample => (double)sample * sample) / left.Length / 2 + 1e-12);

    static byte[] Wave(float[] left, float[] right, bool stereo, float gain)
    {
        var end = left.Length;
        while (end > 1 && MathF.Abs(left[end - 1] * gain) + MathF.Abs(right[end - 1] * gain) < 0.0005f) end--;
        var channels = stereo ? 2 : 1;
        var file = new byte[44 + end * channels * 2];
        Header(file, channels);
        for (var i = 0; i < end; i++)
        {
            var at = 44 + i * channels * 2;
            BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(at), Sample(stereo ? left[i] * gain : (left[i] + right[i]) * gain * 0.71f));
            if (stereo) BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(at + 2), Sample(right[i] * gain));
        }
        return file;
    }

    /// <summary>Peaks are rounded off, never cut.</summary>
    static short Sample(float value) => (short)(MathF.Tanh(value * 1.05f) * 31500);

    static void Header(Span<byte> file, int channels)
    {
        "RIFF"u8.CopyTo(file);
        BinaryPrimitives.WriteInt32LittleEndian(file[4..], file.Length - 8);
        "WAVEfmt "u8.CopyTo(file[8..]);
        BinaryPrimitives.WriteInt32LittleEndian(file[16..], 16);
        BinaryPrimitives.WriteInt16LittleEndian(file[20..], 1);
        BinaryPrimitives.WriteInt16LittleEndian(file[22..], (short)channels);
        BinaryPrimitives.WriteInt32LittleEndian(file[24..], Rate);
        BinaryPrimitives.WriteInt32LittleEndian(file[28..], Rate * channels * 2);
        BinaryPrimitives.WriteInt16LittleEndian(file[32..], (short)(channels * 2));
        BinaryPrimitives.WriteInt16LittleEndian(file[34..], 16);
        "data"u8.CopyTo(file[36..]);
        BinaryPrimitives.WriteInt32LittleEndian(file[40..], file.Length - 44);
    }
}
