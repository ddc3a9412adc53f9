using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Tests;

// Lists can be pulled by their buttons, and a button that was only pulled doesn't act.
partial class ScreenCheck
{
    /// <summary>Held down, they show a tip, which their release has to close, even after a drag.</summary>
    static readonly string[] tipHolders = ["Item_", "childItem_", "IntroduceItem_", "SkillItem", "hero_", "reward_choose_"];

    /// <summary>Buttons by which a list can't be pulled, or which act although it was.</summary>
    static IEnumerable<string> ListButtons()
    {
        foreach (var list in UIManager.UIManagerObj.AllBelow<UIDraggablePanel>())
        {
            if (!list.Running) continue;
            list.UpdateBars();
            if (!list.shouldMoveHorizontally && !list.shouldMoveVertically) continue;
            foreach (var button in list.Owner.AllBelow<MobUIClickButton>())
            {
                var thing = button.Owner;
                if (!button.Running || thing == list.Owner || thing.Get<BoxCollider>() is not { Running: true } || thing.GetAbove<UIDraggablePanel>() != list
                    || thing.GetAbove<Highlight>() != null) continue;
                if (thing.Get<UIDragPanelContents>() == null && button.mOnDragObj == null) yield return $"{NameOf(thing)}: its list can't be pulled by it";
                var holdsTip = button.mSendMessageObj?.Get<IconCell>() != null || Array.Exists(tipHolders, thing.Name.StartsWith);
                if (!button.mCheckDrag && !holdsTip) yield return $"{NameOf(thing)}: acts although its list was pulled (mCheckDrag)";
            }
        }
    }
}
