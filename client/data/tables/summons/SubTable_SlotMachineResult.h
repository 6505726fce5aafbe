#pragma once

#include "client/DOduradira/SharedWithServer/Define/RewardTypes.h"
#include "client/data/tables/Table.h"

/// One way in which the reels may come to rest.
struct SubTableItem_SlotMachineSimbolAni {
    int32_t id = 0;    // in SubTable_SymbolAni
    int32_t rate = 0;  // a weight
    FIELDS(SubTableItem_SlotMachineSimbolAni, id, rate);
};

struct SubTableItem_SlotMachineResultReward {
    std::string_view type;  // a SlotRewardId
    std::string_view id;    // of an egg, say
    int32_t value = 0;      // for gold, in seconds of the player's income
    FIELDS(SubTableItem_SlotMachineResultReward, type, id, value);
};

/// An outcome of the slot machine. The server names one, and the client plays it.
struct SubTableItem_SlotMachineResult : SubTableItem {
    using AnimationSets = std::vector<std::vector<std::string_view>>;

    int32_t id = 0;
    std::array<eSlotItem, 3> results = {};                              // by reel
    std::vector<SubTableItem_SlotMachineSimbolAni> simbolAnims = {{}};  // never empty
    bool haveBulletTime = false;
    float rate = 0;  // in percent
    AnimationSets animationsType1, animationsType2, animationsType3;
    int32_t notiType = 0;  // the look of its notice, from 1; 0 shows none
    std::string_view notiImage, notiDesc;
    std::vector<std::string_view> subNotiDesc, systemMsg;
    float notiTime = 0;
    std::array<SubTableItem_SlotMachineResultReward, 2> rewards = {};

    /// A format for the rewards.
    std::string Desc() const { return table->Get_String(notiDesc); }
    /// At random, by their weights; the last when all are 0.
    const SubTableItem_SlotMachineSimbolAni& SelectSymbol() const;

    void OnRead() { rate *= 100; }
    FIELDS(SubTableItem_SlotMachineResult, id, results, simbolAnims, haveBulletTime, rate, animationsType1,
           animationsType2, animationsType3, notiType, notiImage, notiDesc, subNotiDesc, systemMsg, notiTime, rewards);
};

class SubTable_SlotMachineResult : public KeyedTable<&SubTableItem_SlotMachineResult::id> {};
