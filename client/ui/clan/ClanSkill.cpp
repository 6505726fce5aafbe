/*
 * Draws the clan's skills from the player's stored skill data. The page draws what is stored, asks
 * the server for news, and redraws its cards when the data reports a change. A card works out its
 * level, the level the clan can reach and the effect text by itself.
 */
#include "client/ui/clan/ClanSkill.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_clans.h"
#include "client/data/player/account/SubPlayerData_ClanSkill.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ClanCommands.h"
#include "client/ui/clan/CompGUIPopClanSkillActiveBuff.h"
#include "client/ui/clan/CompGUIPopClanSkillResearch.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/Screen.h"

COMPONENT(ClanSkillCard);
COMPONENT(ClanSkill);

namespace {

constexpr int32_t kHighestLevel = SubPlayerData_ClanSkill::MAX_LEVEL;

std::string_view ModuleOf(ClanSkillType type) {
    switch (type) {
        case ClanSkillType::Attack: return "AttackModule";
        case ClanSkillType::Raid: return "RaidModule";
        default: return "BaseModule";
    }
}

}  // namespace

// A card

void ClanSkillCard::SetSkillType(ClanSkillType skillType) {
    clanSkillType = skillType;
    Refresh();
}

// Turns the type into an index from 0: value 3 gives 2, and 0 stays at 0. TryGetSkillLevelItem is
// given the index + 1 in Refresh, so the two countings must not be mixed.
int32_t ClanSkillCard::GetSkillIndex() const { return std::max(int32_t(clanSkillType) - 1, 0); }

void ClanSkillCard::Refresh() {
    if (clanSkillType == ClanSkillType::None) return;
    const int32_t index = GetSkillIndex();
    const int32_t level = MyPlayerData().Get<SubPlayerData_ClanSkill>().GetResearchingSkillLevel(index);
    const auto* item = ClanSkills::TryGetSkillLevelItem(index + 1);
    const auto& clan = MyPlayerData().profile.clanInfo;
    // Without a table entry or a clan the limit is the highest level.
    const int32_t reachable = item && clan ? ClanSkills::GetMaxAvailableLevel(*item, clan->lv) : kHighestLevel;
    Write(txtLevel, LevelText(level));
    Write(txtMax, Format("/{0}", {reachable}));
    Write(txtTitle, ClanSkills::NameOf(index));
    Apply(skillStateGroup, ModuleOf(clanSkillType));
    // Measured against kHighestLevel, not reachable: a card held back only by the clan's level
    // still shows Normal.
    Apply(levelStateGroup, level < kHighestLevel ? "Normal" : "Max");
    ShowSteps(level, reachable);
    // At level 0 no effect is looked up, and a null effect gives the text for no active buff.
    const auto* effect = level > 0 ? ClanSkills::GetEffectItem(index, level) : nullptr;
    Write(txtDesc,
          effect ? ClanSkills::BuildDescription(effect, 1) : Text(StringId::Str_ClanSkillEffect_NoBuffActivated));
}

void ClanSkillCard::ShowSteps(int32_t level, int32_t reachable) const {
    // With level 2, reachable 4 and five steps: Max, Max, Normal, Normal, Empty.
    for (int32_t i = 0; i < std::ssize(gaugeStateGroups); ++i)
        Apply(gaugeStateGroups[size_t(i)], i < level ? "Max" : i < reachable ? "Normal" : "Empty");
}

void ClanSkillCard::OnDetail() const {
    if (!canOpenDetail) return;
    if (const auto pop = ShowPopup<CompGUIPopClanSkillResearch>()) pop->SetSkillType(clanSkillType);
}

// The page

/// Its leader may have researched since.
void ClanSkill::OnEnable() {
    // Listening starts before the request, so a change brought by the answer is not missed.
    Listen(MyPlayerData().Get<SubPlayerData_ClanSkill>().OnChanged, &ClanSkill::RefreshUI);
    RefreshUI();
    JGameServer::Instance()->Send<PacketEnum::ClanGetSkillInfo>({.id = MyPlayerData().profile.clanId});
}

void ClanSkill::RefreshUI() {
    for (const Ref<ClanSkillCard>& card : cards) card->Refresh();
    txtResearchCount->text = MyPlayerData().Get<SubPlayerData_ClanSkill>().IsDone() ? "1/1" : "0/1";
}

void ClanSkill::OnClickAppliedSkills() const { ShowPopup<CompGUIPopClanSkillActiveBuff>(); }
