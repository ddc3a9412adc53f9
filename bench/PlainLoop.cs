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
    readonly List<(Raylib_cs.Mesh Mesh, Raylib_cs.Material Material)> solid = [];
    readonly Dictionary<Veloria.Engine.Texture, Texture2D> textures = [];

    public PlainLoop(World world)
    {
        var visuals = new List<Visual>();
        foreach (var root in world.Roots) root.AllBelow(visuals);
        foreach (var visual in visuals)
        {
            foreach (var pass in visual.Passes)
                if (pass.Quads.Count > 0) flat.Add((Find(pass.Material.MainTexture), pass.Quads.Corners.ToArray()));
            if (visual.Shape is { } shape) solid.Add((Make(shape), Dress(shape.Material)));
        }
    }

    Texture2D Find(Veloria.Engine.Texture? texture)
    {
        if (texture == null) return new() { Id = Rlgl.GetTextureIdDefault(), Width = 1, Height = 1, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 };
        if (textures.TryGetValue(texture, out var known)) return known;
        Image image;
        if (texture.File?.Invoke() is { } file)
            fixed (byte* bytes = file, kind = ".png\0"u8) image = LoadImageFromMemory((sbyte*)kind, bytes, file.Length);
        else
        {
            image = GenImageColor(texture.Width, texture.Height, Raylib_cs.Color.White);
            texture.Pixels?.CopyTo(new Span<byte>(image.Data, texture.Width * texture.Height * 4));
        }
        var made = LoadTextureFromImage(image);
        UnloadImage(image);
        SetTextureFilter(made, TextureFilter.Bilinear);
        return textures[texture] = made;
    }

    static Raylib_cs.Mesh Make(Solid solid)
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
            points[i] = Vector3.Transform(from.Points[i], solid.Bones?[from.Bones[i].First] ?? solid.Matrix);
            normals[i] = from.Normals[i];
            uvs[i] = from.Uvs[i];
        }
        from.Triangles.CopyTo(mesh.IndicesAs<ushort>());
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
        Rlgl.EnableBackfaceCulling();
        foreach (var (mesh, material) in solid)
        {
            DrawMesh(mesh, material, Matrix4x4.Identity);
            DrawMesh(mesh, material, Matrix4x4.Identity);
        }
        Rlgl.DisableBackfaceCulling();
        foreach (var (texture, corners) in flat)
        {
            Rlgl.SetTexture(texture.Id);
            Rlgl.Begin(DrawMode.Quads);
            foreach (ref readonly var corner in corners.AsSpan())
            {
                Rlgl.Color4ub((byte)corner.Color, (byte)(corner.Color >> 8), (byte)(corner.Color >> 16), (byte)(corner.Color >> 24));
                Rlgl.TexCoord2f(corner.Uv.X, corner.Uv.Y);
                Rlgl.Vertex3f(corner.Position.X, corner.Position.Y, -corner.Position.Z);
            }
            Rlgl.End();
        }
        Rlgl.SetTexture(0);
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableDepthTest();
        Rlgl.MatrixMode(Raylib_cs.MatrixMode.Projection);
        Rlgl.PopMatrix();
        Rlgl.MatrixMode(Raylib_cs.MatrixMode.ModelView);
        EndDrawing();
    }
}
