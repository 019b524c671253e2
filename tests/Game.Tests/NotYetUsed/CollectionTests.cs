/*
 * Checks two helpers that need no scene: typed reading from untyped tables, where unsuitable
 * entries are mostly skipped or replaced by a default, and a prefix search over words.
 */
using System.Collections;

namespace Shopvane.NotYetUsedTests;

public class CollectionTests
{
    [Fact]
    public void TypedValuesAreExtractedFromUntypedTables()
    {
        var table = new Hashtable
        {
            ["texts"] = new Hashtable { ["a"] = "1.5", ["b"] = "x", ["c"] = "2", [7] = "3" },
            ["floats"] = new Hashtable { ["a"] = 2.9f, ["b"] = 1 },
            ["number"] = 42,
            ["text"] = " 42 ",
            ["list"] = new ArrayList { "one", null },
        };
        // "x" is no number and the key 7 is no string, so only "a" and "c" remain.
        UntypedCollectionManglers.GetDictionary(table, "texts", out SODictionary<float> floats, valuesAreStrings: true);
        // Read as whole numbers, "1.5" does not parse and is dropped instead of being rounded.
        UntypedCollectionManglers.GetDictionary(table, "texts", out Dictionary<string, int> whole, valuesAreStrings: true);
        // Here 2.9f is cut to 2, while the boxed integer under "b" is left out because it is not a
        // float.
        UntypedCollectionManglers.GetDictionary(table, "floats", out Dictionary<string, int> cut, valuesAreStrings: false);
        UntypedCollectionManglers.GetList(table, "list", out var list);

        Assert.Equal((2, 1.5f, 2f), (floats.Count, floats["a"], floats["c"]));
        Assert.Equal([new("c", 2)], whole);
        Assert.Equal([new("a", 2)], cut);
        Assert.Equal(["one", null], list);
        Assert.Equal(42, UntypedCollectionManglers.GetInt32FromString(table, "text"));
        // The stored value is an int rather than a text, so the result is the default 0, not 42.
        Assert.Equal(0, UntypedCollectionManglers.GetInt32FromString(table, "number"));
        Assert.Equal(0, UntypedCollectionManglers.GetInt32FromString(null, "text"));
        Assert.Equal(42, UntypedCollectionManglers.Get<int>(table, "number"));
        Assert.Null(UntypedCollectionManglers.Get<IEnumerable>(table, "list"));
        var pairs = UntypedCollectionManglers.CastKVP<string, float>(new Hashtable { ["a"] = "not a number" });
        // The cast is lazy: the unsuitable value throws only once the pairs are enumerated.
        Assert.Throws<InvalidCastException>(() => pairs.ToList());
    }

    [Theory]
    [InlineData("AP", "Apple,apricot")]
    [InlineData("car", "car,cart")]
    [InlineData("d", "")]
    [InlineData("", "Apple,apricot,banana,car,cart")]
    public void TrieFindsWordsByPrefix(string prefix, string words)
    {
        var trie = new Trie(["Apple", "apricot", "banana", "cart"]);
        // Added after "cart" but found before it, so results come in alphabetical order, not in
        // order of insertion.
        trie.AddWord("car", "four wheels");
        Assert.Equal(words, string.Join(",", trie.FindWordsWithPrefix(prefix).Select(found => found.Key)));
    }
}
