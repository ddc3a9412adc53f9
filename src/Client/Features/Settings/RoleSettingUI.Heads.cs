using System.Globalization;

namespace Veloria.Client;

// The player's portrait: a hero's face in a frame.
partial class RoleSettingUI
{
    const int NamePanel = 0, IconPanel = 1;
    const int Icons = 0, Frames = 1;
    const int FirstFrameId = 1000;
    const int BaseIcons = 437, StepIcons = 438, NotOwnHero = 13001;
    const string IconName = "IconName_", BoaderName = "boader_";

    /// <summary>Portraits of one kind.</summary>
    [LayoutRecord]
    public sealed class RoleSettingIcon
    {
        public SceneObject mItem = null!;
        public VirtualGrid mGrid = null!;
        public UILabel mTitle = null!;
    }

    [FromLayout] ChildUICtrl icoAndBoxPanel = null!;
    [FromLayout] RadioButtonGroup radioButtonGroup = null!;
    [FromLayout] SceneObject IcoChoosePanel = null!, BoxChoosePanel = null!;
    [FromLayout] RoleSettingIcon baseIconAction = new(), stepIconAction = new();
    [FromLayout] VirtualGrid boaderListGrid = null!;
    [FromLayout] SceneObject boaderInfoPrefabs = null!;
    [FromLayout] UISprite previewIco = null!, previewBoader = null!;

    /// <summary>The marks of what is chosen.</summary>
    [FromLayout] SceneObject CurrentChooseIcoTip = null!, CheckSprite = null!;

    /// <summary>Portraits that come first, by hero.</summary>
    [FromLayout] string[] baseIcoNameList = [];

    /// <summary>The frames that the player owns, as the server last told.</summary>
    PBHeadFrameResponse? HeadFrameResponse;

    /// <summary>The panel that is closed by a press beside it, and its page.</summary>
    int currentIndex, currentIndexOfRoleHeadTag;

    /// <summary>The frames are about to be seen from the chosen one on.</summary>
    bool opensAtFrame;

    string icon = "101";
    int head_frame = FirstFrameId;

    // --- the panel ---

    void OpenIcoAndBoader()
    {
        ShowPanel(animated: true);
        TcpSendBuf.Instance.HeadFrameRequest();
        ReSetIcoAndBoader();
        WhenOpenIcoAndBoader(Icons, needRefresh: true);
    }

    void ReopenIcoAndBoader()
    {
        HeadFrameResponse = null;
        ShowPanel(animated: false);
        ReSetIcoAndBoader();
        WhenOpenIcoAndBoader(currentIndexOfRoleHeadTag, needRefresh: true);
    }

    void ShowPanel(bool animated)
    {
        currentIndex = IconPanel;
        icoAndBoxPanel.Open(animated);
        contentPanel.Active = false;
    }

    void CloseIcoAndBoader()
    {
        currentIndex = NamePanel;
        icoAndBoxPanel.Close(true);
        contentPanel.Active = true;
    }

    void WhenOpenIcoAndBoader(int type, bool needRefresh)
    {
        currentIndexOfRoleHeadTag = type;
        radioButtonGroup.SelectIndex(type);
        IcoChoosePanel.Active = type == Icons;
        BoxChoosePanel.Active = type == Frames;
        if (!needRefresh) return;
        opensAtFrame = type == Frames && !ComesBack;
        if (type == Icons) CreateIconItem();
        else if (HeadFrameResponse is { } known) InitPlayerIcoBoaderList(known);
        else Dialogs.Ask(server => server.HeadFrameRequest(), delay: 0);
    }

    /// <summary>The server has told which frames the player owns.</summary>
    public void TakeHeadFrames(PBHeadFrameResponse headframeResponse)
    {
        HeadFrameResponse = headframeResponse;
        if (BoxChoosePanel.ActiveInScene) InitPlayerIcoBoaderList(headframeResponse);
    }

    // --- lists ---

    void CreateIconItem()
    {
        var known = baseIcoNameList.ToHashSet();
        var others = RoleTable.Instance.mRoleData.Where(role => role.Value.mIsShow == 1 && !known.Contains(Digits(role.Key))).Select(role => role.Key)
            .OrderByDescending(Client.HeroData.ContainsKey).Select(id => Digits(id));
        Fill(baseIconAction, BaseIcons, baseIcoNameList);
        Fill(stepIconAction, StepIcons, [.. others]);
        CurrentChooseIcoTip.Active = false;
        VirtualGrid.Stack([baseIconAction.mGrid, stepIconAction.mGrid]);
        if (RowOf(icon) is not { } chosen || !baseIconAction.mGrid.view.Shows(chosen))
            _ = baseIconAction.mGrid.Reveal(IconName + icon) || stepIconAction.mGrid.Reveal(IconName + icon);
    }

