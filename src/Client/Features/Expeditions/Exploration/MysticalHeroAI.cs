namespace Veloria.Client;

public enum StateOfMysticalHero { ReadyToSearch, Searching, Risking, Finished }

/// <summary>The explorer beside the info panel, who says one thing for each state.</summary>
public sealed class MysticalHeroAI : Component
{
    const int ReadyText = 5839, RiskingText = 5840, FinishedText = 5841, Words = 100;
    const string PlainFrame = "BJK-25";

    [FromLayout] RoleHeadBase Model = null!;
    [FromLayout] SceneObject HammerUIs = null!, popo = null!;
    [FromLayout] UILabel popoSay = null!;

    /// <summary>Has a clip for each state, under the state's name.</summary>
    [FromLayout] Animation gait = null!;

    [Fresh] public StateOfMysticalHero state;

    int lastPopoId;

    public void Show(int hero, StateOfMysticalHero first)
    {
        Owner.Active = true;
        Model.SetRelivedHead(hero, 0, 0, 0, false, false);
        Model.LevelActive(false);
        Model.QuailtyActive(false);
        Model.HeadBorder.spriteName = PlainFrame;
        Enter(first);
    }

    public void Enter(StateOfMysticalHero next)
    {
        state = next;
        (popo.Active, HammerUIs.Active) = (false, state == StateOfMysticalHero.Searching);
        gait.Play(state.ToString());
        CancelScheduled();
        Schedule(Speak, state == StateOfMysticalHero.Finished ? 1 : 0.5f);
    }

    void Speak()
    {
        popoSay.text = state switch
        {
            StateOfMysticalHero.ReadyToSearch => Dialogs.Text(ReadyText),
            StateOfMysticalHero.Searching => MysticalWordsTable.Instance.GetMysticalWords(NextPopoId())?.mWord ?? "",
            StateOfMysticalHero.Risking => Dialogs.Text(RiskingText),
            _ => Dialogs.Text(FinishedText),
        };
        popo.Active = true;
    }

    /// <summary>Never the same twice in a row.</summary>
    int NextPopoId()
    {
        int id;
        do id = World.Looks.Range(1, Words + 1);
        while (id == lastPopoId);
        return lastPopoId = id;
    }
}
