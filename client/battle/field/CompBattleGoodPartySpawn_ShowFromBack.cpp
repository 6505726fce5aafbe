// Dragons that were obtained while a window covered the battle, and enter it when the player is back.

#include <algorithm>

#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/EnterBattleCharacterInfo.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/actors/InsertDraonEnterInfo.h"
#include "client/battle/field/CompBattleGoodPartySpawn.h"
#include "client/data/player/dragons/DataCharacter.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "engine/math/VectorMath.h"
#include "engine/values/Random.h"

namespace {

// An entry that still waits leaves the queue once it is more than 300 seconds old. One that has
// entered leaves it 1.5 seconds after its entry.
constexpr double kLongestWait = 300, kJustNow = 1.5;         // seconds
// The short delay is for those who enter again at a stage start, the long one for those who come
// out of the waiting queue.
constexpr float kDelayAtStageStart = 1, kDelayFromBack = 3;  // seconds until it is alive

bool IsMainMode(ModeId mode) { return mode == ModeId::Campaign || mode == ModeId::AncientRuin; }

DateTime Now() { return JTimer::Instance()->Get_UTCNow(); }
// The time of entry is also the mark: kMin means that the entry still waits, and Enter overwrites
// it.
bool HasEntered(const EnterBattleCharacterInfo& entry) { return entry.enteredIntoBattleTime != DateTime::kMin; }

/// The first of them around the middle, and the others in front of it.
Vector3 PlaceFor(size_t index) {
    // Ranges of x that do not overlap, on alternating sides, so the first six stay apart whatever
    // z they get. Index 0 stands between -3 and -2, index 1 between 2 and 3; from index 6 on, x is
    // anywhere from -5 to 5.
    static constexpr std::pair<float, float> kColumns[] = {{-3, -2}, {2, 3}, {-2, -1}, {1, 2}, {-4, -5}, {4, 5}};
    Random& random = Random::Shared();
    if (index < std::size(kColumns)) {
        const float z = random.NextFloat(-2.5f, 2.5f);
        return {random.NextFloat(kColumns[index].first, kColumns[index].second), 0, z};
    }
    const float x = random.NextFloat(-5, 5);
    return {x, 0, random.NextFloat(0, 2)};
}

/// The rarest, and of those a new one.
const EnterBattleCharacterInfo* BestOf(std::span<const EnterBattleCharacterInfo> entries) {
    // Pairs compare their first part first, so isNewChar decides only between equal rarities: an
    // old one of rarityId 3 beats a new one of 2, but loses to a new one of 3.
    const auto worth = [](const EnterBattleCharacterInfo& entry) {
        return std::pair(entry.dataCharacter->CharSubTableItem().rarityId, entry.isNewChar);
    };
    const auto best = std::ranges::max_element(entries, {}, worth);
    return best == entries.end() ? nullptr : &*best;
}

void Enter(EnterBattleCharacterInfo& entry, bool showPopup, float delay) {
    // Stamped before the call, so the entry already counts as entered while the controller works
    // on it. Without the stamp the next Apply would enter it again.
    entry.enteredIntoBattleTime = Now();
    CompBattleController::Instance()->EnterBattleDragon({.dataCharacter = entry.dataCharacter,
                                                         .spawnPosition = entry.spawnPosition,
                                                         .isEnterBattle = entry.toBeEnteredIntoBattle,
                                                         .isNewChar = entry.isNewChar,
                                                         .showPopAlwaysForUncommon = true,
                                                         .showPopupIfPossible = showPopup,
                                                         .setAliveDelay = delay});
}

}  // namespace

void CompBattleGoodPartySpawn::Add_EnterBattleCharacterInfo_For_ShowFromBack(
    std::span<const EnterBattleCharacterInfo> obtained) {
    auto& queue = enterBattleCharacterInfo_List_for_ShowFromBack;
    // Copies join at the end and nothing enters yet; that is left to Apply, when the window closes
    // or a stage starts.
    queue.insert(queue.end(), obtained.begin(), obtained.end());
}

void CompBattleGoodPartySpawn::OnWindowShowStateChanged(bool isWindowShow) {
    if (!isWindowShow) Apply_EnterBattleCharacterInfo_For_ShowFromBack(true);
}

void CompBattleGoodPartySpawn::Apply_EnterBattleCharacterInfo_For_ShowFromBack(bool popGetCharacter) {
    // The queue stays untouched here, so those who wait get another chance at the next closed
    // window or stage start.
    if (!Battle() || !IsMainMode(Battle()->modeId) || !Battle()->IsStageWorking()) return;
    const EnterBattleCharacterInfo* best = BestOf(enterBattleCharacterInfo_List_for_ShowFromBack);
    const std::string shown = best ? best->dataCharacter->characterId : "";
    size_t placedCount = 0;
    for (EnterBattleCharacterInfo& entry : enterBattleCharacterInfo_List_for_ShowFromBack) {
        // Entered ones stay in the queue for a while, since SpawnGoodAlly and LeaveOutThoseWhoWait
        // still need them.
        if (HasEntered(entry)) continue;
        // A position near the origin counts as not set. Only such entries use up an index: if the
        // second of three brings its own place, the first gets index 0 and the third index 1.
        if (IsNear(entry.spawnPosition, {})) entry.spawnPosition = PlaceFor(placedCount++);
        const bool isShown = entry.showPopupIfPossible && entry.dataCharacter->characterId == shown;
        Enter(entry, popGetCharacter && isShown, kDelayFromBack);
    }
}

void CompBattleGoodPartySpawn::SpawnGoodAlly() {
    // After the party, those who had already entered come again without a popup and leave the
    // queue; then the waiting ones enter. Apply has to be last: it stamps its entries, and the
    // loop would take them for earlier ones and enter them twice.
    Spawn();
    auto& queue = enterBattleCharacterInfo_List_for_ShowFromBack;
    // Runs backwards, so that erasing moves only entries already seen. The test comes before the
    // decrement, which lets the unsigned index end at 0.
    for (size_t i = queue.size(); i-- > 0;) {
        if (!HasEntered(queue[i])) continue;
        Enter(queue[i], false, kDelayAtStageStart);
        queue.erase(queue.begin() + ptrdiff_t(i));
    }
    const auto windows = CompGUIWindowManager::Instance();  // the last may have closed between two stages
    // With a window still open they go on waiting, and OnWindowShowStateChanged lets them in. No
    // window manager counts as no window.
    if (!windows || !windows->IsShow()) Apply_EnterBattleCharacterInfo_For_ShowFromBack(true);
}

/// Who still waits, or has only just come, enters by the queue and not with the party.
void CompBattleGoodPartySpawn::LeaveOutThoseWhoWait(MemberList& members) {
    const DateTime now = Now();
    // This comes before the search below, so whoever is dropped here stays among the members and
    // comes with the party. One that entered 1 second ago is kept, one of 2 seconds ago is not.
    std::erase_if(enterBattleCharacterInfo_List_for_ShowFromBack, [now](const EnterBattleCharacterInfo& entry) {
        return HasEntered(entry) ? (now - entry.enteredIntoBattleTime).TotalSeconds() >= kJustNow
                                 : (now - entry.dateTime).TotalSeconds() > kLongestWait;
    });
    for (const EnterBattleCharacterInfo& entry : enterBattleCharacterInfo_List_for_ShowFromBack) {
        if (!entry.toBeEnteredIntoBattle) continue;
        // Each entry takes out at most one member, the first with its id.
        const auto same = std::ranges::find(members, entry.dataCharacter->characterId, &PartyMember::characterId);
        if (same != members.end()) members.erase(same);
    }
}
