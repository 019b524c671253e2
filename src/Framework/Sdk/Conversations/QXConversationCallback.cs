namespace QX.Vdk;

/// <param name="data">The service's answer; null after a failure.</param>
/// <param name="errorMessage">The reason of a failure; null after a success.</param>
public delegate void QXConversationCallback(OrderedMap? data, string? errorMessage);
