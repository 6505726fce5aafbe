#pragma once

#include <array>

#include "engine/Component.h"
#include "engine/values/DateTime.h"

class Image;
class Label;
enum class EventItemType;
struct DataEventItem;

/// Counts game seconds down each time it begins to run, and then tells so once.
class CompGUIDelayTimer : public Component {
public:
    float delay = 1;
    Event<> onTime;

    void OnEnable() override;
    void OnFrame() override;

private:
    std::vector<Ref<Image>> imageArray;  // filled with the share that is left
    std::vector<Ref<Label>> textArray;   // whole seconds, rounded up
    double _invokeTime = 0;
    bool _isInvoked = false;

    FIELDS(CompGUIDelayTimer, delay, imageArray, textArray, onTime);
};

/// Hours and minutes until the last of some kinds of event ends. When all are over it keeps its last text.
class CompGUIEventTime : public Component {
public:
    void OnEnable() override { Refresh(); }
    void OnFrame() override;

private:
    void Refresh();
    /// False when no time is left.
    bool Draw();

    std::vector<EventItemType> eventType;
    Ref<Label> remindTimeText;
    std::shared_ptr<const DataEventItem> _lastToEnd;
    float _checkTime = 0;  // unscaled seconds until it draws again

    FIELDS(CompGUIEventTime, eventType, remindTimeText);
};

/// A base for what has work to do every hour, minute or second. Each hook is told how many have passed.
class CompEveryHourRefresh : public Component {
public:
    void OnAwake() override;
    void OnFrame() override;

protected:
    virtual void RunEveryHour(int32_t /*hours*/) {}
    virtual void RunEveryMin(int32_t /*minutes*/) {}
    virtual void RunEverySec(int32_t /*seconds*/) {}

private:
    std::optional<DateTime> _lastPausedUtcTime;
    std::array<DateTime, 3> _lastRefreshedUtcTimes;  // in the order of the hooks

    FIELDS(CompEveryHourRefresh);
};
