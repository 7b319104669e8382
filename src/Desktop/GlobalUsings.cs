global using VeltaLibrary.Host;
