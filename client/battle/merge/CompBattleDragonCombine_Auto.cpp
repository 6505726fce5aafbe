/*
 * Starts merges without the player's hand. Each frame counts down a pause and, once it is over and
 * nothing holds merging back, looks for the character with the most ready members. Its actors are
 * gathered, cut to a batch size from the config tables and given to CR_CombineCommon, the same
 * routine that a drop uses. That routine restarts the pause when it has merged, so searches and
 * merges take turns.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/battle/field/CompBattleDrag.h"
#include "client/battle/merge/CompBattleDragonCombine.h"
#include "client/battle/merge/CompChainCombineChar.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/game/settings/UserSettings.h"
#include "client/net/JGameServer.h"

// Merging by itself: the grade that stands on the field most often, some of it at a time.

namespace {

constexpr float COMBINE_GAPTIME = 0.25f;  // seconds between a merge and the next search
// Grades count from 0, so the search covers 0 to 8. The last grade needs the server and is left to
// the player.
constexpr int32_t kMergingGrades = 9;     // all but the last

/// Up to so many candidates this many take part; the last row has no limit.
struct Batch {
    std::string_view limit, size;
};
constexpr Batch kBatches[] = {
    {ConfigId::Merge_Range_A, ConfigId::Merge_count_A},   {ConfigId::Merge_Range_B_2, ConfigId::Merge_count_B},
    {ConfigId::Merge_Range_C_2, ConfigId::Merge_count_C}, {ConfigId::Merge_Range_D_2, ConfigId::Merge_count_D},
    {ConfigId::Merge_Range_E_2, ConfigId::Merge_count_E}, {"", ConfigId::Merge_count_F}};

// Takes the first row whose limit is not exceeded: with a limit of 10, ten candidates still fit
// and eleven go on to the next row. The result is at most the number of candidates, so resizing to
// it can't add empty actors. A negative size counts as 0; cast directly, it would become huge.
size_t BatchSize(size_t candidates) {
    const auto batch = std::ranges::find_if(kBatches, [&](const Batch& row) {
        return row.limit.empty() || std::cmp_less_equal(candidates, Tables().Get_ConfigInt(row.limit));
    });
    const int32_t size = Tables().Get_ConfigInt(batch->size);
    return std::min(candidates, size_t(std::max(size, 0)));
}

// Used both for counting members and for gathering actors, so that the two agree on who may merge.
bool IsReadyToMerge(AliveStatus status) { return status == AliveStatus::Alive || status == AliveStatus::Disappeared; }

}  // namespace

bool CompBattleDragonCombine::IsAutoCombineWorking() {
    // The order matters: the player's data is read only once it is loaded.
    return JPlayerDataManager::IsLoadedMyPlayerData() &&
           MyPlayerData().Get<SubPlayerData_GameInfo>().IsOpenContent(ContentId::AutoMerge) &&
           UserSettings::useAutoDragonCombine.Value();
}

void CompBattleDragonCombine::Reset_LastAutoCombineTime() { _autoCombineRemindTime = COMBINE_GAPTIME; }

void CompBattleDragonCombine::OnFrame() {
    const auto battle = CompBattleController_Main::Instance();
    if (!battle || !battle->IsPlayingOrStopPlaying() || JGameServer::Instance()->IsWait() || IsCombining() ||
        !IsAutoCombineWorking())
        return;
    // Stands still during a request or a merge, as the checks above return first. During a hold it
    // runs on, so the search comes in the first frame after the hold ends.
    _autoCombineRemindTime -= Time::Delta();
    if (_autoCombineRemindTime <= 0 && !battle->HoldAutoCombine() && !CompChainCombineChar::IsCombining())
        AutoCombineRenewal();
}

void CompBattleDragonCombine::AutoCombineRenewal() {
    const std::string_view character = FindMostCommon();
    if (character.empty()) return;
    const auto drag = GetComponent<CompBattleDrag>();
    // The dragon in the player's hand is left out, so that it isn't pulled away.
    const ActorUid dragged = drag ? drag->SelectedCompActorUid() : ActorUid::None;
    finalCompActors.clear();
    for (CompActor* actor : CompActor::Enabled()) {
        if (IsReadyToMerge(actor->AliveStatus()) && actor->GetPartyMember()->characterId == character &&
            actor->CompActorUid() != dragged)
            finalCompActors.emplace_back(actor);
    }
    finalCompActors.resize(BatchSize(finalCompActors.size()));
    // Fewer than two may remain although the search found two, for instance when one of them is
    // being dragged. The routine gets its own copy of the list, which is filled anew at the next
    // search.
    if (finalCompActors.size() > 1) StartRoutine(CR_CombineCommon(finalCompActors, COMBINE_DURATION));
}

/// The character of which most stand on the field, at least two. Of equal ones the higher grade.
std::string_view CompBattleDragonCombine::FindMostCommon() {
    std::string_view found;
    std::ptrdiff_t most = 2;
    for (int32_t grade = 0; grade < kMergingGrades; ++grade) {
        if (!Battle()->Get_Ally(AllyFlagsType::Good)->Get_PartyMemberList_ByCommonGrade(grade, autoMergeList)) continue;
        const auto ready = std::ranges::count_if(
            autoMergeList, [](const auto& member) { return IsReadyToMerge(member->aliveStatus); });
        // An equal count passes and replaces the earlier find: with four of grade 0 and four of
        // grade 3, grade 3 wins.
        if (ready < most) continue;
        most = ready;
        // The list has a first member here, since at least two of its members are ready.
        found = autoMergeList.front()->subTableItem->id;
    }
    return found;
}
