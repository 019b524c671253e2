/*
 * Record filled from a Price element in the prices of TemplateDoor.
 */
namespace Shopvane.Tests;

[Authored]
public sealed class TemplatePrice
{
    public string item = "";
    public int count;
    public SceneObject? shownAt;
}
