namespace Shopvane;

/// <summary>Kinds of research points.</summary>
public enum YanJiuDianCategory
{
    研究点数A = 0,
    研究点数B = 1,
    研究点数C = 2,
    研究点数D = 3,
    研究点数E = 4,
}
