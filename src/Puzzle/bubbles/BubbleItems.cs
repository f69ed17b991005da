namespace Puzzle;

/// <summary>The boosters that a level can list.</summary>
public enum BubbleItems { None, Rainbow, Superguide, Fire, Lightning, Firecracker }
