namespace Veloria.Client;

/// <summary>The stand of one aid slot on the ring: a hero, a free place or a lock.</summary>
public sealed class AidFormation : Component
{
    public ShowModel showModel = null!;
    [FromLayout] SceneObject unOpenObj = null!, addObj = null!;

    /// <summary>Without a figure it reaches over the stone and its sign only, and so leaves the neighbours theirs.</summary>
    [FromLayout] BoxCollider touch = null!;
    [FromLayout] float emptyHeight, figureHeight;

    public void AddShowModel(int id)
    {
        showModel.AddShowModel(id, "RoleUI/", GameClient.Instance.HeroData.GetValueOrDefault(id)?.suits ?? 0);
        unOpenObj.Active = addObj.Active = false;
        ReachUp(figureHeight);
    }

    public void RemoveModel()
    {
        showModel.RemoveModel();
        ReachUp(emptyHeight);
    }

    public void SetUnOpen()
    {
        RemoveModel();
        unOpenObj.Active = true;
        addObj.Active = false;
    }

    public void SetUnAddHero() => (unOpenObj.Active, addObj.Active) = (false, true);

    void ReachUp(float height)
    {
        touch.size = touch.size with { Y = height };
        touch.centre = touch.centre with { Y = height / 2 };
    }
}
