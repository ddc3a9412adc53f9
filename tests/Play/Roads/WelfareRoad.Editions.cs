using Veloria.Client;

namespace Veloria.Play;

partial class WelfareRoad
{
    [Leg]
    void Editions()
    {
        Client.Platform = PlatformType.RukoAndroid;
        OpenFromHome("StartGameActiveBtn", "Btn_4");
        Tap("Btn_4");
        CheckEqual("Paper Lantern\nx4", TextOf("l_NameAndNum"));
        Picture("name in two lines");

        Client.Platform = PlatformType.NevaAndroid;
        Tap("Btn_1");
        Tap("Btn_4");
        CheckEqual(("120", "60"), (TextOf("l_OrignalPrice"), TextOf("l_NowPrice")));
        Picture("bare prices");

        Client.Platform = PlatformType.SalbAndroid;
        Tap("LastBtn_7");
        WaitUntil(() => Reads("Come back another day"));
        Check(!Sees("previewPanel"));
        Wait(3);
        Tap("StartGameActiveUI/CloseUI");

        Client.Platform = PlatformType.LomenAndroid;
        OpenFromHome("LimitTimeSell", "DiscountItem1");
        Check(Reads("%off") && Find("TabFuli").GetBelow<Engine.UILabel>()!.Owner.Rotation.Z == 270);
        Picture("percents and turned tabs");
        Tap("FavourableUI/CloseUI");
    }
}
