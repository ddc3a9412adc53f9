namespace Veloria.Client;

// What the publisher's platform is told of the player: plain values between semicolons, in the order each edition wants.
partial class GameClient
{
    /// <summary>For entering a server.</summary>
    public string GetSDKJsonString() => Platform switch
    {
        PlatformType.Dravik or PlatformType.SalbAndroid or PlatformType.SalbIOS => WholePlayer(),
        PlatformType.KaravAndroid or PlatformType.KaravIOS => $"{PlayerInfo.pid};{Server.host_id}",
        PlatformType.RukoAndroid or PlatformType.RukoIOS or PlatformType.RukoCard =>
            $"EnterServer;{PlayerAndServer()};{mIsNew};{GetSelfNowTime(true)};{PlayerInfo.vip}",
        _ => "",
    };

    public string getLevelUpStr() => Platform switch
    {
        PlatformType.SalbAndroid or PlatformType.SalbIOS => WholePlayer(),
        PlatformType.RukoAndroid or PlatformType.RukoIOS or PlatformType.RukoCard => PlayerAndServer(),
        _ => $"{PlayerInfo.level}",
    };

    public string getChangeNameStr() => Platform switch
    {
        PlatformType.RukoAndroid or PlatformType.RukoIOS or PlatformType.RukoCard => PlayerAndServer(),
        _ => PlayerInfo.nick_name,
    };

    /// <summary>Whether the platform has a customer service.</summary>
    public bool HasService => IsMob && Platform.IsSalb;

    PBGameInfo Server => mLoginGameInfo ?? new();

    string PlayerAndServer() => $"{PlayerInfo.pid};{PlayerInfo.nick_name};{Server.host_id};{Server.name};{PlayerInfo.level}";

    string WholePlayer() =>
        $"{Server.host_id};{Server.name};{PlayerInfo.pid};{PlayerInfo.nick_name};{PlayerInfo.level};{mIsNew};{PlayerInfo.vip};{PlayerInfo.guild};{Money(mMoneyType.MONEY_DIAMOND)}";

    /// <summary>How much the player has of a currency; one that no answer has named is 0.</summary>
    int Money(mMoneyType type) => m_MoneyData.GetValueOrDefault(type);

    public void CopyText(string text)
    {
        if (World.Current.ExistingService<IClipboard>() is { } clipboard) clipboard.Text = text;
    }

    /// <summary>All reward buttons are removed; the answer adds those that can still be claimed.</summary>
    [AsksAtStart(Order = 330)]
    void AskForShareRewards()
    {
        if (Platform is < PlatformType.LomenAndroid or > PlatformType.NevaCard) return;
        TcpSendBuf.Instance.ReqFackbookState();
        for (var reward = 0; reward < 3; reward++) MainBtnUI.Existing?.RemoveFBIcon(reward);
    }
}
