namespace Puzzle;

/// <summary>The six colours. The numbers stand in the level files.</summary>
public enum BubbleColor { Red, Green, Blue, Yellow, Purple, Orange }
