namespace Shopvane.Engine;

/// <summary>A touch on its object is meant for the button right behind it, if there is one. The object itself only answers with a greeting.</summary>
public class GivesWay : Component;
