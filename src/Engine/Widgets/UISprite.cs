namespace Veloria.Engine;

/// <summary>A picture of an atlas, stretched over the widget. A name that the atlas lacks draws nothing.</summary>
public class UISprite : Widget
{
    [Keep] UIAtlas? pictures;
    [Keep] string picture = "";
    AtlasSprite? found;
    int seenAtlas, builtFrom;

    public UIAtlas? atlas
    {
        get => pictures;
        set
        {
            if (Set(ref pictures, value)) seenAtlas = 0;
        }
    }

    public string spriteName
    {
        get => picture;
        set
        {
            if (Set(ref picture, value ?? "")) seenAtlas = 0;
        }
    }

    /// <summary>What is shown, or nothing when the atlas has no such picture.</summary>
    public AtlasSprite? sprite
    {
        get
        {
            if (pictures == null) return null;
            if (seenAtlas == pictures.Version) return found;
            seenAtlas = pictures.Version;
            found = pictures.GetSprite(picture);
            if (found == null && picture.Length > 0) Log.WarnOnce($"Atlas '{pictures}' has no picture '{picture}'.");
            return found;
        }
    }

    protected override Material? FillMaterial => sprite is { } shown ? shown.Material ?? pictures!.spriteMaterial : null;

    protected override bool OnUpdate()
    {
        var version = pictures?.Version ?? 0;
        if (version == builtFrom) return false;
        builtFrom = version;
        return true;
    }

    /// <summary>Takes the natural size of the picture; keeps its size when there is none.</summary>
    public override void MakePixelPerfect()
    {
        if (sprite is { } shown) Owner.Scale = new(shown.Size, 1);
    }

    public override void OnFill(Quads quads)
    {
        if (sprite is { } shown) quads.AddPiece(default, new(1, -1), shown.From, shown.To, color.Packed);
    }
}
