namespace Vap;

/// <summary>Why a place for an ad stays empty, and when it may be asked for again.</summary>
public sealed record AdError(string SlotName, string ErrorMessage, string? UnfulfilledBitmask, DateTime NextAvailableTimeUTC);
