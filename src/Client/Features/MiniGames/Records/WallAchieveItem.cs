namespace Veloria.Client;

/// <summary>A row of the wall's or the board's achievements.</summary>
public sealed class WallAchieveItem : Component
{
    [FromLayout] UILabel ItemTitle = null!, Content = null!, progressLabel = null!;
    [FromLayout] UIFilledSprite progressBar = null!;
    [FromLayout] UIGrid ItemGrid = null!;

    /// <summary>What is shown in progress, when claimable and when claimed.</summary>
    [FromLayout] List<SceneObject> IsShow = [];

    /// <param name="FontNum">The text that names the goal.</param>
    public void ReadInfo(int MaxNum, ActiveTaskReward reward, int Status, int PassSceneNum, int FontNum)
    {
        ItemTitle.text = RewardCell.NameOf(reward);
        Content.text = Dialogs.Text(FontNum, ("$", MaxNum));
        progressLabel.text = $"{Dialogs.Text(Texts.SoFar)}{Digits(PassSceneNum)}/{Digits(MaxNum)}";
        progressBar.fillAmount = (float)PassSceneNum / MaxNum;
        for (var state = 0; state < IsShow.Count; state++) IsShow[state].Active = state == Status;
        sGame_MonopolyUI.FillGrid(ItemGrid, [reward]);
    }
}
