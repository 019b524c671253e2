namespace Shopvane.Engine;

/// <summary>The build of an adult, child or elder: overall scale, scale of the head, and how far the back is bent.</summary>
internal readonly record struct FigureBody(float Scale, float Head, float Lean)
{
    public static readonly FigureBody Adult = new(1f, 1f, 0f);
}
