using System.Numerics;

namespace Veloria.Client;

// Bullets, bombs and what else the units put on the field.
partial class FightRender
{
    public readonly List<EffectObj> EffectList = [];

    // Those that come or go while the list above is being walked.
    readonly List<EffectObj> NewEffectList = [], DelEffectList = [];

    int VEffectID;

    public void addEffect(EffectObj ei) => Adopt(ei, EffectList);

    /// <summary>For a bullet that another one makes: it flies from the next step on.</summary>
    public void addNewEffect(EffectObj ei) => Adopt(ei, NewEffectList);

    void Adopt(EffectObj bullet, List<EffectObj> list)
    {
        bullet.tmpId = ++VEffectID;
        addEffectInManager(bullet.Owner);
        list.Add(bullet);
        Recorder?.AddEffect(bullet, isCreate: true);
    }

    /// <summary>Keeps an object that is only to be seen until the fight is over, at the latest.</summary>
    public void addEffectInManager(SceneObject ei) => ei.SetParent(EffectManager, keepWorld: true);

    public void addDelEffect(EffectObj ei) => DelEffectList.Add(ei);

    void delEffect()
    {
        foreach (var bullet in DelEffectList)
        {
            Recorder?.AddEffect(bullet, isCreate: false);
            EffectList.Remove(bullet);
            bullet.Destroy();
        }
        DelEffectList.Clear();
    }

    public void delAllEffect()
    {
        foreach (var bullet in EffectList)
        {
            Recorder?.AddEffect(bullet, isCreate: false);
            bullet.Destroy();
        }
        EffectList.Clear();
    }

    /// <param name="dam">Below 0 for a heal.</param>
    /// <param name="bMine">The side of whoever was hit.</param>
    public void addDamFont(Vector3 point, long dam, int atkType, bool bMine, bool bMiss)
    {
        if (FontManager != null) DamageNumbers.Show(FontManager, point, dam, atkType, bMine, bMiss);
    }
}
