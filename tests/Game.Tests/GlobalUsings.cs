global using Support;
global using VeltaLibrary;
global using VeltaLibrary.Host;
