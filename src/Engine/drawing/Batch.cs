using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>Collects textured triangles in window pixels and hands them to Skia in as few calls as their sheets allow.</summary>
sealed unsafe partial class Batch
{
    const int Capacity = 6 * 4096;

    readonly Vector2[] positions = new Vector2[Capacity];
    readonly Vector2[] texels = new Vector2[Capacity];
    readonly uint[] colors = new uint[Capacity];
    readonly ushort[] indices = new ushort[Capacity];
    readonly SKPaint paint = new();
    Sheet? sheet;
    bool additive;
    int vertexCount;
    int indexCount;

    public SKCanvas Canvas { get; set; } = null!;

    /// <summary>Must come before each triangle or quad.</summary>
    public void Use(Sheet next, bool nextAdditive)
    {
        if (next == sheet && nextAdditive == additive && indexCount + 6 <= Capacity)
        {
            return;
        }

        Flush();
        sheet = next;
        additive = nextAdditive;
        paint.BlendMode = additive ? SKBlendMode.Plus : SKBlendMode.SrcOver;
    }

    /// <summary>Every three make a triangle.</summary>
    public void Corner(Vector2 position, Vector2 texel, uint color)
    {
        indices[indexCount++] = (ushort)vertexCount;
        Vertex(position, texel, color);
    }

    public void Quad(in Rect local, in Matrix3x2 matrix, in SKRect source, uint topColor, uint bottomColor)
    {
        var first = vertexCount;
        Vertex(Vector2.Transform(new(local.Left, local.Top), matrix), new(source.Left, source.Top), topColor);
        Vertex(Vector2.Transform(new(local.Right, local.Top), matrix), new(source.Right, source.Top), topColor);
        Vertex(Vector2.Transform(new(local.Right, local.Bottom), matrix), new(source.Right, source.Bottom), bottomColor);
        Vertex(Vector2.Transform(new(local.Left, local.Bottom), matrix), new(source.Left, source.Bottom), bottomColor);
        foreach (var corner in (ReadOnlySpan<int>)[0, 1, 2, 0, 2, 3])
        {
            indices[indexCount++] = (ushort)(first + corner);
        }
    }

    public void Flush()
    {
        if (indexCount == 0)
        {
            return;
        }

        // The sheet is held for this call alone, so pictures can be added to it while their triangles are being collected.
        paint.Shader = sheet!.Shader;
        fixed (Vector2* at = positions, from = texels)
        fixed (uint* tints = colors)
        fixed (ushort* order = indices)
        {
            var vertices = sk_vertices_make_copy((int)SKVertexMode.Triangles, vertexCount, at, from, tints, indexCount, order);
            sk_canvas_draw_vertices(Canvas.Handle, vertices, (int)SKBlendMode.Modulate, paint.Handle);
            sk_vertices_unref(vertices);
        }

        paint.Shader = null;
        vertexCount = indexCount = 0;
    }

    // The managed wrappers take only arrays of the exact length, which would mean new arrays in every frame.
    [LibraryImport("libSkiaSharp")]
    private static partial nint sk_vertices_make_copy(
        int mode, int vertexCount, void* positions, void* texels, uint* colors, int indexCount, ushort* indices);

    [LibraryImport("libSkiaSharp")]
    private static partial void sk_canvas_draw_vertices(nint canvas, nint vertices, int blendMode, nint paint);

    [LibraryImport("libSkiaSharp")]
    private static partial void sk_vertices_unref(nint vertices);

    void Vertex(Vector2 position, Vector2 texel, uint color)
    {
        positions[vertexCount] = position;
        texels[vertexCount] = texel;
        colors[vertexCount++] = color;
    }
}
