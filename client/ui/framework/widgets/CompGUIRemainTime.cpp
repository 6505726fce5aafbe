/*
 * Compares the time left in this frame with that of the frame before, and writes the label only
 * when the text would differ. StepOf says how coarse the text is, and Write turns the rest into
 * one or two values for the format that OnAwake has prepared.
 */
#include "client/ui/framework/widgets/CompGUIRemainTime.h"

#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/Text.h"
#include "client/DOduradira/Util/Extensions/DateTimeExtension.h"
#include "client/DOduradira/Util/FormatTranslation.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUIRemainTime);

static DateTime Now() { return JTimer::Instance()->Get_UTCNow(); }

void CompGUIRemainTime::OnAwake() {
    // This mode overrides the template's `strId`. The modes that don't look up a string keep the
    // template's `format`.
    if (mode == ModeType::LocalizedDH) strId = StringId::Str_Format_RemainTimeDayHour2;
    if (mode == ModeType::LocalizedDH || mode == ModeType::DHStrIdFormat) format = Text(strId);
}

void CompGUIRemainTime::OnFrame() {
    if (endTime == DateTime::kMin) return;
    // A moment that has passed counts as zero, not as a negative time. The first frame writes
    // because kMin lies in no step of a time from zero up.
    const TimeSpan left = std::max(endTime - Now(), TimeSpan()), before = std::exchange(_lastRemaindTime, left);
    // Both times are divided by the step of the new one. When 24:00:00 turns into 23:59:59 the
    // step becomes a minute, and 1440 against 1439 brings the new units at once.
    if (const int64_t step = StepOf(left); left.Ticks() / step != before.Ticks() / step) Write(left);
}

int64_t CompGUIRemainTime::StepOf(TimeSpan left) const {
    if (mode == ModeType::HMSF) return 1;
    if (mode == ModeType::HMS) return TimeSpan::kTicksPerSecond;
    if (mode != ModeType::Normal || left.Days() > 0) return TimeSpan::kTicksPerHour;
    return left.Hours() > 0 ? TimeSpan::kTicksPerMinute : TimeSpan::kTicksPerSecond;
}

void CompGUIRemainTime::Write(TimeSpan left) {
    const auto show = [this](const auto&... values) {
        remainTimeText->text = FormatTranslation(strId, format, std::array{FormatArgument(values)...});
    };
    if (mode == ModeType::HMSF) return show(left.ToString(R"(hh\:mm\:ss\:ff)"));
    if (mode == ModeType::HMS) return show(left.ToString(R"(hh\:mm\:ss)"));
    if (mode != ModeType::Normal) return show(left.Days(), left.Hours());
    if (const std::optional<std::string> text = ToCompactText(left)) show(*text);
}
