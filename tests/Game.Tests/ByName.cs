using Xunit.Sdk;
using Xunit.v3;

namespace Shopvane.Tests;

/// <summary>Classes run by name and their tests as they are written: otherwise each checkout has an order of its own, and a fault shows in one alone.</summary>
public sealed class ByName : ITestCollectionOrderer
{
    public IReadOnlyCollection<T> OrderTestCollections<T>(IReadOnlyCollection<T> testCollections)
        where T : ITestCollection => [.. testCollections.OrderBy(static one => one.TestCollectionDisplayName, StringComparer.Ordinal)];
}
