// Types that the events name and whose real classes are on their way: whoever lands the real one deletes its line here.
namespace Shopvane;

public partial class WQActionSequence;
