using Veloria.Content;

// Veloria.Content <contentFolder> <outputFolder> --packages <nugetRoot> [--sheet <folder>]
if (args.Length < 4 || args[2] != "--packages")
{
    Console.Error.WriteLine("Usage: Veloria.Content <content folder> <output folder> --packages <NuGet folder> [--sheet <folder for contact sheets>]");
    return 2;
}
var content = Path.GetFullPath(args[0]);
var output = Path.GetFullPath(args[1]);
var letters = new InterFont(args[3]);
var code = Path.Combine(content, "..", "tools", "Content");

Job[] jobs =
[
    .. AtlasStep.Jobs(content, letters),
    .. HeadsStep.Jobs(content),
    .. PictureStep.Jobs(content, letters),
    .. FontStep.Jobs(letters),
    .. SoundStep.Jobs(content),
    .. CopyStep.Jobs(content),
    .. TablesStep.Jobs(content),
];
var problems = new Workshop(output, code).Run(jobs);
if (args.Length == 6 && args[4] == "--sheet") ContactSheet.Write(output, args[5]);
return problems == 0 ? 0 : 1;
