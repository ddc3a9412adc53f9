namespace Veloria.Client;

// Three pedlars wait along the first chapters and call the player on.
partial class DungeonMapUI
{
    const int FirstChapter = 101, ThirdChapter = 103;
    const int MirelsBox = 10201, TobinsReward = 10303, PavlasStage = 10309;
    const int PavlaCalls = 1078, PavlaExplains = 1079, TobinTip = 1080, MirelTip = 1081;

    [FromLayout] SceneObject mirelGo = null!, tobinGo = null!, mirelPopoGo = null!, tobinPopoGo = null!, pavlaPopoGo = null!;
    [FromLayout] UILabel pavlaLabel = null!;

    /// <summary>For how many steps Pavla's bubble stays away, and for how many it shows.</summary>
    [FromLayout] int pavlaGrapTime = 20, pavlaShowTime = 40;

    int pavlaTime, pavlaFontId = PavlaCalls;
    bool bPavlaShow;

    void SetPopo()
    {
        var shown = GetDungeonChapterId();
        var progress = Client.DungeonNowID;
        mirelPopoGo.Active = shown == FirstChapter && Campaign.ChapterOf(progress) <= FirstChapter;
        tobinPopoGo.Active = shown == SecondChapter && Campaign.ChapterOf(progress) <= SecondChapter;
        pavlaPopoGo.Active = bPavlaShow = shown == ThirdChapter && progress == PavlasStage;
        pavlaLabel.text = Dialogs.Text(pavlaFontId);
        pavlaTime = 0;
    }

    static void AskMirel()
    {
        if (Client.CanClaimBox(MirelsBox)) PressBox(MirelsBox);
        else Dialogs.Tip(MirelTip);
    }

    protected override void FixedStep()
    {
        RaiseArrow();
        BlinkBubble();
    }

    void BlinkBubble()
    {
        if (!bPavlaShow || ++pavlaTime <= (pavlaPopoGo.Active ? pavlaShowTime : pavlaGrapTime)) return;
        pavlaTime = 0;
        pavlaPopoGo.Active = !pavlaPopoGo.Active;
        if (!pavlaPopoGo.Active) return;
        pavlaFontId = pavlaFontId == PavlaCalls ? PavlaExplains : PavlaCalls;
        pavlaLabel.text = Dialogs.Text(pavlaFontId);
    }
}
