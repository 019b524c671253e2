namespace Shopvane;

/// <summary>Two figures who talk in a story, and the animation that each of them plays.</summary>
[Authored]
public class DiaLogObj
{
    public SceneObject? A;
    public int A_actionID;
    public SceneObject? B;
    public int B_actionID;
}
