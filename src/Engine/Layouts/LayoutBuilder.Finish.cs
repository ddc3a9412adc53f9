namespace Veloria.Engine;

// What widgets need once all their values stand.
partial class LayoutBuilder
{
    void Finish()
    {
        foreach (var node in Nodes)
            if (node.Object.Get<Widget>() is UILabel label) Finish(label, node);
            else if (node.Object.Get<Widget>() is UISprite sprite) Finish(sprite, node);
    }

    void Finish(UILabel label, LayoutNode node)
    {
        label.font ??= layouts.Asset(typeof(UIFontSet), Layouts.UsualFont) as UIFontSet;
        if (Layouts.TextIdOf(node.Object.Name) is { } id && World.Current.ExistingService<GameLink>()?.Text(id) is { } text) label.text = text;
        // Once for all copies: what code does to one of them before its first frame then stays.
        label.SetBaseLab();
    }

    void Finish(UISprite sprite, LayoutNode node)
    {
        if (sprite.spriteName.Length == 0) return;
        sprite.atlas ??= layouts.Asset(typeof(UIAtlas), Layouts.UsualAtlas) as UIAtlas;
        if (sprite.atlas == null) return;
        if (sprite.atlas.GetSprite(sprite.spriteName) == null)
            Report(node, $"atlas {sprite.atlas.name} has no sprite '{sprite.spriteName}'{Spelling.Nearest(sprite.spriteName, sprite.atlas.Sprites.Select(other => other.Name))}");
        else if (!node.Sized) sprite.MakePixelPerfect();
    }
}
