using static Veloria.Client.TypeOfDungeonMap;

namespace Veloria.Client;

public enum TypeOfDungeonMap
{
    Self_Lock, Self_Unlock_Unadd, Self_Unlock_Exploring, Self_Unlock_Risking, Self_Finished,
    Friend_Lock, Friend_Unlock_Unadd, Friend_Unlock_Exploring, Friend_Unlock_Risking, Friend_Finished,
}

/// <summary>One map of the exploration's chain.</summary>
public sealed class MysticalDungeonMap : Component
{
    const int HelpText = 5836, CollapseClip = 0, IdleClip = 1;

    [FromLayout] SceneObject addBtn = null!, popoTips = null!, timeLast = null!, searchingEffect = null!;
    [FromLayout] UILabel popoSay = null!, timeLastLabel = null!;
    public UILabel dungeonName = null!;
    public ShowModel modelRole = null!;
    public UISprite BG = null!;
    [FromLayout] Animation quakeEffect = null!;
    [FromLayout] string[] animationClips = [];
    [FromLayout] Color lockedColor = Color.Black;

    [Fresh] public TypeOfDungeonMap typeOfDungeonMap;

    public static TypeOfDungeonMap CheckMapType(PBMystical map, bool isOwn, long now)
    {
        var own = map switch
        {
            { clear: not 1 } => Self_Lock,
            { overTime: not 0 } when now >= map.overTime => Self_Finished,
            { consume: 0 } => Self_Unlock_Unadd,
            { bollapse: 0, hero: not 0 } => Self_Unlock_Exploring,
            { bollapse: 1 } => Self_Unlock_Risking,
            _ => Self_Lock,
        };
        return isOwn ? own : own + (int)Friend_Lock;
    }

    /// <param name="delayTime">Seconds until it begins to quake, so that the maps don't all move as one.</param>
    public void InitDungeonMap(TypeOfDungeonMap type, float delayTime)
    {
        typeOfDungeonMap = type;
        var look = type >= Friend_Lock ? type - (int)Friend_Lock : type;
        Get<BoxCollider>()!.Enabled = type != Self_Unlock_Unadd;
        addBtn.Active = type == Self_Unlock_Unadd;
        popoTips.Active = look is Self_Unlock_Risking or Self_Finished;
        popoSay.text = Dialogs.Text(look == Self_Finished ? MysticalUI.BackText : HelpText);
        modelRole.Owner.Active = look == Self_Lock;
        timeLast.Active = look is Self_Unlock_Exploring or Self_Unlock_Risking;
        BG.color = look == Self_Lock ? lockedColor : Color.White;
        searchingEffect.Active = look == Self_Unlock_Exploring;
        CancelScheduled();
        quakeEffect.Stop();
        if (look is Self_Unlock_Unadd or Self_Unlock_Risking)
            Schedule(() => quakeEffect.Play(animationClips[look == Self_Unlock_Risking ? CollapseClip : IdleClip]), delayTime);
    }

    public void CountDownTo(long end)
    {
        if (!timeLast.Active) return;
        var finished = typeOfDungeonMap >= Friend_Lock ? Friend_Finished : Self_Finished;
        timeLastLabel.Get<Countdown>()!.Until(end, over: () => InitDungeonMap(finished, 0));
    }
}
