#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/net/records/ClanRaidInfo.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/raid/ClanRaidUICommonUtil.h"

class Animator;

/// How the last season of the clan's raid has ended, and what that has brought. It can't be closed before it has
/// opened.
class CompGUIPopClanRaidReward : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::PopClanRaidReward;

    void SetData(const ClanRaidInfoDto& info);

    void Open() override;
    void OnDisable() override;

private:
    Routine CR_WaitOpenAnimationCompleted();

    Ref<Animator> animator;
    ClanRaidStanding my, clan;
    std::vector<Ref<CompGUI_Item>> myRewardItemList, clanRewardItemList;

    FIELDS(CompGUIPopClanRaidReward, animator, my, clan, myRewardItemList, clanRewardItemList);
};
