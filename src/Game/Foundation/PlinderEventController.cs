namespace Plinder;

/// <summary>Dresses a scene for the played day: the first event whose days hold it switches its things on and off.</summary>
public sealed class PlinderEventController : Component
{
    /// <summary>Both days belong to the event. What stands in both lists ends switched off.</summary>
    public sealed record EVENT_DEF(DateTime startDateInclusive, DateTime endDateInclusive,
        SceneObject[] objectsEnableOnEvent, SceneObject[] objectsDisableOnEvent);

    /// <summary>Tried in this order.</summary>
    public List<EVENT_DEF> eventDefs = [];
    /// <summary>Tried when none of them holds the day.</summary>
    public EVENT_DEF? defaultEventDef;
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

    private static bool ProcessEventDef(EVENT_DEF definition)
    {
        if (!Globals.IsCurrentDateWithingInclusiveRange(definition.startDateInclusive, definition.endDateInclusive)) return false;
        Switch(definition.objectsEnableOnEvent, definition.objectsDisableOnEvent);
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
