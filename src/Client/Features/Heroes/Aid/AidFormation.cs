namespace Veloria.Client;

/// <summary>The stand of one aid slot on the ring: a hero, a free place or a lock.</summary>
public sealed class AidFormation : Component
{
    public ShowModel showModel = null!;
    [FromLayout] SceneObject unOpenObj = null!, addObj = null!;

    public void AddShowModel(int id)
    {
        showModel.AddShowModel(id, "RoleUI/", GameClient.Instance.HeroData.GetValueOrDefault(id)?.suits ?? 0);
        unOpenObj.Active = addObj.Active = false;
    }

    public void RemoveModel() => showModel.RemoveModel();

    public void SetUnOpen()
    {
        RemoveModel();
        unOpenObj.Active = true;
        addObj.Active = false;
    }

    public void SetUnAddHero() => (unOpenObj.Active, addObj.Active) = (false, true);
}
