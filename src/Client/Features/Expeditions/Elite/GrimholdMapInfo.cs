using static Veloria.Client.StateOfGrimholdMap;

namespace Veloria.Client;

public enum StateOfGrimholdMap { Open, UnOpen, Finished }

/// <summary>A chapter's cell on the map of the Grim Castles.</summary>
public sealed class GrimholdMapInfo : Component
{
    const int UnlockCondition = 5201;

    [FromLayout] UISprite bg = null!, redPoint = null!;
    [FromLayout] UILabel l_title = null!, l_tips = null!, l_starNum = null!;
    [FromLayout] SceneObject tips = null!, starTotal = null!, Fxobj = null!;
    [FromLayout] UISprite[] FxChilds = [];
    [FromLayout] Color lockColor = Color.Black, openColor = Color.White;

    /// <summary>By chapter.</summary>
    [FromLayout] Color[] FxChildsColor = [];
    [FromLayout] string[] pictures = [];

    public static StateOfGrimholdMap CheckStateOfDungeonMap(GrimholdInfo info)
    {
        if (EliteProgress.CheckChapterIsFinised(info)) return Finished;
        return info.mID <= 1 || EliteChapters.DetailsOf(info).Exists(EliteProgress.CheckDungeonIsOpen) ? Open : UnOpen;
    }

    public void InitGrimholdMapInfo(GrimholdInfo info)
    {
        var locked = CheckStateOfDungeonMap(info) == UnOpen;
        l_title.text = info.mMapName;
        l_starNum.text = EliteProgress.StarTotal(info);
        l_tips.text = EliteChapters.Chapter(info.mID - 1) is { } previous
            ? Dialogs.Text(UnlockCondition, ("#", previous.mMapName), ("$", info.mOpenLevel))
            : "";
        // Where no star can be won yet, the condition stands in place of the stars.
        tips.Active = locked;
        starTotal.Active = Fxobj.Active = !locked;
        bg.spriteName = pictures[(info.mID - 1) % pictures.Length];
        bg.color = locked ? lockColor : openColor;
        foreach (var sprite in FxChilds) sprite.color = FxChildsColor[(info.mID - 1) % FxChildsColor.Length];
        redPoint.Enabled = EliteProgress.HasStarReward(info);
    }
}
