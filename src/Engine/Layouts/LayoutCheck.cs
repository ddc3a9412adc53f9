/*
 * Builds a layout as the game would and then examines the finished objects for mistakes that don't
 * stop a build. Problems runs the checks that need a single node over each node in turn, then
 * those that compare the layout as a whole with its class and with the known depths. Every check
 * reports through the builder, so its findings join those of the build in one list, without
 * repeats. A current world with the Layouts service must exist beforehand.
 */
namespace Veloria.Engine;

/// <summary>Finds in a layout what would else be found by a player. For tests.</summary>
public static class LayoutCheck
{
    /// <summary>
    /// Least width and height of a touch box, measured after the object's world scale is applied.
    /// </summary>
    const float LeastTouch = 60;

    /// <param name="file">Path below the layouts folder.</param>
    /// <returns>A line for each fault, with its place.</returns>
    public static IReadOnlyList<string> Problems(string file)
    {
        var layouts = World.Current.ExistingService<Layouts>() ?? throw new InvalidOperationException("The world has no layouts.");
        var root = layouts.Build(Path.Combine(layouts.Folder, file), Path.GetFileNameWithoutExtension(file), out var builder);
        // Without a root there is nothing to examine, and the build's own problems say why.
        if (root == null) return builder.Problems;
        foreach (var node in builder.Nodes)
        {
            Leaf(builder, node);
            Touch(builder, node);
            Calls(builder, node);
            Fits(builder, node);
            Texts(builder, node);
            Styles(builder, node);
            Fields(builder, node);
        }
        Names(builder, layouts);
        Depths(builder, layouts, root);
        return builder.Problems;
    }

    /// <summary>
    /// A widget's size is kept as the scale of its object, which would also act on whatever hangs
    /// below it. Widgets must therefore be leaves.
    /// </summary>
    static void Leaf(LayoutBuilder builder, LayoutNode node)
    {
        if (node.Parent is { IsWidget: true } above)
            builder.Report(node, $"'{node.Object.Name}' stands inside the widget '{above.Object.Name}', whose size would stretch it");
    }

    static void Touch(LayoutBuilder builder, LayoutNode node)
    {
        if (node.Object.Get<MobUIClickButton>() == null) return;
        // The sign is dropped because a mirrored object has a negative scale. A box of 50 x 80 is
        // too narrow at scale 1, but at scale 2 it counts as 100 x 160 and passes.
        if (node.Object.Get<BoxCollider>() is not { } box) builder.Report(node, $"button '{node.Object.Name}' has no touch box");
        else if (box.size * node.Object.WorldScale is var size && (MathF.Abs(size.X) < LeastTouch || MathF.Abs(size.Y) < LeastTouch))
            builder.Report(node,
                $"button '{node.Object.Name}' is only {size.X:0} x {size.Y:0} to the touch; {LeastTouch} x {LeastTouch} is the least");
    }

    /// <summary>Operations that ends of tweens, events of clips and buttons call by name.</summary>
    static void Calls(LayoutBuilder builder, LayoutNode node)
    {
        foreach (var component in node.Object.Components)
            switch (component)
            {
                case Tween tween: Call(tween.callWhenFinished, tween.eventReceiver); break;
                case ButtonMessage button: Call(button.functionName, button.target); break;
                case Animation player:
                    // The default clip may also be in the list; checking it twice does no harm,
                    // since equal reports are kept once. OfType drops an unset clip.
                    foreach (var clip in player.clips.Append(player.clip).OfType<AnimationClip>())
                    {
                        foreach (var call in clip.Events) Call(call.Operation, player.eventReceiver, node.Object);
                        // One track that finds its object is enough, and a clip without tracks may
                        // exist for its events alone.
                        if (clip.Tracks.Length > 0 && !clip.Tracks.Any(track => player.Finds(track)))
                            builder.Report(node, $"clip {clip.Name} moves nothing here: there is no '{clip.Tracks[0].Path}'");
                    }
                    break;
            }

        // An empty name means that nothing is to be called. Otherwise one receiver that knows the
        // operation suffices; unset ones are passed over, and the message names the first.
        void Call(string operation, params ReadOnlySpan<SceneObject?> receivers)
        {
            if (operation.Length == 0) return;
            foreach (var receiver in receivers)
                if (receiver?.Components.Any(component => Messages.Knows(component.GetType(), operation)) == true) return;
            builder.Report(node, $"nobody on '{receivers[0]?.Name}' has an operation '{operation}'");
        }
    }

