namespace Veloria.Client;

// What some editions' platforms offer: rewards for sharing, liking and binding the account, and a customer service.
partial class MainBtnUI
{
    static readonly (string Name, string Picture)[] social = [("998ShareFBObj", "FBShare"), ("999LikeFBObj", "FBLike"), ("997BindAccountObj", "BindAccount")];

    const float Touch = 72;

    /// <summary>Each of the two stands in the top row and in the small menu, and flies from one to the other as a hint.</summary>
    public SceneObject VipServiceBtn = null!, vipServiceBtnInSmall = null!;
    [FromLayout] SceneObject weixinBtn = null!, weixinBtnInSmallMenu = null!;
    [FromLayout] SceneObject SmallBtnOpenBtn = null!;

    /// <summary>1 once the hint of the social account has been played.</summary>
    [Fresh] public int weixinCount;

    readonly RewardStrips strips = new();

    /// <summary>Adds the button of each reward that is 1: it can be had.</summary>
    public void SetFBIcon(int share, int like, int bind)
    {
        ReadOnlySpan<int> rewards = [share, like, bind];
        for (var type = 0; type < rewards.Length; type++)
        {
            var (name, picture) = social[type];
            if (rewards[type] != 1 || topBtnGrid.Owner.Child(name) != null) continue;
            var button = new SceneObject(name, topBtnGrid.Owner) { Layer = Owner.Layer };
            var shown = new SceneObject("icon", button) { Layer = Owner.Layer }.Add<UISprite>();
            shown.SetPicture("UIAtlas", picture);
            shown.MakePixelPerfect();
            button.Add<BoxCollider>().size = new(Touch, Touch, 1);
            button.Add<MobUIClickButton>().mSendMessageObj = Owner;
            if (type == 2 && Client.Platform.IsLomen) button.Scale *= 0.8f;
        }
        topBtnGrid.Reposition();
    }

    /// <param name="type">0 share, 1 like, 2 bind.</param>
    public void RemoveFBIcon(int type)
    {
        if (type < 0 || type >= social.Length || topBtnGrid.Owner.Child(social[type].Name) is not { } button) return;
        button.DestroyNow();
        topBtnGrid.Reposition();
    }

    public void AddFBReward(List<ActiveTaskReward> rewards) => strips.Show(Owner, rewards);

    // A phone's platform does it and tells; elsewhere the reward is simply taken.
    static void Social(int type)
    {
        if (Client.qelModule is not { } platform || !Client.IsMob) TcpSendBuf.Instance.SendFackbookReward(type);
        else if (type == 0) platform.ShareFB();
        else if (type == 1) platform.LikeFB();
        else platform.BindAccount();
    }

    public void CheckVipService()
    {
        VipServiceBtn.Active = false;
        vipServiceBtnInSmall.Active = Client.HasService;
    }

    public void CheckWeChatPos()
    {
        weixinBtnInSmallMenu.Active = false;
        CheckWeixinBtn();
    }

    public void CheckWeixinBtn()
    {
        weixinBtn.Active = false;
        topBtnGrid.Reposition();
    }

    public void PlayVipWaiterAni()
    {
        Client.GameSetting.bVipWaiter = true;
        Client.SaveData();
        FlyIntoMenu(VipServiceBtn);
    }

    /// <summary>The end of the service button's flight.</summary>
    public void vipWaiterAniEnd()
    {
        VipServiceBtn.Active = false;
        vipServiceBtnInSmall.Active = true;
        topBtnGrid.Reposition();
    }

    public void PlayWeChatAni()
    {
        if (weixinCount != 0) return;
        Client.GameSetting.weChatCount = weixinCount = 1;
        Client.SaveData();
        topBtnGrid.Reposition();
        FlyIntoMenu(weixinBtn);
    }

    void FlyIntoMenu(SceneObject button)
    {
        var move = button.Get<TweenPosition>()!;
        var fade = button.Get<TweenAlpha>()!;
        (move.from, move.to) = (button.Position, topBtnGrid.Owner.ToLocal(SmallBtnOpenBtn.ToWorld(default)));
        foreach (var tween in (ReadOnlySpan<Tween>)[move, fade])
        {
            tween.Reset();
            tween.Play(true);
        }
    }

    static void OpenService()
    {
        if (Client.HasService) Client.qelModule?.OpenKF(Client.GetSDKJsonString());
    }
}
