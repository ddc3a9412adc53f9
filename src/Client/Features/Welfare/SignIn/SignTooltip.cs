namespace Veloria.Client;

/// <summary>Tells what a day of the sign-in gives. It grows upwards from the day with its description.</summary>
public sealed class SignTooltip : Component
{
    const int Owned = 213, Held = 476, DayText = 333;
    const float Raised = 20;

    [FromLayout] RewardCell picture = null!;
    [FromLayout] UILabel nameLab = null!, numLab = null!, itemInfoLab = null!, timeLab = null!;
    [FromLayout] UISprite ItemInfoBG = null!;

    /// <summary>What stands above the description.</summary>
    [FromLayout] SceneObject heading = null!;

    /// <summary>
    /// The plate's height without a description, and the farthest place to the right and the top at which its lower edge may stand.
    /// </summary>
    [FromLayout] float emptyHeight, rightmost, highest;

    static GameClient Client => GameClient.Instance;

    public void Show(SignInfo day, ActiveTaskReward reward, SceneObject cell)
    {
        Owner.Active = true;
        picture.Show(reward with { mNum = 0 }, tips: false, drag: false);
        nameLab.text = RewardCell.NameOf(reward);
        timeLab.text = Dialogs.Text(DayText, ("_", day.mID % 100));
        numLab.text = itemInfoLab.text = "";
        if (reward.mType == (int)RewardItemType.Hero) itemInfoLab.text = RoleTable.Instance.getRoleData(reward.mId)?.mInfo ?? "";
        else if (ItemInfoTable.Instance.getItemData(reward.mId) is { } item)
        {
            numLab.text = $"({Dialogs.Text(Currencies.OfItem(reward.mId) == null ? Owned : Held, ("_", Client.Holds(reward.mId)))})";
            UIManager.Instance.SetItemFunctionLab(itemInfoLab, item);
        }
        var height = itemInfoLab.relativeSize.Y * itemInfoLab.Owner.Scale.Y;
        heading.Position = heading.Position with { Y = height };
        ItemInfoBG.Owner.Scale = ItemInfoBG.Owner.Scale with { Y = emptyHeight + height };
        var at = cell.WorldPosition;
        Owner.WorldPosition = new(Math.Min(at.X, rightmost), Math.Min(at.Y + Raised, highest - height), Owner.WorldPosition.Z);
    }
}
