using System.Globalization;

namespace Veloria.Client;

/// <summary>
/// A menu of two levels: a button for each node and, below those that have children, a table of smaller buttons that
/// opens and closes. The owner gets "TreeNodeSendMessage" with the id of each node that is pressed.
/// </summary>
public sealed class TreeUI : Component
{
    const string Top = "nodeBtn", Below = "childNodeBtn", Inner = "childNodeTable";

    [FromLayout, RootByDefault] SceneObject? sendMessageObj;

    /// <summary>The template of all buttons: a <see cref="RadioButton"/>, labels, and a touch button that reports to this object.</summary>
    [FromLayout] SceneObject nodeBtn = null!;
    public UITable table = null!;

    /// <summary>Where the smaller buttons begin, from their node's button.</summary>
    [FromLayout] float childNodeTableOffsetY = -35, childNodeTableOffsetX = -60;
    public RadioButtonGroup? radioButtonGroup;

    Dictionary<int, TreeNode> nodeDic = [];

    /// <summary>By the id of the node that they belong to.</summary>
    [Fresh] public Dictionary<int, UITable> childTableDic = [];
    Dictionary<int, bool> childShowDic = [];
    Dictionary<int, RadioButtonGroup> radioGroupDic = [];

    public void CreateNode(List<TreeNode> nodeList)
    {
        nodeBtn.Active = false;
        nodeDic.Clear();
        childTableDic.Clear();
        childShowDic.Clear();
        radioGroupDic.Clear();
        table.ClearActivedChild();
        if (radioButtonGroup != null)
        {
            radioButtonGroup.isAuto = false;
            radioButtonGroup.ClearRadioButtonList();
        }
        for (var i = 0; i < nodeList.Count; i++)
        {
            var node = nodeList[i];
            var button = AddButton(table, node, Top + Digits(node.Id), radioButtonGroup, i);
            if (node.ChildNodeList.Count > 0) CreateChildNode(node, button, false);
        }
        table.Reposition();
    }

    public void CreateChildNode(TreeNode treeNode, SceneObject parentNode, bool isShowChild)
    {
        var inner = parentNode.GetBelow<UITable>(inactive: true) ?? new SceneObject(Inner, parentNode) { Layer = parentNode.Layer }.Add<UITable>();
        var group = inner.Owner.Add<RadioButtonGroup>();
        group.isAuto = false;
        radioGroupDic[treeNode.Id] = group;
        inner.Owner.Position = new(childNodeTableOffsetX, childNodeTableOffsetY, 0);
        inner.columns = 1;
        inner.ClearActivedChild();
        for (var i = 0; i < treeNode.ChildNodeList.Count; i++)
        {
            var child = treeNode.ChildNodeList[i];
            AddButton(inner, child, $"{Below}{Digits(child.Id)}:{Digits(treeNode.Id)}", group, i).Scale = new(0.8f, 0.8f, 1);
        }
        childTableDic[treeNode.Id] = inner;
        childShowDic[treeNode.Id] = false;
        inner.Owner.Active = isShowChild;
        inner.Reposition();
    }

    SceneObject AddButton(UITable into, TreeNode node, string name, RadioButtonGroup? group, int index)
    {
        var button = into.AddChildFromTemplate(nodeBtn, name);
        foreach (var label in button.AllBelow<UILabel>(inactive: true)) label.text = node.NodeName;
        if (group != null && button.Get<RadioButton>() is { } radio)
        {
            radio.index = index;
            group.Add(radio);
        }
        nodeDic[node.Id] = node;
        return button;
    }

    /// <summary>Opens or closes what lies below a node.</summary>
    public void ClickNode(int nodeId)
    {
        if (!nodeDic.TryGetValue(nodeId, out var node) || node.ChildNodeList.Count == 0) return;
        if (radioGroupDic.TryGetValue(nodeId, out var group)) group.SelectRadioByList(0);
        if (childTableDic.ContainsKey(nodeId)) Show(nodeId, !childShowDic.GetValueOrDefault(nodeId));
    }

    public void CloseOtherChildNode(int nodeId)
    {
        foreach (var id in childTableDic.Keys)
            if (id != nodeId && childShowDic.GetValueOrDefault(id)) Show(id, false);
    }

    void Show(int nodeId, bool open)
    {
        var inner = childTableDic[nodeId];
        inner.Owner.Active = open;
        childShowDic[nodeId] = open;
        inner.Reposition();
        table.Reposition();
    }

    /// <summary>Shows a node as selected, with its parent if it has one, and closes what lies below all others.</summary>
    public void SelectNode(int nodeId)
    {
        var top = nodeId;
        foreach (var (parent, group) in radioGroupDic)
        {
            var place = nodeDic[parent].ChildNodeList.FindIndex(child => child.Id == nodeId);
            if (place < 0) continue;
            top = parent;
            if (!childShowDic[parent]) Show(parent, true);
            group.SelectRadioByList(place);
        }
        if (radioButtonGroup != null && table.Owner.Child(Top + Digits(top))?.Get<RadioButton>() is { } button) radioButtonGroup.SelectRadioByList(button.index);
        CloseOtherChildNode(top);
    }

    public void OnGetPressMessageOver(SceneObject pressed)
    {
        var name = pressed.Name;
        if (name.StartsWith(Below, StringComparison.Ordinal) && name[Below.Length..].Split(':') is [var child, var parent]
            && Id(child) is { } childId && Id(parent) is { } parentId)
        {
            ClickNode(childId);
            if (pressed.Get<RadioButton>() is { } button && radioGroupDic.TryGetValue(parentId, out var group)) group.SelectRadioByList(button.index);
            sendMessageObj?.Send("TreeNodeSendMessage", childId);
        }
        else if (name.StartsWith(Top, StringComparison.Ordinal) && Id(name[Top.Length..]) is { } id)
        {
            ClickNode(id);
            CloseOtherChildNode(id);
            if (pressed.Get<RadioButton>() is { } button) radioButtonGroup?.SelectRadioByList(button.index);
            sendMessageObj?.Send("TreeNodeSendMessage", id);
        }
    }

    static int? Id(string text) => int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var id) ? id : null;
}
