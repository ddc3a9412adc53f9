namespace Veloria.Client;

/// <summary>Pages and files of the network. A task that ends well has brought all of what was asked for.</summary>
public interface IWeb
{
    Task<byte[]> Get(string address);

    /// <summary>Sends a form of one field.</summary>
    Task<byte[]> Post(string address, string field, string value);

    /// <summary>The world's way to the network: whichever was set as its service, else the real one.</summary>
    static IWeb Current
    {
        get
        {
            var world = World.Current;
            if (world.ExistingService<IWeb>() is { } web) return web;
            web = new HttpWeb();
            world.SetService(web);
            return web;
        }
    }
}
