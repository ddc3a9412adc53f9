namespace Veloria.Client;

partial class TcpSendBuf
{
    public void MysticalRequest(string id) => Send(new PBMysticalRequest { pid = id });

    public void MysticalFightRequest(int id) => Send(new PBMysticalFightRequest { bid = id });

    public void MysticalEndFightRequest(int win, int id, long damage, int maxDam, Dictionary<string, long> MyDps, int usetime) =>
        Send(new PBMysticalEndFightRequest
        {
            win = win,
            bid = id,
            damage = damage,
            maxdam = maxDam,
            usetime = usetime,
            dps = Damages(MyDps, Mine),
        });

    public void StartMysticalRequest(int id, int consume, int heroId) =>
        Send(new PBStartMysticalRequest { bid = id, consume = consume, hero = heroId });

    public void GetMysticalRewardRequest(int id) => Send(new PBGetMysticalRewardRequest { bid = id });

    public void GetFriendMysticalResquest() => Send<PBGetFriendMysticalRequest>();

    public void SaveMysticalBollapseRequest(string pid, int mysticalId) =>
        Send(new PBSaveMysticalBollapseRequest { pid = pid, mystical = mysticalId });
}
