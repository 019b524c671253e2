using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Something that was said.</summary>
/// <param name="Number">A later one has a higher number.</param>
/// <param name="Meta">What came along.</param>
/// <param name="Time">In Unix seconds.</param>
public sealed record LocalMessage(long Number, string From, string Text, OrderedMap Meta, double Time);
