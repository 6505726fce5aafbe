/*
 * Reads a number or a range from its short form and gives a value for it.
 */
#include "client/battle/actors/MinMaxRandom.h"

#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "engine/templates/ShortForm.h"

SHORT_FORM(MinMaxRandom);

void MinMaxRandom::ReadShort(const ShortForm& written) {
    const std::string_view text = written.Text();
    // In `0.5..1.3` this is 3, and the upper end starts at 5; single decimal points do not match.
    const size_t dots = text.find("..");
    if (dots == std::string_view::npos) {
        *this = MinMaxRandom(written.As<float>());
    } else {
        *this = {written.With(text.substr(0, dots)).As<float>(), written.With(text.substr(dots + 2)).As<float>()};
    }
}

float MinMaxRandom::Value() const {
    if (mode != Mode::Random) return constant;
    // Equal ends need no draw.
    return min == max ? min : QVCommon::Rand(min, max);
}
