namespace Shopvane;

/// <param name="Usage">Its name, and then what it takes.</param>
/// <param name="Help">What it does.</param>
/// <param name="Run">Gets what was typed after the name, in small letters.</param>
public sealed record DeveloperCommand(string Usage, string Help, Action<string[]> Run);
