using static Veloria.Tables.DungeonShowType;

namespace Veloria.Client;

public enum PointState { Passed, Current, OpenBranch, Locked }

/// <summary>A stage on the campaign map, or a plain marker where a tier has no stage.</summary>
public sealed class MapPoint : Component
{
    const string BigPoint = "map_point_role", SmallPoint = "map_point_1", PassedSmall = "map_point_4", PassedBoss = "map_point_2",
        PassedBranch = "map_point_3";

    [FromLayout] UISprite pointSprite = null!;
    [FromLayout] UILabel? pointTitle;
    [FromLayout] UISlicedSprite? titlePlate;
    public ShowModel? pointModel;
    public SetMapStar? starRow;

    /// <summary>Lights up in the show at the end of a chapter.</summary>
    public SceneObject pointFinish = null!;

    /// <summary>Null for a marker.</summary>
    [Fresh] public DungeonInfo? Dungeon;

    [Fresh] public bool JoinsPassShow;

    public bool IsBig => Dungeon is { mDungeonShowType: not Dungeon_Normal };

    /// <summary>Beyond the chapters that the player has reached.</summary>
    public void ShowOutOfReach()
    {
        Show(PointState.Locked, withModel: false);
        pointModel?.LockObj?.Active = false;
    }

    public void Show(PointState state, bool withModel = true)
    {
        if (Dungeon is not { } dungeon) return;
        var passed = state == PointState.Passed;
        pointSprite.spriteName = dungeon.mDungeonShowType switch
        {
            Dungeon_Normal => passed ? PassedSmall : SmallPoint,
            _ when !passed => BigPoint,
            Dungeon_Boss => PassedBoss,
            _ => PassedBranch,
        };
        pointSprite.MakePixelPerfect();
        var titled = passed && dungeon.mDungeonShowType == Dungeon_Boss;
        pointTitle?.text = titled ? dungeon.mDungeonTitle2 : "";
        titlePlate?.Owner.Active = titled;

        // Of the higher tiers only the bosses keep stars and can be visited again.
        var spent = passed && !IsBig && Campaign.Gate(dungeon.mID) != null;
        Get<MobUIClickButton>()!.mClickEnabled = !spent;
        starRow?.SetStar(spent ? 0 : GameClient.Instance.StarsOf(dungeon.mID));

        if (pointModel == null) return;
        var guarded = IsBig && !passed && withModel;
        pointModel.bModelBlack = state == PointState.Locked;
        pointModel.AddShowModel(guarded ? dungeon.mBossModel : 0, "RoleUI/", 0);
        pointModel.LockObj?.Active = guarded && state == PointState.Locked;
    }
}
