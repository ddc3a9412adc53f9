using System.Numerics;

namespace Veloria.Engine;

/// <summary>Shows how far a list is scrolled and how much of it shows; can be pulled when it has a touch box.</summary>
public sealed class UIScrollBar : Component
{
    /// <summary>The track and the thumb that moves on it, children of one object.</summary>
    public Widget? background, foreground;

    public bool horizontal;

    /// <summary>Called with the bar whenever its value changed.</summary>
    [Fresh] public Action<UIScrollBar>? onChange;

    [Keep] float place, part = 1;

    /// <summary>The view that follows when the value is set.</summary>
    internal Action<float>? Follow { get; set; }

    /// <summary>0 at the start of the list, 1 at its end.</summary>
    public float value
    {
        get => place;
        set
        {
            Show(value, part);
            Follow?.Invoke(place);
        }
    }

    /// <summary>The part of the list that shows, 0..1.</summary>
    public float barSize { get => part; set => Show(place, value); }

    public float alpha
    {
        get => (foreground ?? background)?.alpha ?? 1;
        set
        {
            if (foreground != null) foreground.alpha = value;
            if (background != null) background.alpha = value;
        }
    }

    internal void Show(float newPlace, float newPart)
    {
        newPlace = Math.Clamp(newPlace, 0, 1);
        newPart = Math.Clamp(newPart, 0, 1);
        if (newPlace == place && newPart == part) return;
        var moved = newPlace != place;
        place = newPlace;
        part = newPart;
        Arrange();
        if (moved) onChange?.Invoke(this);
    }

    protected internal override void Created() => Arrange();

    void Arrange()
    {
        if (background == null || foreground == null) return;
        Vector3 at = foreground.Owner.Position, size = foreground.Owner.Scale;
        Vector3 track = background.Owner.Position, room = background.Owner.Scale;
        if (horizontal)
        {
            size.X = room.X * part;
            at.X = track.X + background.pivotOffset.X * room.X + (room.X - size.X) * place - foreground.pivotOffset.X * size.X;
        }
        else
        {
            size.Y = room.Y * part;
            at.Y = track.Y + background.pivotOffset.Y * room.Y - (room.Y - size.Y) * place - foreground.pivotOffset.Y * size.Y;
        }
        foreground.Owner.Position = at;
        foreground.Owner.Scale = size;
    }

    public void OnDrag(Vector2 by)
    {
        if (background == null) return;
        var room = (horizontal ? background.Owner.Scale.X : background.Owner.Scale.Y) * (1 - part);
        if (room > 0) value = place + (horizontal ? by.X : -by.Y) / room;
    }
}
