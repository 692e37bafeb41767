namespace Plinder;

/// <summary>A thing that does something when his head strikes it from below. He never slips past its corner.</summary>
public interface IStruckByHead;
