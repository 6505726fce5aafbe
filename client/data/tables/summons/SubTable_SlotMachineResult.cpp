/*
 * Unpacks the text cells of a slot machine outcome into weighted animations and sets of names, and
 * draws one animation by weight. The parsers run through the column list while a row is read, and
 * SelectSymbol later works on the list that ParseWeights built.
 */
#include "client/data/tables/summons/SubTable_SlotMachineResult.h"

#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "engine/values/Strings.h"

namespace {

/// "3:70|4:30" is animation 3 with a weight of 70, and 4 with 30.
std::vector<SubTableItem_SlotMachineSimbolAni> ParseWeights(std::string_view cell) {
    std::vector<SubTableItem_SlotMachineSimbolAni> animations;
    for (const std::string_view entry : Split(cell, "|")) {
        const auto parts = Split(entry, ":");
        // An entry without a colon gets a weight of 0, which the loop in SelectSymbol passes over.
        animations.push_back({.id = ParseInt(parts[0]), .rate = parts.size() >= 2 ? ParseInt(parts[1]) : 0});
    }
    return animations;
}

/// "a|b,c" is the sets a, b and c alone.
SubTableItem_SlotMachineResult::AnimationSets ParseSets(std::string_view cell) {
    SubTableItem_SlotMachineResult::AnimationSets sets;
    // The comma has to be split first, as the bar only joins names within one set. The names are
    // views, so the cell's text must outlive the row.
    for (const std::string_view set : SplitCell(cell, ',')) sets.push_back(Split(set, "|"));
    return sets;
}

}  // namespace

TABLE(SubTable_SlotMachineResult, .columns = {{"Slot_{01-03}", "results", AsNumber},
                                              {"BulletTime", "haveBulletTime"},
                                              {"SymbolAni", "simbolAnims", As<ParseWeights>},
                                              {"Effect_1", "animationsType1", As<ParseSets>},
                                              {"Effect_2", "animationsType2", As<ParseSets>},
                                              {"Effect_3", "animationsType3", As<ParseSets>},
                                              {"NotiText", "notiDesc"},
                                              {"SubNotiText", "subNotiDesc", As<ParseParts<','>>},
                                              {"SystemMsg", "systemMsg", As<ParseParts<','>>},
                                              {"Reward_{1-2}", "rewards.type"},
                                              {"Reward_{1-2}_id", "rewards.id"},
                                              {"Reward_{1-2}_Value", "rewards.value"}});

const SubTableItem_SlotMachineSimbolAni& SubTableItem_SlotMachineResult::SelectSymbol() const {
    int32_t sum = 0;
    // The total bounds the draw, so the weights need not add up to 100.
    for (const auto& animation : simbolAnims) sum += animation.rate;
    int32_t drawn = QVCommon::Rand(sum);
    for (const auto& animation : simbolAnims) {
        // With weights of 70 and 30, a draw of 85 misses the first, drops to 15 and takes the
        // second.
        if (drawn < animation.rate) return animation;
        drawn -= animation.rate;
    }
    // Calling back() on an empty list is undefined, so simbolAnims must keep at least one entry.
    return simbolAnims.back();
}