    /// <summary>A text must fit on the plate that it stands on.</summary>
    static void Fits(LayoutBuilder builder, LayoutNode node)
    {
        // Both boxes are measured in the parent's space, so their widths can be compared. Empty
        // labels and a root have nothing to compare.
        if (node.Object.Get<UILabel>() is not { text.Length: > 0, font.size: > 0 } label || node.Parent == null) return;
        var text = Bounds.OfWidgets(node.Object, node.Parent.Object);
        foreach (var other in node.Parent.Object.Children)
        {
            if (other.Get<UISlicedSprite>() == null) continue;
            var plate = Bounds.OfWidgets(other, node.Parent.Object);
            var middle = text.Centre;
            // The plate is the first sliced sprite beside the label that holds the middle of the
            // text. Only widths are compared: 120 on a plate of 100 is reported, and further
            // plates aren't looked at.
            if (middle.X < plate.Min.X || middle.X > plate.Max.X || middle.Y < plate.Min.Y || middle.Y > plate.Max.Y) continue;
            if (text.Size.X > plate.Size.X)
                builder.Report(node, $"'{label.text}' is {text.Size.X:0} wide, its plate '{other.Name}' {plate.Size.X:0}");
            return;
        }
    }

    static void Texts(LayoutBuilder builder, LayoutNode node)
    {
        // Only labels whose object name yields a text id are checked; an empty text counts as
        // missing.
        if (node.Object.Get<UILabel>() != null && Layouts.TextIdOf(node.Object.Name) is { } id
            && string.IsNullOrEmpty(World.Current.Service<GameLink>().Text(id)))
            builder.Report(node, $"there is no text {id}");
    }

    static void Styles(LayoutBuilder builder, LayoutNode node)
    {
        if (node.Object.Get<UILabel>() is not { BaseLab: > 0 } label) return;
        // Looks at what was written, because the label's values don't show whether the layout or
        // the style set them.
        foreach (var attribute in (ReadOnlySpan<string>)["size", "color"])
            if (node.From[attribute] != null) builder.Report(node, $"{attribute} has no effect: style {label.BaseLab} sets it");
    }

    /// <summary>A field that is called like a node below its class wants that node.</summary>
    static void Fields(LayoutBuilder builder, LayoutNode node)
    {
        foreach (var component in node.Object.Components)
        {
            if (!LayoutClasses.BindsByName(component.GetType())) continue;
            // Reported only if the field is still empty and a node below has both its name and a
            // fitting object, so private fields that merely hold state stay quiet.
            foreach (var (field, reason) in LayoutMember.OutOfReach(component.GetType()))
                if (field.GetValue(component) == null
                    && builder.Nodes.Exists(below => below.Object.Name == field.Name && below.IsBelow(node) && below.As(field.FieldType) != null))
                    builder.Report(node, $"field {field.Name} of {component.GetType().Name} {reason}, so it takes no node");
        }
    }

    /// <summary>Each button of a window is handled by its class, and each name that the class handles has a button.</summary>
    static void Names(LayoutBuilder builder, Layouts layouts)
    {
        var root = builder.Nodes[0];
        // Only buttons that send to the root count. One with a ButtonMessage calls an operation of
        // its own, which Calls checks.
        var buttons = builder.Nodes.FindAll(node => node.Object.Get<MobUIClickButton>() is { } button && button.mSendMessageObj == root.Object
            && node.Object.Get<ButtonMessage>() == null);
        foreach (var twins in buttons.GroupBy(node => node.Object.Name).Where(twins => twins.Count() > 1))
            builder.Report(twins.Last(), $"several buttons are called '{twins.Key}' (lines {LayoutBuilder.Lines(twins)})");

        // The first component with a list of handled names decides. Without one, the names can't
        // be compared and the rest is skipped.
        var handled = root.Object.Components.Select(component => layouts.HandledNames?.Invoke(component.GetType()))
            .FirstOrDefault(names => names != null);
        if (handled == null) return;
        // A name ending in '*' stands for a beginning: "item*" handles "item3". Such a name needs
        // no button, so the loop below passes over it.
        foreach (var button in buttons)
            if (!handled.Any(name =>
                name.EndsWith('*') ? button.Object.Name.StartsWith(name[..^1], StringComparison.Ordinal) : button.Object.Name == name))
                builder.Report(button, $"button '{button.Object.Name}' is not handled{Spelling.Nearest(button.Object.Name, handled)}");
        foreach (var name in handled)
            if (!name.EndsWith('*') && !buttons.Exists(button => button.Object.Name == name))
                builder.Report(root, $"there is no button '{name}'{Spelling.Nearest(name, buttons.Select(button => button.Object.Name))}");
    }

    static void Depths(LayoutBuilder builder, Layouts layouts, SceneObject root)
    {
        foreach (var node in builder.Nodes)
        {
            // The root is looked up by its bare name, other nodes by their path. Paths without a
            // known depth are not checked.
            var path = node.Parent == null ? root.Name : node.Object.Path;
            if (layouts.Depths.TryGetValue(path, out var depth) && node.Object.WorldPosition.Z != depth)
                builder.Report(node, $"'{node.Object.Name}' stands at depth {node.Object.WorldPosition.Z:0} instead of {depth:0}");
        }
    }
}
