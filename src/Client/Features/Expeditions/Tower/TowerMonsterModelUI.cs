namespace Veloria.Client;

/// <summary>One kind of the tower's chosen monsters: its figure and how many there are.</summary>
public sealed class TowerMonsterModelUI : Component
{
    [FromLayout] ShowModel showModel = null!;
    [FromLayout] UILabel countLabel = null!;

    /// <summary>Particles that play when it is switched on.</summary>
    [FromLayout] SceneObject? effect;

    /// <summary>Steps from the effect to the figure.</summary>
    [FromLayout] int birthCountFrame = 7;

    int modelId, birth;
    string countString = "";
    bool isBirth, isDied;
    float dieAlpha = 1;

    public void Init(int id, string msg)
    {
        modelId = id;
        countString = msg;
        isBirth = false;
    }

    public void StartBirth()
    {
        effect?.Active = true;
        birth = 0;
        isBirth = true;
    }

    public void PlayAniByName(string ani) => showModel.PlayAniByName(ani, false);

    public void ModelFadeOut() => showModel.IsDied = isDied = true;

    // The effect is switched off with its window, or it would play again at the next opening.
    protected override void SwitchedOff() => effect?.Active = false;

    protected override void FixedStep()
    {
        if (!isBirth || ++birth < birthCountFrame) return;
        showModel.AddShowModel(modelId, "Role/", 0);
        countLabel.text = countString;
        isBirth = false;
        birth = 0;
    }

    protected override void Frame()
    {
        if (!isDied) return;
        dieAlpha -= Time.Delta;
        isDied = dieAlpha > 0;
        countLabel.alpha = Math.Max(0, dieAlpha);
    }
}
