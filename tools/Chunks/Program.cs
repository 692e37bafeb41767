using System.Globalization;
using Plinder.Chunks;

CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
Statics.Remember();
return Commands.Run(args);
