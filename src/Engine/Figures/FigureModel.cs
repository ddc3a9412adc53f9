using System.Numerics;

namespace Veloria.Engine.Figures;

/// <summary>
/// A bone that trails behind its parent, the way to its tip at rest and how stiff it is. What hangs points down however
/// its parent is turned.
/// </summary>
readonly record struct SwayBone(int Bone, Vector3 Tip, float Stiff, bool Hangs);

/// <summary>Everything that a figure is made of, before it becomes scene objects.</summary>
sealed record FigureModel(FigureLook Look, Mesh Mesh, Texture Picture, Rig Rig, HeadShape Head, IReadOnlyList<SwayBone> Sways);
