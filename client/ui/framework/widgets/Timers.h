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

/// The time that is left until a moment, by the server's clock.
class CompGUIRemainTime : public Component {
public:
    enum class ModeType {
        Normal,         // its two largest units; at the end it keeps its last text
        HMSF,           // "06:05:04:32", without days
        HMS,            // "06:05:04", likewise
        LocalizedDH,    // "1d 6h"
        DHStrIdFormat,  // days and hours in the string `strId`
    };

    DateTime endTime;  // UTC; while it is kMin the label is left alone

    void OnAwake() override;
    void OnFrame() override;

private:
    /// Ticks after which the text is another.
    int64_t StepOf(TimeSpan left) const;
    void Write(TimeSpan left);

    Ref<Label> remainTimeText;
    ModeType mode = ModeType::Normal;
    std::string format = "{0}", strId;
    TimeSpan _lastRemaindTime = TimeSpan::kMin;

    FIELDS(CompGUIRemainTime, remainTimeText, mode, format, strId);
};
NAMES(CompGUIRemainTime::ModeType, Normal, HMSF, HMS, LocalizedDH, DHStrIdFormat);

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
