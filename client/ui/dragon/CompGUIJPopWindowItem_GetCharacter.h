#pragma once

#include "client/ui/framework/CompGUIPop.h"

class DataCharacter;

/// Presents a dragon that the player has just got.
class CompGUIJPopWindowItem_GetCharacter : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::DragonNewPoup;

    /// Empty when it can't open.
    static Ref<CompGUIPop> CreateNewDragon(const DataCharacter* dragon, std::string_view message, bool isNew,
                                           int32_t awakenStoneCount, int32_t count);
};
