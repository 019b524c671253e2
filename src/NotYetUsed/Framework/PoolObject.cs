namespace Shopvane;

/// <summary>Dots that are used again instead of being made anew.</summary>
/// <param name="ResetAction">Called for each dot when all are taken back.</param>
/// <param name="OnetimeInitAction">Called for a dot when it is handed out.</param>
public sealed class PoolObject(Action<SceneObject>? ResetAction = null, Action<SceneObject>? OnetimeInitAction = null)
{
    private const string Template = "prefabs/mainmenuscene/dian";

    private readonly List<SceneObject> m_objectList = [];
    private int m_nextAvailableIndex;

    public SceneObject New()
    {
        if (m_nextAvailableIndex == m_objectList.Count)
            m_objectList.Add(EngineObject.Instantiate(Assets.Load<SceneObject>(Template)!));
        var next = m_objectList[m_nextAvailableIndex++];
        OnetimeInitAction?.Invoke(next);
        return next;
    }

    /// <summary>Takes all dots back.</summary>
    public void ResetAll()
    {
        if (ResetAction is not null)
            m_objectList.ForEach(ResetAction);
        m_nextAvailableIndex = 0;
    }

    /// <summary>Adds a dot that was made elsewhere.</summary>
    public void Push(SceneObject t) => m_objectList.Add(t);
}
