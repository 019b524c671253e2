namespace Shopvane.Tests;

/// <summary>Listens in place of a sound card, and notes every sound that begins by its file name.</summary>
internal sealed class HeardSounds : ISoundDevice
{
    private readonly Dictionary<AudioSource, int> heard = [];

    public List<(double Time, string Name, float Volume, float Pitch)> All { get; } = [];

    public int Count(string name) => All.Count(sound => sound.Name == name);

    public void Update(IReadOnlyList<AudioSource> playing)
    {
        foreach (var source in playing)
            if (source.Loudness > 0f && (!heard.TryGetValue(source, out var restarts) || restarts != source.Restarts))
            {
                heard[source] = source.Restarts;
                All.Add((Clock.UnscaledTime, Path.GetFileNameWithoutExtension(source.clip!.AssetPath), source.Loudness, source.pitch));
            }
    }
}
