namespace Shopvane;

/// <summary>The same by its older name.</summary>
public class HideWorldArrowAction(WQProtoAction data) : RemoveArrowAction(data);
