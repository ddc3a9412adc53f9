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
            foreach (var (state, plate, green, presses) in new[]
            {
                (State.Claimable, "small-green", false, 1),
                (State.Pending, "inset", false, 0),
                (State.PendingWithReason, "inset", false, 1),
                (State.Claimed, "", true, 0),
            })
            {
                Show(before);
                Show(state);
                PrizeUI.Instance.Presses = 0;
                Press("claim");
                var button = PrizeUI.Instance.claim.Owner;
                var word = button.GetBelow<UILabel>()!;
                var expected = state == State.Claimable ? "#fff6dc" : state == State.Claimed ? "#337a18" : "#7d5a30";
                Assert.Equal((state, plate, green, presses, expected), (state, button.FindDeep("back")!.Active ? Find<UISprite>("PrizeUI", "back")!.spriteName : "",
                    button.FindDeep("tick")!.Active, PrizeUI.Instance.Presses, $"#{word.color.Packed & 0xff:x2}{word.color.Packed >> 8 & 0xff:x2}{word.color.Packed >> 16 & 0xff:x2}"));
            }
    }

    void Show(State state)
    {
        PrizeUI.Instance.claim.Show(state == State.Claimable, state == State.Claimed, state == State.PendingWithReason);
        Step();
    }
}
