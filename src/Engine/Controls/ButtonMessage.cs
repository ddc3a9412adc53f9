namespace Veloria.Engine;

/// <summary>Calls one operation when its object is released, for controls that a layout binds to an operation by name.</summary>
public sealed class ButtonMessage : Component
{
    [RootByDefault] public SceneObject? target;
    public string functionName = "";

    public void OnPress(bool down)
    {
        if (!down && Enabled && functionName.Length > 0 && !World.Service<PointerEvents>().IsCancelled) target?.Send(functionName, Owner);
    }
}
