global using protobuf;
global using Veloria.Engine;
global using Veloria.Protocol;
global using Veloria.Rules;
global using Veloria.Tables;
global using static Veloria.Client.Numbers;
