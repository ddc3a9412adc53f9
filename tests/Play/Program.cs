using Veloria.Engine.Raylib;
using Veloria.Play;

Memory.Keep();
var commands = typeof(ICommand).Assembly.GetTypes()
    .Where(static type => type is { IsAbstract: false } && type.IsAssignableTo(typeof(ICommand)))
    .Select(static type => (ICommand)Activator.CreateInstance(type)!)
    .OrderBy(static command => command.Name, StringComparer.Ordinal)
    .ToList();
var chosen = commands.Find(command => command.Name == args.FirstOrDefault());
if (chosen == null)
{
    foreach (var command in commands.Where(static command => command.Usage != "")) Console.Error.WriteLine(command.Usage + "\n");
    return 2;
}
try { return chosen.Run(new(args, chosen.Usage)); }
catch (UsageException fault)
{
    Console.Error.WriteLine($"{fault.Message}\n\n{chosen.Usage}");
    return 2;
}
