using System.Numerics;
using static Veloria.Tables.EffectAddPos;

namespace Veloria.Client;

/// <summary>Why an effect is put on a body; it decides how long the effect stays.</summary>
public enum EffectAddType { EffectAdd_ActAdd, EffectAdd_DamAdd, EffectAdd_StateAdd, EffectAdd_ResultAdd }

/// <summary>The effects that show one buff or debuff.</summary>
public sealed class StateLook
{
    public List<SceneObject> mStateEffectList { get; } = [];
}

// Effects on and around a unit. An id without a row or without a loaded asset is skipped.
partial class UnitView
{
    /// <summary>Values of <see cref="EffectInfo.mAddAni"/>: what a placed effect does with the unit.</summary>
    const int Colours = 1, TiesLines = 2, FitsBody = 3, ColoursAndFits = 4;

    /// <summary>Values of <see cref="EffectInfo.mCreateType"/>.</summary>
    const int OnlyForLed = 1, NotForLed = 2;

    /// <summary>The state whose tint is on the figure.</summary>
    StateLook? addMeshState;

    /// <summary>What an attack shows when it starts.</summary>
    /// <param name="ids">Effect rows.</param>
    /// <param name="led">The player steers this unit.</param>
    public void addStartEffects(IReadOnlyList<int> ids, bool led)
    {
        for (var i = 0; i < ids.Count; i++)
        {
            if (!EffectCopies.Find(ids[i], out var row, out var asset) || row.mCreateType == (led ? NotForLed : OnlyForLed)) continue;
            if (row.mEffectAddPos == Effect_Body)
            {
                addBodyEffect(asset, row, EffectAddType.EffectAdd_ActAdd);
                continue;
            }
            var effect = MakeFree(asset, row, centred: true);
            EffectCopies.Face(effect, Left);
            effect.Scale *= Enlargement;
            if (row.mAddAni is Colours or TiesLines) Apply(effect, row);
            Objects.AddStartEffect(effect, row);
        }
    }

    /// <summary>What a hit, a jump or a death shows.</summary>
    /// <param name="damList">Effect rows.</param>
    /// <param name="hitPoint">Where the blow landed.</param>
    /// <param name="bCheckBreak">Effects marked so go when the unit's attack is broken off.</param>
    /// <param name="resists">The unit shrugs hits off, and doesn't flash.</param>
    public void addDamEffect(IReadOnlyList<int> damList, Vector3 hitPoint, bool bCheckBreak, bool resists = false)
    {
        for (var i = 0; i < damList.Count; i++)
        {
            if (!EffectCopies.Find(damList[i], out var row, out var asset)) continue;
            if (row.mEffectAddPos == Effect_Body)
            {
                addBodyEffect(asset, row, EffectAddType.EffectAdd_DamAdd, resists: resists);
                continue;
            }
            var effect = MakeFree(asset, row, centred: false);
            if (row.mEffectAddPos != Effect_HitPoint) EffectCopies.Face(effect, Left);
            else
            {
                // The effect's own turn cancels the unit's, so it keeps its orientation and takes only the unit's scale.
                effect.Position = new(effect.Position.X, hitPoint.Y + Raised, hitPoint.Z);
                if (!Left) effect.Scale = LeftRoleScale;
            }
            Apply(effect, row);
            Objects.AddTimeAtkObj(new(effect, row.mEffectTime, bCheckBreak && row.mBreak));
        }
    }

    /// <summary>The glow of a delayed heal.</summary>
    public void ShowHeal()
    {
        if (EffectCopies.Find(Global.AddHPEffectID, out var row, out var asset)) addBodyEffect(asset, row, EffectAddType.EffectAdd_DamAdd);
    }

    /// <summary>What a state shows until its look is given to <see cref="delStateObj"/>; null for a state that shows nothing.</summary>
    public StateLook? addStateEffects(IReadOnlyList<int> ids)
    {
        StateLook? look = null;
        for (var i = 0; i < ids.Count; i++)
        {
            if (!EffectCopies.Find(ids[i], out var row, out var asset)) continue;
            look ??= new();
            if (row.mEffectAddPos == Effect_Body) addBodyEffect(asset, row, EffectAddType.EffectAdd_StateAdd, look);
            else look.mStateEffectList.Add(MakeFree(asset, row, centred: true));
        }
        return look;
    }

