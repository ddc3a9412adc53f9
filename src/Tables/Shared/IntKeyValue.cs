namespace Veloria.Tables;

/// <summary>A pair of numbers, mostly an attribute and its value or an item and its count.</summary>
public sealed record IntKeyValue(int key, int value);
