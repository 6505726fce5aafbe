/*
 * Takes the player from a window to his fight through a chain of checks: team size, healing,
 * choice of helpers, ticket, healing again. A check that fails ends the chain, and the caller's
 * callback is not run. The callbacks carry a copy of the entry, and Team looks the team up anew at
 * each call, so changes made on the way count.
 */
#include "client/ui/modes/BattleEntry.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/FriendCommands.h"
#include "client/ui/dragon/CompGUIPopDeckSetting.h"
#include "client/ui/dragon/CompGUIPopHelperDeckSetting.h"
#include "client/ui/framework/Screen.h"

std::shared_ptr<const DataTeamPreset> BattleEntry::Team() const {
    return MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset(worldId);
}

bool BattleEntry::IsLesson() const { return std::ranges::count(quests, TutorialManager::GetQuest()) > 0; }

bool BattleEntry::HasTeam() const {
    if (Team()->Count() >= SubPlayerData_Character::Get_UncommonEnterMinCount(mode)) return true;
    JPop::Instance()->PopMessageRise(eStatus::NotEnoughTeamPreset);
    return false;
}

bool BattleEntry::HasTicket() const {
    if (MyPlayerData().Get<SubPlayerData_Asset>().GetAssetValue(ticketId) >= 1) return true;
    JPop::Instance()->PopMessageRise(eStatus::NotEnoughAsset, std::string(ticketId));
    return false;
}

void BattleEntry::HealThen(Callback<> go) const {
    const auto team = Team();
    // In a lesson, or with nobody injured, `go` runs at once, before HealThen returns. Otherwise
    // it is handed to RecoveryTeam.
    IsLesson() || !team->HasInjuryDragon() ? go() : team->RecoveryTeam(std::move(go));
}

void BattleEntry::EditTeam(Callback<const DataTeamPreset&> onChanged) const {
    const auto editor = ShowPopup<CompGUIPopDeckSetting>();
    if (!editor) return;
    const auto onConfirm = [editor, onChanged](const DataTeamPreset& team) {
        onChanged(team);
        editor->Close();
    };
    // A renaming brings only the new name, so the team is fetched again for the caller. The entry
    // is copied because the editor may stay open longer than this one exists.
    const auto onRenamed = [onChanged, entry = *this](const std::string&) { onChanged(*entry.Team()); };
    editor->Set({.modeId = mode, .teamPresetId = worldId, .attributeId = attributeId, .suggestedPower = suggestedPower},
                {editor, onConfirm}, {editor, onRenamed});
}

/// His nest may be attacked while he chooses.
static Routine CR_ShowHelpers(BattleEntry entry, Callback<std::vector<HelperFriendInfo>> onChosen) {
    // Without an answer no picker opens, and `onChosen` is not called.
    const auto answer = co_await Ask<PacketEnum::HelperFriendList>();
    if (!answer) co_return;
    const auto picker = ShowPopup<CompGUIPopHelperDeckSetting>();
    if (!picker) co_return;
    picker->Set({.friendList = answer->friendList,
                 .recommandFriendList = answer->recommandFriendList,
                 .attributeId = entry.attributeId,
                 .openSlotCount = entry.helpers,
                 .teamPower = entry.Team()->Get_TotalPowerAmount(),
                 .isLesson = entry.IsLesson()},
                {picker, [=](std::vector<HelperFriendInfo> helpers) {
                     // The ticket is checked before the second healing, so that nobody is healed
                     // for a fight that cannot start.
                     if (entry.HasTicket()) entry.HealThen({picker, [=] { onChosen(helpers); }});
                 }});
}

void BattleEntry::ChooseHelpers(Callback<std::vector<HelperFriendInfo>> onChosen) const {
    if (!HasTeam()) return;
    const Ref<JPop> popups = JPop::Instance();
    // The entry is no component and cannot run a routine itself, so the popups' object runs it.
    HealThen({popups, [=, entry = *this] { popups->StartRoutine(CR_ShowHelpers(entry, onChosen)); }});
}
