/*
 * Ranks the members of a side by the damage they have done and fills one row for each. Show and
 * Refresh both end in the free function ShowDamage, which can also fill a group outside this
 * component. It works out order, shares and bars, and the row only displays what it is given.
 */
#include "client/ui/results/CompGUIPartyMemberDamageRanking.h"

#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/Text.h"
#include "client/battle/actors/PartyMember.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/lists/Fill.h"
#include "engine/Widgets.h"
#include "engine/values/StableSort.h"

COMPONENT(CompGUIDealRankItem);
COMPONENT(CompGUIPartyMemberDamageRanking);

void CompGUIDealRankItem::Set(const PartyMember& dragon, int32_t rank, double share, double bar) {
    const SubTableItem_Character& row = *dragon.subTableItem;
    // A row may lack this image or the progress bar below, so both are tested. A dragon without a
    // thumbnail name uses its icon's name.
    if (iconImage) iconImage->ShowNamed(JResources::LoadTexture(row.thumbNailName.value_or(row.iconName), Object()));
    Apply(gradeStateGroup, NameOf(row.rarityId));
    Write(rankText, std::to_string(rank));
    Write(nameText, row.CharacterName());
    Draw(starImage, ResourceManager::GetSprite_Star(row, false));
    if (dealProgressImage) dealProgressImage->fill = float(bar);
    Write(dealRatioText, Text(StringId::Str_Unit_Percent1, float(share * 100)));
    ::Show(helperIcon, dragon.isHelper);
}

void CompGUIPartyMemberDamageRanking::Show(std::string_view look) {
    Object().SetActive(true);
    Apply(resultState, look);
    Refresh();
}

void CompGUIPartyMemberDamageRanking::Refresh() { ShowDamage(dealGroup, partyMember_List); }

void ShowDamage(const Ref<CompElementGroup>& dealGroup, std::vector<std::shared_ptr<PartyMember>> members) {
    // The negated damage puts the largest first, and members with equal damage keep their order.
    // The list is a copy, so the caller's own isn't reordered.
    StableSort(members, [](const auto& member) { return -member->totalRealDamage; });
    double sum = 0;
    for (const auto& member : members) sum += member->totalRealDamage;
    // After the sort the first member has the highest damage. This and the sum are taken before
    // the list is moved into Fill.
    const double best = members.empty() ? 0 : members.front()->totalRealDamage;
    Fill(dealGroup, std::move(members),
         [=](CompGUIDealRankItem& row, const std::shared_ptr<PartyMember>& member, int32_t index) {
             const double damage = member->totalRealDamage;
             // With damages of 600, 300 and 100 the shares are 0.6, 0.3 and 0.1, and the bars 1,
             // 0.5 and about 0.17. Before anyone has done damage both are 0, which avoids a
             // division by zero.
             row.Set(*member, index + 1, sum > 0 ? damage / sum : 0, best > 0 ? damage / best : 0);
         });
}
