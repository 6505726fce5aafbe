#pragma once

#include <array>

#include "engine/Component.h"
#include "engine/values/DateTime.h"

class Label;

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
