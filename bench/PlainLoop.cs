/*
 * Sets a yardstick for the engine's drawing by putting a world's visible pieces on screen with
 * plain raylib calls. The constructor does the costly work once: it walks the visuals, copies
 * their quads into flat, bakes their meshes into solid, and loads each texture through Find, which
 * keeps it for reuse. Frame then only replays the two lists, solids first, so it can be called
 * repeatedly but shows the world as it stood at construction. Loading textures and meshes needs an
 * open window with its graphics context.
 */
using System.Numerics;
using Raylib_cs;
using Veloria.Engine;
using static Raylib_cs.Raylib;

namespace Veloria.Bench;

/// <summary>
/// The same pieces and triangles drawn the drawing library's own way: its batch for everything flat, one mesh a figure,
/// body and outline. Nothing moves and nothing is laid out, so this is less work than a frame of the game.
/// </summary>
sealed unsafe class PlainLoop
{
    readonly List<(Texture2D Texture, Corner[] Corners)> flat = [];
    readonly List<(Raylib_cs.Mesh Mesh, Raylib_cs.Material Material, bool Outlined)> solid = [];
    readonly Dictionary<Veloria.Engine.Texture, Texture2D> textures = [];

    /// <param name="field">The camera for all that is no window, where that stands in a space of its own.</param>
    public PlainLoop(World world, Veloria.Engine.Camera? field = null)
    {
        var visuals = new List<Visual>();
        foreach (var root in world.Roots) root.AllBelow(visuals);
        foreach (var visual in visuals)
        {
            if (!visual.Running) continue;
            var inField = field != null && visual.Owner.Layer != WindowSpace.Layer;
            // The scale turns a height of OrthoSize into 320, the upper edge of the projection in
            // Frame: with an OrthoSize of 640 everything is halved.
            var toWindow = inField ? ToWindow(field!) : Matrix4x4.Identity;
            // ToArray copies the corners, because Moved writes into the array it is given and the
            // visual's own quads must stay as they are.
            foreach (var pass in visual.Passes)
                if (pass.Quads.Count > 0) flat.Add((Find(pass.Material.MainTexture), Moved(pass.Quads.Corners.ToArray(), toWindow)));
            if (visual.Shape is not { } shape) continue;
            // Frame negates the depth of flat corners as it sends them, but draws meshes
            // untouched, so a mesh in the field gets its mirrored depth baked in here.
            var mesh = Make(shape, inField ? toWindow * Matrix4x4.CreateScale(1, 1, -1) : toWindow);
            solid.Add((mesh, Dress(shape.Material), shape.Material.Shader == Shaders.Model));
        }
    }

    /// <summary>Brings what a camera sees into the windows' space, behind the windows.</summary>
    static Matrix4x4 ToWindow(Veloria.Engine.Camera camera) =>
        camera.View * Matrix4x4.CreateScale(320 / camera.OrthoSize, 320 / camera.OrthoSize, 0.25f) * Matrix4x4.CreateTranslation(0, 0, 100);

    static Corner[] Moved(Corner[] corners, Matrix4x4 by)
    {
        foreach (ref var corner in corners.AsSpan()) corner.Position = Vector3.Transform(corner.Position, by);
        return corners;
    }

    Texture2D Find(Veloria.Engine.Texture? texture)
    {
        // Without a texture the library's built-in white one is used, so the corner colours show
        // unchanged.
        if (texture == null) return new() { Id = Rlgl.GetTextureIdDefault(), Width = 1, Height = 1, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 };
        if (textures.TryGetValue(texture, out var known)) return known;
        Image image;
        if (texture.File?.Invoke() is { } file)
        {
            using var whole = new MemoryStream();
            using (file) file.CopyTo(whole);
            // GetBuffer can be longer than what was written, hence the separate length. The type
            // is read as a C string and needs its closing zero.
            fixed (byte* bytes = whole.GetBuffer(), kind = ".png\0"u8) image = LoadImageFromMemory((sbyte*)kind, bytes, (int)whole.Length);
        }
        else
        {
            // Starts out white and stays so when there are no pixels. Pixels take four bytes each,
            // so 64 by 32 leaves room for 8192 bytes, and a longer source throws.
            image = GenImageColor(texture.Width, texture.Height, Raylib_cs.Color.White);
            texture.Pixels?.CopyTo(new Span<byte>(image.Data, texture.Width * texture.Height * 4));
        }
        var made = LoadTextureFromImage(image);
        UnloadImage(image);
        SetTextureFilter(made, TextureFilter.Bilinear);
        return textures[texture] = made;
    }

