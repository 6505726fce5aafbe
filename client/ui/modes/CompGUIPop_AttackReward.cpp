/*
 * Shows what an attack or a raid has brought and counts its figures up. Each Show calls Begin to
 * reset the popup, shows the parts that fit the answer, and starts CR_Count, which waits for the
 * animation, starts one tween for each figure and shows the reward button. _counting and _counts
 * keep what is running, so that Begin can stop it when the popup is used again halfway.
 */
#include "client/ui/modes/CompGUIPop_AttackReward.h"

#include <algorithm>

#include <fmt/format.h>

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_battles.h"
#include "client/DOduradira/Text.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/data/tables/summons/SubTable_DragonEgg.h"
#include "client/net/commands/PlunderCommands.h"
#include "client/ui/framework/Show.h"
#include "engine/Motion.h"
#include "engine/Widgets.h"

COMPONENT(CompGUIPop_AttackReward);

namespace {

// Places in m_titleList, so their order has to match the template's.
enum Title { kAllShielded, kNormal, kPerfect, kRaid, kRaidWithRelic, kRaidWithEgg };

constexpr float kCountTime = 0.3f;  // seconds

size_t TitleOf(ReasonDetail::eAttackState state) {
    switch (state) {
        case ReasonDetail::eAttackState::AllShielded: return kAllShielded;
        case ReasonDetail::eAttackState::NormalAttack: return kNormal;
        // Whatever is neither fully shielded nor normal gets the title of a perfect attack.
        default: return kPerfect;
    }
}

/// Null for none, or one that the tables lack.
const SubTableItem_Item* ItemOf(const std::optional<RaidBoxInfo>& reward) {
    return reward && reward->item ? reward->item->GetSubTableItem() : nullptr;
}

float RateOfRelic(int32_t grade) {
    constexpr const char* kRates[] = {ConfigId::RaidRelic0RewardRate, ConfigId::RaidRelic1RewardRate,
                                      ConfigId::RaidRelic2RewardRate};
    // The ids are numbered from 0 but the grades from 1, so grade 1 reads the first rate. A grade
    // outside 1 to 3 gives 1, which multiplies nothing.
    return grade >= 1 && grade <= 3 ? float(Tables().Get_ConfigDouble(kRates[grade - 1])) : 1;
}

}  // namespace

// The member Show hides the free functions of that name inside this class, hence the leading
// colons.
void CompGUIPop_AttackReward::OnAwake() {
    ::Hide(m_rewardBtn);
    m_rewardBtn->onClick.Add(this, &CompGUIPop_AttackReward::OnGetReward);
    m_rewardButtonText->text = Text(StringId::Str_UI_PopAttackReward_RewardButton);
}

void CompGUIPop_AttackReward::Show(const ResUserAttack& answer) {
    const Gains start;
    // The title follows the state in the details, while the line below it follows isPerfect.
    // Missing details are replaced by default ones, whose state then picks the title.
    Begin(TitleOf(answer.reasonDetail.value_or(ReasonDetail()).GetAttackState()),
          answer.isPerfect ? StringId::Str_UI_AttackReward_Result_Attack_GreatSuccess
                           : StringId::Str_UI_AttackReward_Result_Attack_Success,
          start, answer.gemBonus > 0);
    ::Show(m_goldReward.fx);
    // The bonus comes in percent and is shown as a factor: 25 gives 1.25.
    const Gains goal{answer.ticketCnt, float(answer.goldBouns) * 0.01f + 1, answer.multiPle, answer.goldReward,
                     answer.gemBonus};
    _counting = StartRoutine(CR_Count(start, goal, {"X {0:F2}", "X{0:F2}"}));
}

void CompGUIPop_AttackReward::Show(const ResRaidResult& answer) {
    const SubTableItem_Item* item = ItemOf(answer.finalReward);
    const bool isEgg = item && item->type == eItemType::Egg;
    // The result starts at 1, and without a final reward it also ends there.
    const Gains start{.result = 1};
    // A reward whose item the tables lack still gets the relic's title, but the chest picture and
    // the third reward root are left out, since both need the item.
    Begin(!answer.finalReward ? kRaid
          : isEgg             ? kRaidWithEgg
                              : kRaidWithRelic,
          answer.finalReward ? StringId::Str_UI_AttackReward_Result_Raid_GreatSuccess
                             : StringId::Str_UI_AttackReward_Result_Raid_Success,
          start, answer.gemBonus > 0);
    if (isEgg)
        ShowEgg(*answer.finalReward);
    else
        ::Show(m_goldReward.fx);
    if (item && !isEgg) {  // the chest that he has opened
        // A grade beyond the three chests takes the nearest one: 0 shows chest_1, and 5 shows
        // chest_3.
        m_titleList.at(kRaidWithRelic)->GetComponent<Image>()->picture =
            fmt::format("icon/chest_{}", std::clamp(answer.finalReward->grade, 1, 3));
    }
    ::Show(m_rewardRootList.at(2), item && !isEgg);
    const Gains goal{answer.ticketCnt, float(answer.goldBonus) * 0.01f + 1,
                     answer.finalReward ? RateOfRelic(answer.finalReward->grade) : start.result, answer.totalGold,
                     answer.gemBonus};
    _counting = StartRoutine(CR_Count(start, goal, {"X{0:F2}", answer.finalReward ? "X{0:F1}" : "X{0}"}));
}

