namespace Veloria.Client;

/// <summary>Dots that come one after the other and go together.</summary>
public sealed class LoadingDian : Component
{
    const int StepsForDot = 6;

    [FromLayout] SceneObject[] dian = [];

    int num, addnum;

    protected override void FixedStep()
    {
        if (++addnum == StepsForDot)
        {
            addnum = 0;
            num = (num + 1) % (dian.Length + 1);
        }
        for (var i = 0; i < dian.Length; i++) dian[i].Active = i < num;
    }
}
