namespace Shopvane;

/// <summary>
/// Prizes that are dealt like cards: the rare ones of a deck are certain to come, but nobody knows when. Closing the game doesn't shuffle the deck.
/// </summary>
public class DecksOfCardsManager : Component, IUserBlobCallbacks2
{
    public Dictionary<string, CardDeck> decks { get; } = [];

    public static DecksOfCardsManager? Instance { get; private set; }

    public override void Attached()
    {
        if (GetType() == typeof(DecksOfCardsManager))
            Instance = this;
    }

    public override void Awake() => WQEngineNotifications.GameDidLoad += OnGameLoaded;

    public override void Start()
    {
        foreach (var record in WQProtoDatabase.All<ProtoDeckOfCards>())
            decks.TryAdd(record.id, new CardDeck(record));
    }

    public override void OnDestroy() => WQEngineNotifications.GameDidLoad -= OnGameLoaded;

    /// <summary>Deals the next card of a deck; empty when there is no such deck.</summary>
    public string GetNextRoll(string deckId) => decks.GetValueOrDefault(deckId)?.GetNextCard() ?? "";

    /// <summary>The card that the next draw will give.</summary>
    public string PeekNextRoll(string deckId) => decks.GetValueOrDefault(deckId)?.PeekNextCard() ?? "";

    public BlobSaveDictionary? GetBlobDataToSave()
    {
        var saved = new BlobSaveDictionary();
        foreach (var (id, deck) in decks)
            saved.Add(id, new BlobSaveDictionary { { "rs", deck.RandomSeed }, { "ds", deck.DeckSize }, { "uc", deck.UseCount } });
        return saved;
    }

    public void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        foreach (var (id, deck) in decks)
            if (QXUtil.GetDictionary(membersAndValues, id) is { } saved)
                deck.Restore(QXUtil.GetOrDefault(saved, "rs", 0), QXUtil.GetOrDefault(saved, "ds", 0), QXUtil.GetOrDefault(saved, "uc", 0));
    }

    private void OnGameLoaded()
    {
        foreach (var deck in decks.Values)
            deck.GenerateDeck();
    }
}
