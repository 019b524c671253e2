using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>A message in a conversation.</summary>
/// <param name="Number">Later messages have higher numbers.</param>
/// <param name="Meta">Data that was sent along with the text.</param>
/// <param name="Time">When it was said, in Unix seconds.</param>
public sealed record LocalMessage(long Number, string From, string Text, OrderedMap Meta, double Time);
