/*
 * Clamps each requested count, writes it and raises onChange even when the count stays the same.
 */
#include "client/ui/shop/CountChooser.h"

COMPONENT(CountChooser);

void CountChooser::Begin(int32_t least, int32_t most, int32_t count) {
    _least = least;
    // std::clamp needs ordered bounds: least 1 with most 0 becomes 1 and 1.
    _most = std::max(least, most);
    Set(count);
}

void CountChooser::Set(int32_t count) {
    currBuyCnt = std::clamp(count, _least, _most);
    amountText->text = FormatValue(currBuyCnt);
    onChange.Raise();
}
