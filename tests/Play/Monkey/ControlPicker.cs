/*
 * Counts picks by kind of control, so the cells of a list share one count that both ways of
 * picking raise; neither takes an empty list.
 */
using Veloria.Engine;

namespace Veloria.Play;

/// <summary>Chooses among controls, the least tried first.</summary>
sealed class ControlPicker(Chance random)
{
    readonly Dictionary<string, int> tries = [];

    public int TriesOf(Control control) => tries.GetValueOrDefault(control.Kind);

    public Control Pick(List<Control> controls)
    {
        var least = controls.Min(TriesOf);
        // With counts 0, 0 and 2, only the first two are in the draw.
        return PickAny(controls.FindAll(control => TriesOf(control) == least));
    }

    public Control PickAny(List<Control> controls)
    {
        var control = controls[random.Range(0, controls.Count)];
        tries[control.Kind] = TriesOf(control) + 1;
        return control;
    }
}
