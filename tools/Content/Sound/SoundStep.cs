namespace Veloria.Content;

/// <summary>Music and interface sounds, played from notes.</summary>
static class SoundStep
{
    public static IEnumerable<Job> Jobs(string content) =>
        Jobs(Path.Combine(content, "music"), "*.music", "Music", stereo: true, room: 1, loudness: 0.13f)
            // Leaves room for the sounds of a fight.
            .Concat(Jobs(Path.Combine(content, "music", "fights"), "*.music", "Music", stereo: true, room: 1, loudness: 0.078f))
            .Concat(Jobs(Path.Combine(content, "sounds"), "*.sound", "Sound", stereo: false, room: 0.3f, loudness: 0.1f));

    static IEnumerable<Job> Jobs(string folder, string files, string output, bool stereo, float room, float loudness)
    {
        if (!Directory.Exists(folder)) yield break;
        foreach (var file in Directory.GetFiles(folder, files))
        {
            var name = Path.GetFileNameWithoutExtension(file);
            yield return new Job(output + name, "Sound", [file], job =>
            {
                Score score;
                try { score = new Score(File.ReadAllText(file)); }
                catch (ScoreException fault)
                {
                    job.Problem(file, fault.Line, fault.Message);
                    score = new Score("once\ntune wood c4"); // heard at once as a knock
                }
                job.Write($"{output}/{name}.wav", ScoreRenderer.Render(score, stereo, room, loudness));
            });
        }
    }
}
