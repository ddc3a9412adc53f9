namespace Veloria.Client;

/// <summary>Puts the figure that the layout names into the <see cref="ShowModel"/> beside it. It is loaded when it is first shown.</summary>
public sealed class FixedFigure : Component
{
    [FromLayout] int role;

    protected override void FirstFrame() => Get<ShowModel>()?.AddShowModel(role, "RoleUI/", 0);
}
