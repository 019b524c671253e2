namespace Shopvane.LocalServices;

/// <summary>How a stand-in answers.</summary>
public enum AnswerKind
{
    Right,

    /// <summary>It obeys twice, as when a request is repeated because its answer was lost.</summary>
    Twice,

    /// <summary>It obeys, but answers when nobody waits any more.</summary>
    Late,

    /// <summary>With something that is no answer.</summary>
    Wrong,

    Never,
}
