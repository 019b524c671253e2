namespace Vap;

/// <summary>Why a place for an ad stays empty, and when to ask for it again.</summary>
public sealed record AdError(string SlotName, string ErrorMessage, string? UnfulfilledBitmask, DateTime NextAvailableTimeUTC);