void CompGUIPop_AttackReward::Begin(size_t title, std::string_view outcome, const Gains& start, bool hasGems) {
    // The routine is stopped before its tweens: if it went on, it could add new ones after the
    // list was cleared, and they would write over the new figures.
    _counting.Stop();
    for (const Playing& count : _counts) count.Stop();
    _counts.clear();
    ::Hide(m_rewardBtn, m_rewardRootList.at(2), m_dragonEggReward.root, m_dragonEggReward.fx, m_goldReward.fx);
    ShowOnly(m_titleList, title);
    ::Show(m_goldReward.root);
    ::Show(m_gemReward.root, hasGems);
    ::Show(extras, hasGems || title == kRaidWithEgg);
    Object().SetActive(true);

    // The starting figures are written now because the count begins only after the animation;
    // until then the player would see those of the last time.
    m_attackTitle->text = Text(outcome);
    m_usingTicketCnt->text = TimesText(start.tickets);
    m_goldBonus->text = Format("X{0:F2}", {start.goldBonus});
    m_attackResult->text = TimesText(start.result);
    m_goldReward.valueText->text = m_gemReward.valueText->text = "0";
}

void CompGUIPop_AttackReward::ShowEgg(const RaidBoxInfo& reward) {
    // No null tests here: it is called only for a reward whose item was found in the tables and is
    // an egg.
    const SubTableItem_Item& item = *reward.item->GetSubTableItem();
    const auto* egg = item.GetTable<SubTableItem_DragonEgg>();
    const int32_t grade = egg ? egg->grade : 0;
    const DragonRewardGroup& shown = m_dragonEggReward;
    ::Show(shown.root);
    ::Show(shown.fx);
    shown.image->ShowNamed(JResources::LoadTexture(item.icon, Object()));
    shown.nameText->text = item.Name();
    shown.valueText->text = TimesText(reward.item->cnt);
    shown.gradeText->text = ResourceManager::GetText_DragonEggGrade(grade);
    // Only grades 3 and 4 have an effect of their own. The others share the first, and so does an
    // egg without a table row, whose grade counts as 0.
    ShowOnly(shown.gradeFX, grade == 4 ? 2 : grade == 3 ? 1 : 0);
}

template <class T> void CompGUIPop_AttackReward::Count(const Ref<Label>& label, T from, T to, std::string_view format) {
    const auto count = [=](float share) {
        // The part gained so far is cast back to T, so whole numbers drop the fraction: from 0 to
        // 7, half the time shows 3.
        const T now = static_cast<T>(from + static_cast<T>(double(to - from) * share));
        // The end takes `to` itself, as a difference above 2^53 may not survive the way through
        // double exactly.
        label->text = Format(format, {share < 1 ? now : to});
    };
    // Kept so that Begin can stop it.
    _counts.push_back(Tween({label, count}, kCountTime));
}

// The figures come by value, because the routine goes on after Show has returned.
Routine CompGUIPop_AttackReward::CR_Count(Gains start, Gains goal, Formats formats) {
    co_await m_animator->Play("Play");
    Count(m_usingTicketCnt, start.tickets, goal.tickets, "X{0}");
    Count(m_goldBonus, start.goldBonus, goal.goldBonus, formats.goldBonus);
    Count(m_attackResult, start.result, goal.result, formats.result);
    Count(m_goldReward.valueText, start.gold, goal.gold, "{0:N0}");
    // Without gems their part is hidden and needs no count. None of the tweens is awaited: they
    // run side by side, and the button appears as they start, not when they end.
    if (goal.gems > 0) Count(m_gemReward.valueText, start.gems, goal.gems, "{0:N0}");
    ::Show(m_rewardBtn);
}
