namespace Plinder;

/// <summary>Dresses a scene for the played day: the first event whose days hold it switches its things on and off.</summary>
public sealed class PlinderEventController : Component
{
    /// <summary>Both days belong to the event. What stands in both lists ends switched off.</summary>
    public sealed record Event(DateOnly Start, DateOnly End, SceneObject[] On, SceneObject[] Off);

    public List<Event> eventDefs = [];
    public Event? defaultEventDef;
    public SceneObject[] objectsEnableBeforeEvent = [], objectsDisableBeforeEvent = [];
    public SceneObject[] objectsEnableOnEvent = [], objectsDisableOnEvent = [];
    public SceneObject[] objectsEnableAfterEvent = [], objectsDisableAfterEvent = [];

    protected override void Created() => ProcessEvents();

    public void ProcessEvents()
    {
        var index = eventDefs.FindIndex(ProcessEventDef);
        Scene.Log.Line(index >= 0 ? $"Processing event {index}" : "Processing default event");
        if (index < 0 && defaultEventDef != null) ProcessEventDef(defaultEventDef);
    }

    private static bool ProcessEventDef(Event definition)
    {
        if (!Globals.IsCurrentDateWithingInclusiveRange(definition.Start.ToDateTime(default), definition.End.ToDateTime(default))) return false;
        Switch(definition.On, definition.Off);
        return true;
    }

    public void ExecuteBeforeEvent() => Switch(objectsEnableBeforeEvent, objectsDisableBeforeEvent);
    public void ExecuteOnEvent() => Switch(objectsEnableOnEvent, objectsDisableOnEvent);
    public void ExecuteAfterEvent() => Switch(objectsEnableAfterEvent, objectsDisableAfterEvent);

    private static void Switch(SceneObject[] on, SceneObject[] off)
    {
        foreach (var item in on) item.Active = true;
        foreach (var item in off) item.Active = false;
    }
}
