global using System.Diagnostics.CodeAnalysis;
global using System.Runtime.CompilerServices;
global using VeltaLibrary;
global using VeltaLibrary.Host;
global using static Town.Anchors;
global using static Town.CommonSprites;
