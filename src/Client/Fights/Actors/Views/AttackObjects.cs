namespace Veloria.Client;

/// <param name="mDelTime">Steps left.</param>
/// <param name="mBreak">Removed early when the owner's attack is broken off.</param>
public record struct TimeDelObj(SceneObject mObj, int mDelTime, bool mBreak = false);

/// <summary>The effect objects that a unit or pet owns: some last as long as its attack, the others a number of steps.</summary>
public sealed class AttackObjects
{
    readonly List<SceneObject> AtkObjList = [];
    readonly List<TimeDelObj> TimeAtkObjList = [];

    public int Count => AtkObjList.Count + TimeAtkObjList.Count;

    public void AddTimeAtkObj(TimeDelObj timed) => TimeAtkObjList.Add(timed);

    /// <summary>A start effect without a time of its own ends with the attack.</summary>
    public void AddStartEffect(SceneObject effect, EffectInfo row)
    {
        if (row.mEffectTime < 1) AtkObjList.Add(effect);
        else AddTimeAtkObj(new(effect, row.mEffectTime, row.mBreak));
    }

    /// <summary>One fixed step.</summary>
    public void checkTimeDel()
    {
        for (var i = 0; i < TimeAtkObjList.Count; i++) TimeAtkObjList[i] = TimeAtkObjList[i] with { mDelTime = TimeAtkObjList[i].mDelTime - 1 };
        Remove(static timed => timed.mDelTime <= 0);
    }

    public void delAtkObj()
    {
        foreach (var effect in AtkObjList) EffectCopies.Remove(effect);
        AtkObjList.Clear();
    }

    public void ClearAllTimeObj() => Remove(static _ => true);

    public void ClearAllBreakTimeObj() => Remove(static timed => timed.mBreak);

    void Remove(Predicate<TimeDelObj> ended)
    {
        foreach (var timed in TimeAtkObjList)
            if (ended(timed)) EffectCopies.Remove(timed.mObj);
        TimeAtkObjList.RemoveAll(ended);
    }
}
