using System.Text.RegularExpressions;
using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Tests.Client.UI;

#pragma warning disable CS0649 // layouts set the fields
public sealed class PrizeUI : UIBase<PrizeUI>
{
    public ClaimLook claim = null!;
    [Fresh] public int Presses;
    public override void OnGetPressMessageOver(SceneObject pressed) => Presses++;
}
#pragma warning restore CS0649

public sealed class ClaimLookTests : WindowTest
{
    enum State { Claimable, Pending, PendingWithReason, Claimed }

    /// <summary>Cells of long lists serve one row after another.</summary>
    [Fact]
    public void Each_state_looks_and_answers_alike_whatever_the_button_showed_before()
    {
        Write("PrizeUI", """<Window name="PrizeUI"><Use part="Kit/ClaimButton" name="claim"/></Window>""");
        Windows.OpenUI("PrizeUI");
        Step(2);
        foreach (var before in Enum.GetValues<State>())
            foreach (var (state, look) in new[]
            {
                (State.Claimable, "plate small-green, letters #fff6dc, 1 press"),
                (State.Pending, "plate inset, letters #7d5a30, 0 press, tip"),
                (State.PendingWithReason, "plate inset, letters #7d5a30, 1 press"),
                (State.Claimed, "tick, letters #337a18, 0 press"),
            })
            {
                Show(before);
                Show(state);
                PrizeUI.Instance.Presses = 0;
                MessageBoxManager.Instance.mTipsInfo = "";
                Press("claim");
                Assert.Equal((before, state, look), (before, state, Look()));
            }
    }

    static string Look()
    {
        var button = PrizeUI.Instance.claim.Owner;
        var plate = button.FindDeep("back")!;
        var colour = button.GetBelow<UILabel>()!.color.Packed;
        return (plate.Active ? $"plate {plate.Get<UISprite>()!.spriteName}, " : "") + (button.FindDeep("tick")!.Active ? "tick, " : "")
            + $"letters #{colour & 0xff:x2}{colour >> 8 & 0xff:x2}{colour >> 16 & 0xff:x2}, {PrizeUI.Instance.Presses} press"
            + (MessageBoxManager.Instance.mTipsInfo == "" ? "" : ", tip");
    }

    /// <summary>Layouts use the kit's parts for it, so that all windows look alike.</summary>
    [Fact]
    public void No_layout_writes_by_itself_that_a_reward_is_claimed()
    {
        var own = Directory.EnumerateFiles(Layouts.Folder, "*.xml", SearchOption.AllDirectories)
            .Where(static file => Regex.IsMatch(File.ReadAllText(file), "<Label[^>]* text=\"Claimed\""));
        Assert.Equal([], own.Select(Path.GetFileName));
    }

    void Show(State state)
    {
        PrizeUI.Instance.claim.Show(state == State.Claimable, state == State.Claimed, state == State.PendingWithReason);
        Step();
    }
}
