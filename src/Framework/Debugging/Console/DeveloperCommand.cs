namespace Shopvane;

/// <param name="Usage">The command's name, followed by its arguments.</param>
/// <param name="Help">What the command does.</param>
/// <param name="Run">Gets the words that were typed after the name, in lower case.</param>
public sealed record DeveloperCommand(string Usage, string Help, Action<string[]> Run);
