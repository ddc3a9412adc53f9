namespace Veloria.Client;

/// <summary>A row of the help index: a topic, or a feature with its shortcut.</summary>
public sealed class ItemPrefabsInfo : Component
{
    [FromLayout] UISprite Ico = null!;
    [FromLayout] UILabel TextTitle = null!;
    [FromLayout] UILabel? contentText;
    [FromLayout] SceneObject? GotoBtn;

    public void InitItemPrefabs(SystemHelpMainInfo topic) => (TextTitle.text, Ico.spriteName) = (topic.mMainTitle, topic.mIco);

    public void InitItemSecondPrefabs(SystemHelpSecondInfo entry)
    {
        TextTitle.text = entry.mTitle;
        Ico.spriteName = entry.mIco;
        contentText?.text = entry.mContentText;
        GotoBtn?.Name = "Btn_" + entry.mGoTo;
    }
}
