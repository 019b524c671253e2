/*
 * Component that the template tests fill from XML; OnOpened keeps its argument in log, so that a
 * test can read it.
 */
using System.Numerics;

namespace Shopvane.Tests;

public sealed class TemplateDoor : Component
{
    public int width;
    public string? title;
    public SceneObject? handle;
    public TemplateDoor? next;
    public Vector2[] corners = [];
    public List<TemplatePrice> prices = [];
    public Callback? opened;
    [Runtime] public string? log;

    [Callable]
    public void OnOpened(string by) => log = by;
}