    public void delStateObj(StateLook look, bool alive)
    {
        foreach (var effect in look.mStateEffectList) EffectCopies.Remove(effect);
        look.mStateEffectList.Clear();
        if (addMeshState != look) return;
        addMeshState = null;
        delMeshAni(alive);
    }

    void addResultEffect(bool bWin)
    {
        foreach (var id in bWin ? role.mWinEffectList : role.mFailEffectList)
        {
            if (!EffectCopies.Find(id, out var row, out var asset)) continue;
            if (row.mEffectAddPos == Effect_Body)
            {
                addBodyEffect(asset, row, EffectAddType.EffectAdd_ResultAdd);
                continue;
            }
            var effect = MakeFree(asset, row, centred: false);
            EffectCopies.Face(effect, Left);
            if (row.mAddAni is Colours or TiesLines) Apply(effect, row);
            effect.Destroy(row.mEffectTime * Time.Step);
        }
    }

    /// <summary>Attaches a copy of an effect to each body point that its row names.</summary>
    public void addBodyEffect(SceneObject effectObj, EffectInfo ei, EffectAddType addtype, StateLook? si = null, bool resists = false)
    {
        for (var i = 0; i < ei.mEffectBodyPosList.Count; i++)
        {
            var effect = Attach(effectObj, ei, ei.mEffectBodyPosList[i]);
            switch (addtype)
            {
                case EffectAddType.EffectAdd_ActAdd: Objects.AddStartEffect(effect, ei); break;
                case EffectAddType.EffectAdd_DamAdd: Objects.AddTimeAtkObj(new(effect, ei.mEffectTime)); break;
                case EffectAddType.EffectAdd_StateAdd: si?.mStateEffectList.Add(effect); break;
                default: effect.Destroy(ei.mEffectTime * Time.Step); break;
            }
            if (ei.mAddAni != Colours) Apply(effect, ei);
            else if (addtype == EffectAddType.EffectAdd_StateAdd)
            {
                AddStateMeshAni(effect);
                addMeshState = si;
            }
            else if (i == 0 && !(resists && addtype == EffectAddType.EffectAdd_DamAdd)) AddMeshAni(effect);
        }
    }

    SceneObject Attach(SceneObject asset, EffectInfo row, EffectBodyPos where)
    {
        if (BodyPoint((int)where) is { } bone)
        {
            var onBone = EffectCopies.Make(asset, bone, row.mEffectBodyMove);
            onBone.Scale = asset.Scale * EffectCopies.RightScale;
            return onBone;
        }
        var up = where switch { EffectBodyPos.Body_BodyMid => role.mBodyHight / 2, EffectBodyPos.Body_BodyHead => role.mBodyHight, _ => 0 };
        return EffectCopies.Make(asset, root, row.mEffectBodyMove + new Vector3(0, up, 0));
    }

    SceneObject? BodyPoint(int index) => index >= 0 && index < BodyPosList.Count ? BodyPosList[index] : null;

    /// <summary>An effect that stays where the unit is now; with <paramref name="centred"/> it may ask for the middle of the screen.</summary>
    SceneObject MakeFree(SceneObject asset, EffectInfo row, bool centred)
    {
        var at = root.Position with { X = EffectCopies.Depth(row, root.Position.X) };
        if (row.mEffectAddPos == Effect_BodyHead) at.Y += role.mBodyHight;
        if (centred && row.mEffectAddPos == Effect_SceneMid) at = new(at.X, 0, StartScene.MainCamera.Owner.Position.Z);
        return EffectCopies.Make(asset, effectHolder, at);
    }

    void Apply(SceneObject effect, EffectInfo row)
    {
        if (row.mAddAni is Colours or ColoursAndFits) AddMeshAni(effect);
        if (row.mAddAni == TiesLines)
            foreach (var line in effect.AllBelow<LineRenderPos>()) line.TargetPos = BodyPoint(line.BodyPos) ?? root;
        if (row.mAddAni is FitsBody or ColoursAndFits)
            foreach (var piece in effect.AllBelow<ChangeEffectScale>()) piece.Owner.Scale = new(role.mBodyWidth / piece.baseScale);
    }
}
