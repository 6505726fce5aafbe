#pragma once

#include "engine/Component.h"

class CompElementGroup;

/// The legends for whom the player may wish. It lies in the summoning circle.
class PopSummonDragon : public Component {
public:
    /// By the numbers of their lines. The callback hears of another wish when the server has taken it.
    void Show(int32_t selectDragonId, Callback<int32_t> selectCallback);
    void Refresh();

private:
    void OnCallBackSelectDragon(int32_t id);

    Ref<CompElementGroup> content;
    int32_t _selectDragonId = 0;
    Callback<int32_t> _selectCallBack;

    FIELDS(PopSummonDragon, content);
};
