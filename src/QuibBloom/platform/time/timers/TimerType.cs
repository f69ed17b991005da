namespace QorvModule.TimeUtility;

/// <summary>Names a timer. Features derive their own kinds; two with the same number are the same timer.</summary>
public class TimerType(int val, string name) : EnumAlt<TimerType>(val, name);
