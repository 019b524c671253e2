namespace QX.Vdk;

/// <param name="data">What the service answers.</param>
/// <param name="errorMessage">Why it doesn't; null after a success.</param>
public delegate void QXConversationCallback(OrderedMap? data, string? errorMessage);
