using System.Globalization;
using Quorvel.Engine.Drawing;

// PictureForge FOLDER FILE: reads the SVG files of the folder once for all, so that no start of the game has to.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
DrawingStore.Write(args[0], args[1]);
