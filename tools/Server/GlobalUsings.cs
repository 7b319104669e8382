global using System.Globalization;
global using System.Text;
global using Town;
global using VeltaLibrary;
