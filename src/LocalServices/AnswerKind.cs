namespace Shopvane.LocalServices;

/// <summary>How a stand-in answers, to try the game with faulty services.</summary>
public enum AnswerKind
{
    Right,

    /// <summary>Everything happens twice, as when a request is repeated because its answer was lost.</summary>
    Twice,

    /// <summary>The request is carried out, but the answer comes when nobody waits for it any more.</summary>
    Late,

    /// <summary>What comes back is no valid answer.</summary>
    Wrong,

    Never,
}
