namespace Shopvane.Tests;

/// <summary>Listens in place of a sound card, and notes every sound that begins by its file name.</summary>
internal sealed class HeardSounds : ISoundDevice
{
    private readonly Dictionary<AudioSource, int> rounds = [];

    public List<(double Time, string Name, float Volume)> All { get; } = [];

    public int Count(string name) => All.Count(sound => sound.Name == name);

    public void Update(IReadOnlyList<AudioSource> playing)
    {
        foreach (var source in playing)
            if (source.Loudness > 0f && (!rounds.TryGetValue(source, out var round) || round != source.Round))
            {
                rounds[source] = source.Round;
                All.Add((Clock.UnscaledTime, Path.GetFileNameWithoutExtension(source.clip!.AssetPath), source.Loudness));
            }
    }
}
