namespace Shopvane.LocalServices;

/// <summary>Somebody in the neighbourhood, with a market and a farm.</summary>
/// <param name="Farm">The number by which friends visit the farm; null for who lets nobody in.</param>
internal sealed record LocalTownsman(ulong Id, string? Farm, string Name, int Face, int Level, int Praise)
{
    /// <summary>From 0 to 1, another one each day, and always the same on one day.</summary>
    public float Luck(int day)
    {
        // A plain product of both would let everybody's luck rise and fall together.
        var mixed = (uint)Id * 2654435761u ^ (uint)day * 2246822519u;
        mixed = (mixed ^ mixed >> 15) * 3266489917u;
        return (mixed >> 16) / 65535f;
    }
}
