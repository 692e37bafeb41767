using System.Globalization;
using Plinder.Chunks;

CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
return Commands.Run(args);
