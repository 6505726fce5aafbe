/*
 * Raises a store's change event at once, or holds it back as one flag until the outermost update
 * closes.
 */
#include "client/data/player/ChangeNotifier.h"

void ChangeNotifier::NotifyChanged() {
    if (_suspendNotifyCount > 0) {
        _hasPendingNotify = true;
    } else {
        OnChanged.Raise();
    }
}

void ChangeNotifier::EndUpdate() {
    if (_suspendNotifyCount > 0) --_suspendNotifyCount;
    // The flag is cleared before raising, so a listener may notify anew.
    if (_suspendNotifyCount == 0 && std::exchange(_hasPendingNotify, false)) OnChanged.Raise();
}
