namespace Shopvane;

/// <summary>A deck that is dealt to its last card and then shuffled.</summary>
public class CardDeck(ProtoDeckOfCards record)
{
    /// <summary>The smallest deck that can be shuffled.</summary>
    private const int SmallestDeck = 3;

    private FullCycle? cycle;

    public int DeckSize { get; private set; } = record.deckSize;

    public int RandomSeed { get; private set; }

    /// <summary>Cards dealt since the last shuffle.</summary>
    public int UseCount { get; private set; }

    private FullCycle Cycle => cycle ??= new FullCycle(RandomSeed, DeckSize, UseCount);

    public void Restore(int seed, int size, int used) =>
        (RandomSeed, DeckSize, UseCount, cycle) = (seed, size < SmallestDeck ? record.deckSize : size, used, null);

    public void GenerateDeck() => cycle = new FullCycle(RandomSeed, DeckSize, UseCount);

    public string GetNextCard()
    {
        var card = GetNextCardInternal(Cycle.NextInt() / (float)DeckSize);
        if (++UseCount >= DeckSize)
        {
            (RandomSeed, UseCount) = ((RandomSeed + record.cards.Length) % DeckSize, 0);
            GenerateDeck();
        }
        return card.item ?? "";
    }

    public string PeekNextCard() => GetNextCardInternal(Cycle.PeekInt() / (float)DeckSize).item ?? "";

    /// <param name="roll">From 0 up to, but not including, 1.</param>
    private ProtoRandomCard GetNextCardInternal(float roll)
    {
        var sum = record.cards.Sum(static card => card.chance);
        foreach (var card in record.cards)
            if ((roll -= card.chance / sum) < 0f)
                return card;
        return record.cards[^1];
    }
}
