namespace Shopvane;

/// <summary><see cref="RemoveArrowAction"/> by its older name.</summary>
public class HideWorldArrowAction(WQProtoAction data) : RemoveArrowAction(data);
