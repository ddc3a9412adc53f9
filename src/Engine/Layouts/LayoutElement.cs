/*
 * Reads layout XML into a plain tree of elements that keep their file and line, using a stack of
 * open elements to find each one's parent, so that LayoutBuilder can walk it and say where a fault
 * stands.
 */
using System.Xml;

namespace Veloria.Engine;

/// <summary>An element of a layout file as it was read, with its place for messages.</summary>
sealed class LayoutElement(string file, int line, string name)
{
    public string File { get; } = file;
    public int Line { get; } = line;
    public string Name { get; } = name;
    /// <summary>
    /// Kept in written order, which is the order in which the builder applies them.
    /// </summary>
    public List<KeyValuePair<string, string>> Attributes { get; } = [];
    public List<LayoutElement> Children { get; } = [];

    public string? this[string attribute]
    {
        get
        {
            foreach (var (name, value) in Attributes)
                if (name == attribute) return value;
            return null;
        }
    }

    /// <exception cref="XmlException">The text is no well-formed XML.</exception>
    public static LayoutElement Read(Stream text, string file)
    {
        using var reader = XmlReader.Create(text, new() { IgnoreComments = true, IgnoreWhitespace = true, IgnoreProcessingInstructions = true });
        var lines = (IXmlLineInfo)reader;
        var open = new Stack<LayoutElement>();
        LayoutElement? root = null;
        while (reader.Read())
        {
            if (reader.NodeType == XmlNodeType.EndElement) open.Pop();
            if (reader.NodeType != XmlNodeType.Element) continue;
            var element = new LayoutElement(file, lines.LineNumber, reader.LocalName);
            if (open.TryPeek(out var parent)) parent.Children.Add(element);
            root ??= element;
            // An empty element has no end tag to pop it, so it isn't pushed. This must be asked
            // before moving to the attributes, where the reader no longer stands on the element.
            if (!reader.IsEmptyElement) open.Push(element);
            while (reader.MoveToNextAttribute())
                if (reader.Prefix != "xmlns" && reader.LocalName != "xmlns") element.Attributes.Add(new(reader.LocalName, reader.Value));
        }
        return root ?? throw new XmlException("The file is empty.");
    }
}
