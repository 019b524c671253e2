namespace Shopvane;

/// <summary>Plays effects at objects in the world, and clears away finished ones, one per frame.</summary>
public class WQParticleEffectManager : Component
{
    /// <summary>How far effects are moved along the view. Below 0 they come nearer, in front of their object.</summary>
    public float DepthOffset = -64f;

    /// <summary>Whether finished effects are kept to be used again.</summary>
    public bool PoolingEnabled;

    public SceneObject? ParticlePool;

    /// <summary>Effects that can be played by their names.</summary>
    public SceneObject[] ParticlePrefabs = [];

    private readonly Dictionary<string, SceneObject> _particlesDictionary = [];
    private readonly Dictionary<SceneObject, SceneObject> _effects = [];
    private readonly Dictionary<SceneObject, List<SceneObject>> _pools = [];

    public static WQParticleEffectManager? Instance { get; private set; }

    public override void Attached()
    {
        if (GetType() == typeof(WQParticleEffectManager))
            Instance = this;
    }

    public override void Awake()
    {
        foreach (var template in ParticlePrefabs)
            if (template != null && !_particlesDictionary.TryAdd(template.Name, template))
                QxLog.Error($"Two effects are called {template.Name}");
        StartRoutine(Prune());
    }

    public SceneObject? GetPrefab(string name) => _particlesDictionary.GetValueOrDefault(name);

    public SceneObject? Play(SceneObject? t, string? name, Vector3 offset) => name is null ? null : Play(t, GetPrefab(name), offset);

    /// <param name="t">The object that the effect is attached to.</param>
    /// <param name="template">The effect to play.</param>
    /// <param name="offset">The position of the effect, seen from the object.</param>
    public SceneObject? Play(SceneObject? t, SceneObject? template, Vector3 offset)
    {
        if (t == null || template == null)
            return null;
        var effect = TakeFromPool(template) ?? Instantiate(template);
        effect.SetParent(t, keepWorldPose: false);
        effect.LocalPosition = offset;
        if (Camera.Main is { } camera)
        {
            var onScreen = camera.WorldToScreen(effect.Position);
            effect.Position += camera.ScreenToRay(new Vector2(onScreen.X, onScreen.Y)).Direction * DepthOffset;
        }
        effect.Get<ParticleSystem>()?.Play();
        _effects[effect] = template;
        return effect;
    }

    public static void Stop(SceneObject? go)
    {
        if (go == null || go.Get<ParticleSystem>() is not { } particles)
            return;
        particles.Clear();
        particles.Stop();
    }

    private SceneObject? TakeFromPool(SceneObject template)
    {
        if (!_pools.TryGetValue(template, out var idle))
            return null;
        while (idle.Count > 0)
        {
            var effect = idle[^1];
            idle.RemoveAt(idle.Count - 1);
            if (effect != null)
                return effect;
        }
        return null;
    }

    private IEnumerator Prune()
    {
        while (true)
        {
            var all = _effects.Keys.ToArray();
            yield return null;
            foreach (var effect in all)
            {
                Prune(effect);
                yield return null;
            }
        }
    }

    private void Prune(SceneObject effect)
    {
        var isGone = effect == null;
        if (!isGone && effect!.GetAllInChildren<ParticleSystem>().Exists(static p => p.IsPlaying || p.Count > 0))
            return;
        if (!_effects.Remove(effect!, out var template) || isGone)
            return;
        if (!PoolingEnabled)
        {
            Destroy(effect);
            return;
        }
        if (!_pools.TryGetValue(template, out var idle))
            _pools[template] = idle = [];
        idle.Add(effect!);
        effect!.SetParent(ParticlePool.Alive() ?? Owner, keepWorldPose: false);
    }
}
