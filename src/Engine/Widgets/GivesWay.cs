namespace Shopvane.Engine;

/// <summary>Its object only greets: a touch on it is meant for the button that lies right behind it, if there is one.</summary>
public class GivesWay : Component;
