global using protobuf;
global using Veloria.Tables;
