namespace Veloria.Engine;

/// <summary>A non-public field that layouts set and copies take over, as they do with public ones.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class FromLayoutAttribute : Attribute;

/// <summary>A non-public field whose value a copy of the component takes over, as it does with public fields.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class KeepAttribute : Attribute;

/// <summary>A public field that a copy starts afresh and that no layout may set.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class FreshAttribute : Attribute;

/// <summary>A plain class that layouts can write as a nested record; every copy of a component gets its own.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class LayoutRecordAttribute : Attribute;
