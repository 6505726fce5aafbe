/*
 * Shows the levels of one clan skill and starts the research of the next. SetSkillType picks the
 * skill; ApplySkillType then draws the card, the state group and the list, and runs again when the
 * clan's skill data report a change. OnResearch only checks and sends the request, and leaves the
 * redrawing to that change.
 */
#include "client/ui/clan/CompGUIPopClanSkillResearch.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/data/player/account/SubPlayerData_ClanSkill.h"
#include "client/data/tables/people/SubTable_ClanSkillLevel.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ClanCommands.h"
#include "client/ui/clan/ClanHead.h"
#include "client/ui/clan/ClanSkill.h"
#include "client/ui/framework/Parts.h"

COMPONENT(CompGUIPopClanSkillResearch);
COMPONENT(ClanSkillResearchItem);

namespace {

constexpr int32_t kLastLevel = SubPlayerData_ClanSkill::MAX_LEVEL;

const SubPlayerData_ClanSkill& MySkills() { return MyPlayerData().Get<SubPlayerData_ClanSkill>(); }

// Counts as 0 without a clan, so each level that needs more is locked.
int64_t MyClanLevel() {
    const auto& clan = MyPlayerData().profile.clanInfo;
    return clan ? std::max<int64_t>(clan->lv, 0) : 0;
}

}  // namespace

void CompGUIPopClanSkillResearch::OnEnable() {
    CompGUIPop::OnEnable();
    Listen(MySkills().OnChanged, &CompGUIPopClanSkillResearch::ApplySkillType);
}

void CompGUIPopClanSkillResearch::SetSkillType(ClanSkillType skillType) {
    currentSkillType = skillType;
    ApplySkillType();
}

void CompGUIPopClanSkillResearch::ApplySkillType() {
    clanSkillCard->SetSkillType(currentSkillType);
    const bool isFull = MySkills().GetResearchingSkillLevel(GetSkillIndex()) >= kLastLevel;
    // A skill at its last level and research that is already done both lead to the Disabled state.
    const bool canResearch = !isFull && !MySkills().IsDone();
    Apply(stateGroup, canResearch ? "normal" : "Disabled");
    BuildBuffList();
}

void CompGUIPopClanSkillResearch::BuildBuffList() {
    const int32_t index = GetSkillIndex();
    std::vector<ResearchData> levels;
    // Type None gives the index -1; without the check, number 0 could fall through to the row of
    // number 1.
    if (const auto* item = index >= 0 ? ClanSkills::TryGetSkillLevelItem(index + 1) : nullptr) {
        for (int32_t level = 1; level <= kLastLevel; ++level) {
            const int32_t need = ClanSkills::GetNeedClanLevel(*item, level);
            levels.push_back({level, ClanSkills::GetEffectItem(index, level), need, MyClanLevel() < need});
        }
    }
    // Counted before the move empties the vector.
    const auto count = int32_t(levels.size());
    Fill(buffScrollPooling, std::move(levels), &ClanSkillResearchItem::Set, {.isFromTop = true});
    ScrollToCurrentLevel(MySkills().GetResearchingSkillLevel(index), count);
}

/// The first level lies at the top, the last at the end.
void CompGUIPopClanSkillResearch::ScrollToCurrentLevel(int32_t level, int32_t count) const {
    // Position 1 is the top. Level 4 of ten gives 3 / 9, so the list stands at about 0.67; with
    // fewer than two lines there is nothing to divide by.
    const float share = count < 2 ? 0 : float(std::clamp(level, 1, kLastLevel) - 1) / float(count - 1);
    buffScrollPooling->SetNormalizedPosition({0, 1 - share});
}

Routine CompGUIPopClanSkillResearch::OnResearch() {
    const int32_t index = GetSkillIndex(), level = MySkills().GetResearchingSkillLevel(index);
    if (index < 0) co_return;
    if (MySkills().IsDone()) co_return Toast(Text(StringId::Str_ErrorString_CLAN_ALREADY_RESEARCH));
    const auto* item = ClanSkills::TryGetSkillLevelItem(index + 1);
    if (level >= kLastLevel || !item) co_return;
    // The need is that of the next level, not of the one reached.
    if (MyClanLevel() < ClanSkills::GetNeedClanLevel(*item, level + 1))
        co_return Toast(Text(StringId::Str_ErrorString_CLAN_LEVEL_LACK));
    const int64_t clan = MyPlayerData().profile.clanId;
    if (clan < 1) co_return;
    // The place from 0 is sent here, not the table's number from 1.
    co_await ::Ask<PacketEnum::ClanLevelUpSkill>({.id = clan, .idx = index});
}

void ClanSkillResearchItem::Set(const CompGUIPopClanSkillResearch::ResearchData& data) {
    txtLevel->text = LevelText(data.level);
    Show(empty_obj, data.isLocked);
    txtNeedClanLevel->text = data.isLocked ? FormatValue(data.needClanLevel) : "";
    for (int32_t i = 0; i < std::ssize(txtSkills); ++i) {
        const Ref<Label>& line = txtSkills[size_t(i)];
        // BuildDescription gives an empty text for a null row or a number past the last effect, so
        // spare labels are hidden. Show is called both ways, as a reused line may have been hidden
        // before.
        line->text = ClanSkills::BuildDescription(data.effectItem, i + 1);
        Show(line, !line->text.empty());
    }
}
