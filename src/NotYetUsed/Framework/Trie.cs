namespace Shopvane;

/// <summary>Finds all words that begin alike, in upper or lower case. Each word carries a text.</summary>
public sealed class Trie
{
    public readonly Node Root = new();

    public Trie()
    {
    }

    public Trie(IEnumerable<string> words)
    {
        foreach (var word in words)
            AddWord(word, "");
    }

    /// <summary>Adding a word again replaces its text.</summary>
    public void AddWord(string word, string custom_data)
    {
        if (word.Length == 0)
            return;
        var node = Root;
        foreach (var letter in word)
        {
            var edge = char.ToLowerInvariant(letter);
            if (!node.edges.TryGetValue(edge, out var next))
                node.edges[edge] = next = new Node();
            node = next;
        }
        (node.Word, node.CustomData) = (word, custom_data);
    }

    /// <summary>All words with this beginning. A word comes before those that continue it.</summary>
    public List<KeyValuePair<string, string>> FindWordsWithPrefix(string prefix)
    {
        var words = new List<KeyValuePair<string, string>>();
        var node = Root;
        foreach (var letter in prefix)
            if (!node.edges.TryGetValue(char.ToLowerInvariant(letter), out node!))
                return words;
        FindWordsFromNode(node, words);
        return words;
    }

    private static void FindWordsFromNode(Node node, List<KeyValuePair<string, string>> words)
    {
        if (node.IsTerminal)
            words.Add(new(node.Word!, node.CustomData!));
        foreach (var next in node.edges.Values)
            FindWordsFromNode(next, words);
    }

    public sealed class Node
    {
        /// <summary>The nodes of the next letters, in lower case.</summary>
        public readonly OrderedDictionary<char, Node> edges = [];

        /// <summary>The word that ends here, as it was added, or null.</summary>
        public string? Word;

        public string? CustomData;

        public bool IsTerminal => Word != null;
    }
}
