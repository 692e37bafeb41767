namespace Plinder;

/// <summary>How steep a piece stands in the tower: how much of its optional danger it shows.</summary>
public enum Grade { Mild, Middle, Sharp }
