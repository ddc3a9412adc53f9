namespace Veloria.Client;

/// <summary>The three speeds of a fight that runs by itself, live or replayed, and the levels that open them.</summary>
public sealed class FightSpeed
{
    /// <summary>What fresh settings say. The first press of the button leads to normal speed, which is faster.</summary>
    const float UnchosenSpeed = 1;

    const float TripleGameSpeed = 2;
    const int DoubleClosed = 480, TripleClosed = 481;

    bool bAddFirst;

    /// <summary>A time scale.</summary>
    public float Value { get; private set; } = Global.NorGameSpeed;

    string Badge => Value >= TripleGameSpeed ? "speed3" : Value > Global.NorGameSpeed ? "speed2" : "speed1";

    /// <summary>Two speeds share the first badge, so that a number stands beside it.</summary>
    public void ShowOn(UISprite badge)
    {
        badge.spriteName = Badge;
        badge.Owner.Parent!.SetText("pace", $"{Digits((int)MathF.Round(Value * 100))} %");
    }

    /// <summary>Goes back to the saved choice.</summary>
    public void Recall()
    {
        bAddFirst = true;
        Value = Math.Clamp(GameClient.Instance.GameSetting.GameSpeed, UnchosenSpeed, TripleGameSpeed);
    }

    public void KeepToGates()
    {
        if (!Gates.IsOpen(OpenUILevel.FIGHT_DOUBLE_TIME)) Value = MathF.Min(Value, Global.NorGameSpeed);
        else if (!Gates.IsOpen(OpenUILevel.FIGHT_THREE_TIME)) Value = MathF.Min(Value, Global.DoulbeGameSpeed);
    }

    public void Change() => Value = Value switch
    {
        Global.NorGameSpeed => AfterNormalSpeed(),
        Global.DoulbeGameSpeed => AfterDoubleSpeed(),
        _ => Global.NorGameSpeed,
    };

    static float AfterNormalSpeed()
    {
        if (Gates.IsOpen(OpenUILevel.FIGHT_DOUBLE_TIME)) return Global.DoulbeGameSpeed;
        if (GameClient.Instance.m_PlayerInfo?.vip >= 1) return TripleGameSpeed;
        TellWhen(DoubleClosed, OpenUILevel.FIGHT_DOUBLE_TIME);
        return Global.NorGameSpeed;
    }

    /// <summary>
    /// The speed after double speed: triple speed if the player's level opens it. If not, the first press shows a tip and the second
    /// returns to normal speed.
    /// </summary>
    float AfterDoubleSpeed()
    {
        if (Gates.IsOpen(OpenUILevel.FIGHT_THREE_TIME)) return TripleGameSpeed;
        var tell = bAddFirst;
        bAddFirst = !bAddFirst;
        if (tell) TellWhen(TripleClosed, OpenUILevel.FIGHT_THREE_TIME);
        return tell ? Global.DoulbeGameSpeed : Global.NorGameSpeed;
    }

    static void TellWhen(int text, OpenUILevel speed) => MessageBoxManager.Instance.AddShowTips(GameClient.Instance.OpeningText(speed, text));
}
