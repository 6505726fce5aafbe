#pragma once

#include "engine/objects/Component.h"

/// Shows and hides objects one after the other.
class SetActiveGameObject : public Component {
public:
    /// Waits its delay after the one before is done, switches its object, waits its duration, and switches it again.
    struct SetActiveGameObjectInfo {
        bool useThis = true;
        Ref<GameObject> go;  // without one it only waits
        float delay = 0;
        bool setActiveTrueOrFalse = true;
        float duration = 0;
        bool setActiveTrueOrFalseOnDurationDone = true;

        FIELDS(SetActiveGameObjectInfo, useThis, go, delay, setActiveTrueOrFalse, duration,
               setActiveTrueOrFalseOnDurationDone);
    };

    std::vector<SetActiveGameObjectInfo> i_SetActiveObjectInfo_List;
    bool deactiveAll_OnPlay = true, deactiveAll_OnFinish = false;
    bool isAutoPlay = true;  // all entries, whenever it is enabled
    bool ignoreTimeScale = false;

    double CurrentTime() const;
    bool IsPlaying() const { return _isPlaying; }
    void SetActive_All(bool isActive) const;

    /// Entries at the front that have neither delay nor duration are switched at once, and only once.
    void Play();
    /// Only those with these indices, from now on.
    void PlayOnly(std::span<const int32_t> useElements);
    /// The objects stay as they are.
    void Stop() { _isPlaying = false; }

    void OnAwake() override;
    void OnEnable() override;
    void OnFrame() override;

private:
    void Trigger();
    void GoOn();

    std::vector<SetActiveGameObjectInfo> _entries;  // of this play
    size_t _currentIndex = 0;
    double _waitingSince = 0;
    bool _isPlaying = false, _isTriggered = false;

    FIELDS(SetActiveGameObject, i_SetActiveObjectInfo_List, deactiveAll_OnPlay, deactiveAll_OnFinish, isAutoPlay,
           ignoreTimeScale);
    ACTIONS(SetActiveGameObject, Play, Stop);
};