    /// <summary>
    /// Bakes the current pose into fixed vertices. Each point follows only its first bone, or the
    /// solid's matrix when there are no bones. Uvs must be as many as the points, while missing
    /// normals become zero.
    /// </summary>
    static Raylib_cs.Mesh Make(Solid solid, Matrix4x4 view)
    {
        var from = solid.Mesh;
        var mesh = new Raylib_cs.Mesh(from.Points.Length, from.Triangles.Length / 3);
        mesh.AllocVertices();
        mesh.AllocNormals();
        mesh.AllocTexCoords();
        mesh.AllocIndices();
        var points = mesh.VerticesAs<Vector3>();
        var normals = mesh.NormalsAs<Vector3>();
        var uvs = mesh.TexCoordsAs<Vector2>();
        for (var i = 0; i < from.Points.Length; i++)
        {
            points[i] = Vector3.Transform(from.Points[i], (solid.Bones?[from.Bones[i].First] ?? solid.Matrix) * view);
            normals[i] = from.Normals.ElementAtOrDefault(i);
            uvs[i] = from.Uvs[i];
        }
        // Indices are 16 bits wide, so a mesh can address no more than 65,536 points.
        from.Triangles.CopyTo(mesh.IndicesAs<ushort>());
        // The upload writes the buffer ids into this struct, so it has to come before the struct
        // is returned by value.
        UploadMesh(&mesh, false);
        return mesh;
    }

    Raylib_cs.Material Dress(Veloria.Engine.Material from)
    {
        var material = LoadMaterialDefault();
        SetMaterialTexture(&material, MaterialMapIndex.Diffuse, Find(from.MainTexture));
        return material;
    }

    public void Frame()
    {
        BeginDrawing();
        ClearBackground(Raylib_cs.Color.SkyBlue);
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.EnableDepthMask();
        Rlgl.MatrixMode(Raylib_cs.MatrixMode.Projection);
        Rlgl.PushMatrix();
        Rlgl.LoadIdentity();
        Rlgl.Ortho(-568, 568, -320, 320, -5000, 5000);
        Rlgl.MatrixMode(Raylib_cs.MatrixMode.ModelView);
        Rlgl.LoadIdentity();
        Rlgl.EnableDepthTest();
        foreach (var (mesh, material, outlined) in solid)
        {
            // Scenery is flat and shows either side.
            if (outlined) Rlgl.EnableBackfaceCulling();
            else Rlgl.DisableBackfaceCulling();
            DrawMesh(mesh, material, Matrix4x4.Identity);
            // The second draw stands for the outline: it costs another call over the same
            // triangles, though it looks no different.
            if (outlined) DrawMesh(mesh, material, Matrix4x4.Identity);
        }
        Rlgl.DisableBackfaceCulling();
        foreach (var (texture, corners) in flat)
        {
            Rlgl.SetTexture(texture.Id);
            Rlgl.Begin(DrawMode.Quads);
            foreach (ref readonly var corner in corners.AsSpan())
            {
                // The colour is packed with red in the lowest byte: 0x80FF4020 gives red 32, green
                // 64, blue 255 and alpha 128.
                Rlgl.Color4ub((byte)corner.Color, (byte)(corner.Color >> 8), (byte)(corner.Color >> 16), (byte)(corner.Color >> 24));
                Rlgl.TexCoord2f(corner.Uv.X, corner.Uv.Y);
                Rlgl.Vertex3f(corner.Position.X, corner.Position.Y, -corner.Position.Z);
            }
            Rlgl.End();
        }
        Rlgl.SetTexture(0);
        // Quads are only gathered until here. They must be flushed while the depth test and this
        // projection still hold, before both are put back.
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableDepthTest();
        Rlgl.MatrixMode(Raylib_cs.MatrixMode.Projection);
        Rlgl.PopMatrix();
        Rlgl.MatrixMode(Raylib_cs.MatrixMode.ModelView);
        EndDrawing();
    }
}
