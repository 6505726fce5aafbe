#pragma once

#include "client/ui/framework/Screen.h"

/// Minus, plus, least and most for a popup in which the player chooses how many he wants.
class CountChooser : public Component {
public:
    Event<> onChange;

    int32_t Count() const { return currBuyCnt; }
    /// The least comes first. The most is never below it.
    void Begin(int32_t least, int32_t most, int32_t count);

private:
    void Set(int32_t count);
    void OnClickMin() { Set(_least); }
    void OnClickMinus() { Set(currBuyCnt - 1); }
    void OnClickPlus() { Set(currBuyCnt + 1); }
    void OnClickMax() { Set(_most); }

    Ref<Label> amountText;
    int32_t currBuyCnt = 1;
    int32_t _least = 1, _most = 1;

    FIELDS(CountChooser, onChange, amountText);
    ACTIONS(CountChooser, OnClickMin, OnClickMinus, OnClickPlus, OnClickMax);
};
