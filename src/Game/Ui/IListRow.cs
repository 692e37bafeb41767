namespace Plinder;

/// <summary>What a <see cref="ScrollList"/> asks of a row's component.</summary>
public interface IListRow
{
    float Height { get; }
}
