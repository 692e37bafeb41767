namespace Plinder.Chunks;

/// <summary>How much of its optional danger a drawing shows in a file.</summary>
enum Grade { Mild, Middle, Sharp }
