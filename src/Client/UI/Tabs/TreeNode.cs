namespace Veloria.Client;

/// <summary>An entry of a <see cref="TreeUI"/>.</summary>
public sealed class TreeNode(int id, string nodeName, List<TreeNode>? childNodeList)
{
    public int Id => id;
    public string NodeName => nodeName;
    public List<TreeNode> ChildNodeList => childNodeList ?? [];
}
