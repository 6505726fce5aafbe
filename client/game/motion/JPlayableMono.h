#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Time.h"

struct IPlayable {
    virtual ~IPlayable() = default;
    virtual void Play() = 0;
    virtual void Stop() = 0;
};

struct IResumable {
    virtual ~IResumable() = default;
    virtual void Resume() = 0;
    virtual void Pause() = 0;
};

/// Has a clock of its own, which begins at 0 whenever it is enabled, and stands still while a pause tag is held. The
/// clock moves in the late phase, playing or not.
class JPlayableMono : public Component, public IPlayable {
public:
    bool playOnEnable = false;
    bool dontUsePlayOnEnable = false;  // whoever starts it forbids that
    bool dontStopOnEnable = false;     // a play that was hidden goes on
    bool unscaledTime = false;

    float CurrentTime() const { return unscaledTime ? _currentUnscaledTime : _currentTime; }
    float DeltaTime() const { return unscaledTime ? Time::UnscaledDelta() : Time::Delta(); }

    /// Who starts many starts these last, when the objects that they look at have their places.
    virtual bool IsDependOnOthersPosition() const { return false; }
    virtual bool IsPlaying() const { return _isPlaying; }
    void Play() override { _isPlaying = true; }
    void Stop() override { _isPlaying = false; }

    /// A tag that is added twice is removed twice.
    void AddPauseTag(std::string_view tag);
    void RemovePauseTag(std::string_view tag);
    void ClearPauseTag() { _pauseTagList.clear(); }

    void OnEnable() override;
    void OnLateFrame() override {
        if (!_pauseTagList.empty()) return;
        _currentTime += Time::Delta();
        _currentUnscaledTime += Time::UnscaledDelta();
    }

protected:
    bool _isPlaying = false;

private:
    float _currentTime = 0, _currentUnscaledTime = 0;
    std::vector<std::string> _pauseTagList;

    FIELDS(JPlayableMono, playOnEnable, dontUsePlayOnEnable, dontStopOnEnable, unscaledTime);
    ACTIONS(JPlayableMono, Play, Stop);
};

/// Runs one step in each frame while it plays. In the regular phase the step sees the clock without this frame's time.
class JPlayUpdateMono : public JPlayableMono {
public:
    bool lateUpdate = false;
    bool isLockUpdate = false;     // no step runs, and the clock stands still
    bool useManualUpdate = false;  // only ManualUpdate runs the step

    /// Also unlocks it.
    void Play() override { isLockUpdate = false, _isPlaying = true; }
    virtual void DoUpdate() = 0;
    /// Playing or not.
    virtual void ManualUpdate() {
        if (!isLockUpdate && useManualUpdate) DoUpdate();
    }

    void OnFrame() override {
        if (_isPlaying && !lateUpdate && UpdatesItself()) DoUpdate();
    }
    void OnLateFrame() override {
        if (isLockUpdate) return;
        JPlayableMono::OnLateFrame();
        if (_isPlaying && lateUpdate && !useManualUpdate) DoUpdate();
    }

protected:
    bool UpdatesItself() const { return !isLockUpdate && !useManualUpdate; }

    FIELDS(JPlayUpdateMono, lateUpdate, isLockUpdate, useManualUpdate);
};
