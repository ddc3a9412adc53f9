namespace Veloria.Client;

/// <summary>A piece of a hero's gear: its picture in the frame of its step, its level and its stars.</summary>
public sealed class EquipBaseUI : Component
{
    [FromLayout] UISprite icon = null!, border = null!;
    [FromLayout] UILabel strongLabel = null!, specialLabel = null!;
    [FromLayout] SceneObject lvBg = null!;
    [FromLayout] SetStar starGrid = null!;

    public void Init(int strong, EquipBase equip, int step, int star)
    {
        lvBg.Active = strong > 0;
        strongLabel.text = strong > 0 ? Digits(strong) : "";
        icon.SetPicture(equip.mAtlasName, Digits(equip.mIcon));
        SetBorder(step);
        starGrid.SetHeroStar(star);
    }

    public void SetBorder(int step) => border.spriteName = Global.ItemBackSprites[Math.Clamp(step, 0, Global.ItemBackSprites.Length - 1)];

    public void SetSpecialLabelText(string msg) => specialLabel.text = msg;
}
