using System.Numerics;

namespace Veloria.Client;

/// <summary>A wheel of equal sectors that spins up, slows down and stops with a given sector at the top. Its window steps it.</summary>
public sealed class PrizeWheel : Component
{
    const float FullTurn = 360;

    /// <summary>Slowing down takes <see cref="AllTime"/> steps; speeding up takes <see cref="AddTime"/> fewer.</summary>
    [FromLayout] int AllTime = 40, AddTime = 20;

    /// <summary>Degrees a second, gained or lost in a second.</summary>
    [FromLayout] float AddSpeed = 1000;
    [FromLayout] float InitialAngle;

    /// <summary>With so many sectors their icons have their full size.</summary>
    [FromLayout] float DialPerfectNum = 8;
    [FromLayout] SceneObject sector = null!;

    /// <summary>The sectors take these in turn.</summary>
    [FromLayout] Color[] SectorColours = [Color.White];

    [Fresh] public bool IsRotate;

    readonly List<(SceneObject Grid, float Upright)> icons = [];
    bool speedingUp;
    int CountDownTime;
    float ItemAngle, RotateSpeed, BeginRotate, EndRotate;

    public float Angle { get; private set; }

    public int SpeedUpSteps => AllTime - AddTime;

    /// <summary>The sector under the pointer, from 1.</summary>
    public int SectorOnTop => (int)(((-Angle - InitialAngle) % FullTurn + FullTurn) % FullTurn / ItemAngle) + 1;

    public static float CountEure(float angle)
    {
        if (angle > FullTurn) angle -= FullTurn;
        return angle <= 0 ? angle + FullTurn : angle;
    }

    /// <param name="fill">Puts a prize into its sector's grid.</param>
    public void Build<T>(IReadOnlyList<T> prizes, Action<UIGrid, T> fill)
    {
        sector.Active = false;
        ItemAngle = FullTurn / Math.Max(prizes.Count, 1);
        for (var index = 0; index < prizes.Count; index++)
        {
            var start = InitialAngle + index * ItemAngle;
            var item = sector.Copy(Owner);
            (item.Name, item.Active, item.Rotation) = ("DialItem_" + Digits(index + 1), true, new(0, 0, start));
            var slice = item.GetBelow<UIFilledSprite>(inactive: true)!;
            slice.fillAmount = ItemAngle / FullTurn;
            slice.color = SectorColours[index % SectorColours.Length];
            var grid = item.GetBelow<UIGrid>(inactive: true)!;
            grid.Owner.Parent!.Rotation = new(0, 0, ItemAngle / 2);
            grid.Owner.Scale = new(new Vector2(DialPerfectNum / prizes.Count), 1);
            icons.Add((grid.Owner, FullTurn - ItemAngle / 2 - start));
            fill(grid, prizes[index]);
        }
        Turn(0);
    }

    /// <param name="number">The sector to stop on, from 1.</param>
    public void Spin(int number)
    {
        IsRotate = true;
        speedingUp = true;
        CountDownTime = SpeedUpSteps;
        EndRotate = CountEure(-ItemAngle / 2 - (InitialAngle + (number - 1) * ItemAngle));
        BeginRotate = CountEure(Angle) + (AddTime + 1) * AddSpeed * Time.Step / 2;
        RotateSpeed = AddSpeed * AddTime * Time.Step;
    }

    /// <summary>Answers whether the wheel has come to rest in this step.</summary>
    public bool Step()
    {
        if (!IsRotate) return false;
        var change = AddSpeed * Time.Step;
        if (speedingUp)
        {
            if (--CountDownTime > 0)
            {
                RotateSpeed += change;
                Turn(Angle - RotateSpeed * Time.Step);
                return false;
            }
            // At full speed nobody sees the jump to where slowing down ends on the target.
            Angle = EndRotate + CountEure(BeginRotate - Angle);
            CountDownTime = AllTime;
            speedingUp = false;
        }
        if (--CountDownTime <= 0)
        {
            Stop();
            return true;
        }
        Turn(Angle - RotateSpeed * Time.Step);
        RotateSpeed -= change;
        return false;
    }

    /// <summary>Ends a spin at once, on its target.</summary>
    public void Stop()
    {
        if (IsRotate) Turn(EndRotate);
        IsRotate = false;
    }

    void Turn(float angle)
    {
        Angle = angle;
        Owner.Rotation = new(0, 0, angle);
        foreach (var (grid, upright) in icons) grid.Rotation = new(0, 0, upright - angle);
    }
}
