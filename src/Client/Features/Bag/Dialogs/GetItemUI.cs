namespace Veloria.Client;

/// <summary>Celebrates the item of <see cref="GameClient.getItemInfo"/>.</summary>
public sealed class GetItemUI : UIBase<GetItemUI>
{
    const int ShownAfter = 2;
    const float QuietMusic = 0.3f;

    [FromLayout] ItemBase itemBase = null!;
    [FromLayout] UILabel NameLab = null!;

    /// <summary>The flash.</summary>
    [FromLayout] TweenAlpha WhiteBG = null!;
    [FromLayout] AudioSource mAudioSource = null!;

    int time;

    static readonly PressTable<GetItemUI> releases = new PressTable<GetItemUI>().On("OKBtn", static ui => ui.CloseSelf());

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        time = 0;
        itemBase.Owner.Active = false;
        WhiteBG.Replay();
        mAudioSource.Play();
        MusicManager.Instance.SetVolume(QuietMusic);
    }

    protected override void FixedStep()
    {
        if (time == ShownAfter || ++time < ShownAfter) return;
        itemBase.Owner.Active = true;
        if (Client.getItemInfo is not { } gain || ItemInfoTable.Instance.getItemData(gain.key) is not { } item) return;
        itemBase.ItemBaseInit(item, gain.value, needTips: true, needDrag: false);
        NameLab.text = item.mItemName;
    }

    public override void CloseWindow()
    {
        if (isOpen)
        {
            Client.getItemInfo = null;
            MusicManager.Instance.SetVolume(1);
        }
        base.CloseWindow();
    }
}
