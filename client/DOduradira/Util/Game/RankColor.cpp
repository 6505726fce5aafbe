/*
 * Turns a rank into a colour, a decision about an outline and a bracketed text. The outline
 * follows from the colour, so a changed band or colour changes it as well.
 */
#include "client/DOduradira/Util/Game/RankColor.h"

#include "client/DOduradira/SharedWithServer/Define/StringId/common.h"
#include "client/DOduradira/Text.h"
#include "engine/widgets/Label.h"

Color RankColor::Get(int32_t rank) {
    // Each number is the last rank of its band, so they must ascend: rank 4 fails at 3 and gets
    // the ORANGE of 30. Ranks after 2000 fall through to GRAY.
    static constexpr std::pair<int32_t, Color> kBands[] = {{0, GRAY},   {1, PINK},    {2, RED},
                                                           {3, YELLOW}, {30, ORANGE}, {100, DARK_PURPLE},
                                                           {250, BLUE}, {700, GREEN}, {2000, WHITE}};
    for (const auto& [lastRank, color] : kBands) {
        if (rank <= lastRank) return color;
    }
    return GRAY;
}

bool RankColor::IsPale(int32_t rank) {
    constexpr float kPale = 0.5f;  // of its green, which the eye weighs most
    return Get(rank).g > kPale;
}

void RankColor::Apply(Ref<Label> label, int32_t rank) {
    if (!label) return;
    label->color = Get(rank);
    // Set in both cases, so that a label used again loses an outline it no longer needs.
    label->hasOutline = IsPale(rank);
}

std::string RankColor::Words(int32_t rank) {
    return "[" + (rank < 1 ? Text(StringId::Str_Table_NoRank) + " " : Text(StringId::Str_Table_RankNumber, rank)) + "]";
}