    void Fill(RoleSettingIcon section, int title, string[] icons)
    {
        section.mTitle.text = Dialogs.Text(title);
        section.mGrid.SetEntries(section.mItem, icons, SetIconItem, id => IconName + id);
    }

    /// <summary>Only the player's own heroes lend their faces.</summary>
    void SetIconItem(SceneObject item, string id)
    {
        if (id == icon) Mark(CurrentChooseIcoTip, item);
        var hero = int.Parse(id, CultureInfo.InvariantCulture);
        if (RoleTable.Instance.getRoleData(hero) is { } role)
            foreach (var face in item.AllBelow<UISprite>(inactive: true))
                if (face.Owner.Name == "Icon") SetLargeHead(face, role.mHeadID);
        item.Get<MobUIClickButton>()?.Refuse(Client.HeroData.ContainsKey(hero) ? "" : Dialogs.Text(NotOwnHero));
    }

    void InitPlayerIcoBoaderList(PBHeadFrameResponse headframeResponse)
    {
        var table = PlayerIcoBoaderTable.Instance;
        var all = Enumerable.Range(FirstFrameId, table.mData.Count).Select(table.GetPlayerIcoBoaderInfo).OfType<PlayerIcoBoaderInfo>();
        CheckSprite.Active = false;
        List<PlayerIcoBoaderInfo> frames = [.. all];
        boaderListGrid.Fill(boaderInfoPrefabs, frames, (SceneObject row, PlayerIcoBoaderInfo frame) =>
        {
            var owned = headframeResponse.info.Contains(frame.mID);
            var cell = row.Get<PlayerIcoBoxInfo>()!;
            cell.InitIcoBoader(frame, owned);
            cell.wearer.SetHead(int.Parse(icon, CultureInfo.InvariantCulture), "Clip");
            if (owned && frame.mID == head_frame) Mark(CheckSprite, row);
        }, static frame => BoaderName + Digits(frame.mID), toStart: false);
        if (opensAtFrame) boaderListGrid.OpenAt(frames.FindIndex(frame => frame.mID == head_frame));
        opensAtFrame = false;
    }

    SceneObject? RowOf(string id) => baseIconAction.mGrid.CellOf(IconName + id) ?? stepIconAction.mGrid.CellOf(IconName + id);

    SceneObject? FrameRow(int id) => boaderListGrid.CellOf(BoaderName + Digits(id));

    /// <summary>Puts a mark on a row, or hides it. The mark goes with the list when that scrolls; a row out of sight gets it as it is filled.</summary>
    static void Mark(SceneObject mark, SceneObject? row)
    {
        mark.Active = row != null;
        if (row != null) mark.WorldPosition = row.WorldPosition with { Z = mark.WorldPosition.Z };
    }

    // --- choosing ---

    void ChooseIcon(string id, SceneObject row)
    {
        icon = id;
        Mark(CurrentChooseIcoTip, row);
        ShowPreview();
    }

    /// <param name="button">Stands in the row of its frame.</param>
    void ChooseBoader(SceneObject button)
    {
        if (button.GetAbove<PlayerIcoBoxInfo>()?.Owner is not { } row) return;
        head_frame = int.Parse(row.Name.AsSpan(BoaderName.Length), CultureInfo.InvariantCulture);
        Mark(CheckSprite, row);
        ShowPreview();
    }

    /// <summary>Back to what the player has.</summary>
    void ReSetIcoAndBoader()
    {
        icon = Digits(Player.icon);
        head_frame = Player.frame;
        Mark(CurrentChooseIcoTip, RowOf(icon));
        Mark(CheckSprite, FrameRow(head_frame));
        ShowPreview();
    }

    void ShowPreview()
    {
        previewIco.SetHead(int.Parse(icon, CultureInfo.InvariantCulture), "Clip");
        previewBoader.spriteName = $"head_frame_{head_frame}";
    }

    void ReqIconOK()
    {
        if (icon != "") TcpSendBuf.Instance.ReqEditIconRequest(icon, head_frame);
    }

    public void ReciveEditIconResponse(PBEditIconResponse editIconResponse)
    {
        if (Dialogs.IsRefused(editIconResponse.result)) return;
        Player.icon = editIconResponse.icon;
        Player.frame = editIconResponse.frame;
        icon = Digits(Player.icon);
        head_frame = Player.frame;
        ShowPortrait();
        MainBtnUI.Existing?.UpdateNickInfo();
        Dialogs.Tip(Texts.Saved);
    }

    void ShowPortrait()
    {
        SetLargeHead(headIcon, Player.icon);
        wornIcon.SetHead(Player.icon, "Clip");
        wornFrame.spriteName = $"head_frame_{Player.frame}";
    }

    static void SetLargeHead(UISprite sprite, int id)
    {
        if (HeadTable.Instance.GetHeadIconById(id) is { } head) sprite.SetPicture(head.lAtlas, $"L-{head.mId}");
    }
}
