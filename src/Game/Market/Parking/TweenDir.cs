namespace Shopvane;

/// <summary>On which side of its window a pop-up's tail is.</summary>
public enum TweenDir
{
    left = 0,
    right = 1,
}
