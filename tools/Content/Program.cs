using Veloria.Content;

// Veloria.Content <contentFolder> <outputFolder> --packages <nugetRoot> [--sheet <folder>]
if (args.Length < 4 || args[2] != "--packages")
{
    Console.Error.WriteLine("Usage: Veloria.Content <content folder> <output folder> --packages <NuGet folder> [--sheet <folder for contact sheets>]");
    return 2;
}
var content = Path.GetFullPath(args[0]);
var output = Path.GetFullPath(args[1]);
var code = Path.GetFullPath(Path.Combine(content, "..", "tools", "Content"));
var font = new InterFont(args[3], Path.Combine(code, "Content.csproj"));

Job[] jobs =
[
    .. AtlasStep.Jobs(content, font),
    .. HeadsStep.Jobs(content),
    .. PictureStep.Jobs(content, font),
    .. IconStep.Jobs(content, font),
    .. FontStep.Jobs(font),
    .. SoundStep.Jobs(content),
    .. CopyStep.Jobs(content),
    .. TablesStep.Jobs(content),
];
var cache = Environment.GetEnvironmentVariable("VELORIA_CONTENT_CACHE") is { Length: > 0 } folder ? folder : null;
var problems = new JobRunner(output, code, Path.Combine(content, "..", "Directory.Packages.props"), cache).Run(jobs);
if (args.Length == 6 && args[4] == "--sheet") ContactSheet.Write(output, args[5], font.Cut(500));
return problems == 0 ? 0 : 1;
