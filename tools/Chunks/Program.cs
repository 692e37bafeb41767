/*
 * Sets culture, letters and statics before Commands.Run, whose result is the exit code.
 */
using System.Globalization;
using Plinder.Chunks;

CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
if (args is ["record", _, _, "zh"]) SpriteSheets.Letters = Climbs.BlankChineseLetters();     // before the sheets are read
Statics.Remember();
return Commands.Run(args);
