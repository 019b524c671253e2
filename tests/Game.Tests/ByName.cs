using Xunit.Sdk;
using Xunit.v3;

namespace Shopvane.Tests;

/// <summary>Runs test classes by name and tests in the order of the file. Otherwise the order differs from checkout to checkout.</summary>
public sealed class ByName : ITestCollectionOrderer
{
    public IReadOnlyCollection<T> OrderTestCollections<T>(IReadOnlyCollection<T> testCollections)
        where T : ITestCollection => [.. testCollections.OrderBy(static one => one.TestCollectionDisplayName, StringComparer.Ordinal)];
}
