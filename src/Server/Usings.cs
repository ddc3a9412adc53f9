global using protobuf;
global using Veloria.Protocol;
global using Veloria.Rules;
global using Veloria.Tables;
global using static Veloria.Rules.Durations;
