namespace Shopvane;

/// <summary>A start-up routine. Two of them are equal when they call the same method of the same object.</summary>
public delegate IEnumerator WQInitializerCoroutine();
