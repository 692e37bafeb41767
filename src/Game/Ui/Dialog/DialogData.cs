/*
 * Carries the two actions a caller prepares for a question, and the answer given. Init arms them
 * and forgets any earlier answer, ChangeCurrentActiveOption notes the new one, ExecuteCallback
 * acts on it, and Destroy empties it all.
 */
namespace Plinder;

/// <summary>What a dialog and the code that starts it tell each other.</summary>
public static class DialogData
{
    public enum Option { NONE, YES, NO }

    /// <summary>What follows from each answer.</summary>
    public sealed class Callbacks
    {
        private Action? yesCallback, noCallback;
        public Option CurrentActiveOption { get; private set; }
        private bool isActive;

        public bool IsActive() => isActive;

        public void Init(Action yes, Action no)
            => (yesCallback, noCallback, CurrentActiveOption, isActive) = (yes, no, Option.NONE, true);

        public void ChangeCurrentActiveOption(Option option) => CurrentActiveOption = option;
        /// <summary>
        /// Everything but YES gives the no action, NONE too.
        /// </summary>
        public Action? GetCallbackByOption(Option option) => option == Option.YES ? yesCallback : noCallback;
        public void ExecuteCallback() => GetCallbackByOption(CurrentActiveOption)?.Invoke();
        public void Destroy() => (yesCallback, noCallback, CurrentActiveOption, isActive) = (null, null, Option.NONE, false);
    }
}
