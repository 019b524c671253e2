/*
 * Sets the object's active state in Awake from the flag that matches the platform's name; unlisted
 * names use Other.
 */
namespace Shopvane;

/// <summary>Shows its object on some platforms only.</summary>
public class VisibleOnPlatform : Component
{
    public bool AndroidExceptAmazon, Amazon, IOS, Other;

    public override void Awake() => Owner.Active = GameHelper.PlatformId switch
    {
        "Android" => AndroidExceptAmazon,
        "Amazon" => Amazon,
        "iOS" => IOS,
        _ => Other,
    };
}
