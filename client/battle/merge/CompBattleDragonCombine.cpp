/*
 * Turns pairs of equal dragons on the field into better ones. A drop of one dragon on another is
 * checked and then starts one of two routines. Below the last grade the result is chosen here,
 * booked in the player's data and queued for the server, and then the actors are swapped. For the
 * last grade the server is asked first, and the field changes after the player has seen its
 * answer. Both routines hold a Merging while they run, and its flag keeps another drop from
 * starting a second merge.
 */
#include "client/battle/merge/CompBattleDragonCombine.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/SharedWithServer/Define/BattleTypes.h"
#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/control/BattleHold.h"
#include "client/battle/merge/ClientCommonCombine.h"
#include "client/battle/merge/CompChainCombineChar.h"
#include "client/battle/merge/MergedDragons.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/DeckCommands.h"
#include "client/net/commands/DragonCommands.h"
#include "client/ui/dragon/NewDragons.h"
#include "client/ui/dragon/UnseenGains.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/results/CompGUIJPopWindowItem_MergeTimeLine.h"
#include "client/ui/results/CompGUIPopDragonMateryResult.h"
#include "engine/objects/PerWorld.h"
#include "engine/values/StableSort.h"

// A merge, from the drop to the new dragon.

COMPONENT(CompBattleDragonCombine);

namespace {

constexpr int32_t kFirstStepWithMerges = 100008;  // of the tutorial
constexpr int32_t kIdleCopies = 20;
constexpr double kSecondsInARow = 2;
constexpr int32_t kOctave = 12;  // semitones

// Raised and lowered by Merging, apart from the reset at the start of a battle.
PerWorld<bool> isCombining;

/// Held as long as a merge runs, however it ends.
class Merging {
public:
    explicit Merging(std::string label) : _hold(std::move(label), BattleHold::kStageChange | BattleHold::kAutoCombine) {
        *isCombining = true;
    }
    Merging(const Merging&) = delete;
    ~Merging() { *isCombining = false; }

private:
    BattleHold _hold;
};

// During the CommonMerge quest the step alone is not enough: the quest must be in its checked
// state too.
bool DoesTutorialAllowMerges() {
    return TutorialManager::GetTutorialTableIdx() >= kFirstStepWithMerges &&
           (TutorialManager::GetQuest() != eTutorialQuest::CommonMerge || TutorialManager::IsCheckQuest());
}

/// Both in the player's data and for the server. True for a line that the player has never had.
bool NoteMerge(std::string_view merged, std::string_view result, int32_t count, bool isLucky) {
    SubPlayerData_Character& dragons = ChangePlayerData().Get<SubPlayerData_Character>();
    const DataEvolutionSet& line = *dragons.Get_DataEvolutionSet(result);
    // Read before the new dragons are booked, so that it tells of the time before this merge.
    const bool isNew = !line.isHave;
    // Two go in for each that comes out: a count of 3 takes 6 of the merged grade and adds 3 of
    // the result.
    ClientCommonCombine::RemoveDragonInfo(merged, 2 * count);
    ClientCommonCombine::AddDragonInfo(result, count);
    // Names the grade that went in and the luck, not the result, which follows from these two.
    dragons.ClientCombineList.push_back({.evoSetId = std::string(merged), .count = count, .isLucky = isLucky});

    const int32_t portrait = line.MajorDataCharacter()->CharSubTableItem().rewardProfileIconId;
    std::vector<int32_t>& portraits = ChangePlayerData().profile.profileList;
    // A portrait of 0 means that the line brings none, and one that the player already has is not
    // listed twice.
    if (isNew && portrait != 0 && std::ranges::count(portraits, portrait) == 0) portraits.push_back(portrait);
    return isNew;
}

// Needs at least one dragon. The first is at distance 0 from itself and the sort is stable, so it
// stays in front. The anchor is a copy because the sort moves the elements. Squared lengths give
// the same order as lengths.
void SortByNearness(std::vector<ActorRef>& dragons) {
    const Vector3 anchor = dragons.front()->Object().Position();
    StableSort(dragons, [&](const ActorRef& dragon) { return (dragon->Object().Position() - anchor).SquaredLength(); });
}

void PlayFanfare(RarityId rarity) {
    JAudio& audio = *JAudio::Instance();
    audio.PlaySFX(SoundId::merge);
    audio.PlaySFX(SoundId::merge_done);
    // The sounds follow each other by rarity: a value of 1 plays summon_rare itself, 2 the next
    // one. Rarities above Legendary get just the two merge sounds.
    if (rarity <= RarityId::Legendary) audio.PlaySFX(SoundId::summon_rare + int32_t(rarity) - 1);  // or epic, legendary
}

/// The first merge names the team, too.
Routine CR_EndLesson(bool isLesson) {
    if (isLesson) {
        co_await Ask<PacketEnum::ChangeDeckName>(
            {.worldId = std::string(WorldId::Campaign), .deckName = DeckId::GetDummyDeckName(0)});
    }
    // Outside the lesson too, so a merge made by other means also counts for the quest.
    TutorialManager::ClearQuest(eTutorialQuest::UnCommonMerge, 1);
}

}  // namespace

bool CompBattleDragonCombine::IsCombining() { return *isCombining; }

void CompBattleDragonCombine::OnBattleAwake() { *isCombining = false; }

// Silently ignores a drop that comes while a request, a hold or another merge is under way.
void CompBattleDragonCombine::OnCompActorOverlapedByDrag(ActorUid draggedUid, ActorUid otherUid) {
    const auto battle = CompBattleController_Main::Instance();
    if (!battle || JGameServer::Instance()->IsWait() || !battle->IsPlaying() || battle->HoldAutoCombine() ||
        IsCombining() || CompChainCombineChar::IsCombining())
        return;
    const Dragons pair{CompActor::Get_CompActor(draggedUid), CompActor::Get_CompActor(otherUid)};
    // A uid may have no actor, so that is tested first. The reason type rules out a dragon that an
    // earlier merge has already taken but that is still vanishing.
    const auto isReady = [](const ActorRef& dragon) {
        return dragon && dragon->AliveStatus() != AliveStatus::Appearing &&
               dragon->disappearedReasonType != DisappearedReasonType::Combined &&
               dragon->GetPartyMember()->CharacterType() != CharacterType::Uncommon;
    };
    if (!std::ranges::all_of(pair, isReady)) return;
    if (pair[0]->GetPartyMember()->characterId != pair[1]->GetPartyMember()->characterId) return;
    // One of the two is enough to ask, as both are the same character by now.
    const bool isLastGrade = pair[0]->GetPartyMember()->EvoSetId() == ClientCommonCombine::kLastGrade;
    StartRoutine(isLastGrade ? CR_CombineUnCommon(pair) : CR_CombineCommon(pair, COMBINE_DURATION));
}

// The caller passes dragons of one character; the grade is read from the first alone. Data is
// booked before the actors move, so it doesn't depend on the animation reaching its end.
Routine CompBattleDragonCombine::CR_CombineCommon(Dragons dragons, float disappearingDuration) {
    if (dragons.size() < 2 || !DoesTutorialAllowMerges()) co_return;
    const std::string grade(dragons.front()->GetPartyMember()->EvoSetId());
    const auto& progress = MyPlayerData().Get<SubPlayerData_GameInfo>();
    // One roll for the whole batch: with luck, each of its pairs skips a grade.
    const bool isLucky = QVCommon::RandRatio(progress.GetInGameBuffValue(InGameBuffId::MergeLuckyRate));
    const std::string_view result = ClientCommonCombine::Combine(grade, isLucky);
    // Without a line for the result it ends here, before anything is booked or held.
    const Ref<const DataEvolutionSet> line = MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(result);
    if (!line) co_return;

    const Merging merging("CommonCombine");
    // Five dragons make 2 merges, and the fifth is neither booked nor moved.
    const auto count = int32_t(dragons.size() / 2);
    const bool isNew = NoteMerge(grade, result, count, isLucky);
    co_await CR_Combine(std::move(dragons), line, isNew, disappearingDuration);
    // Asks about the result, not the merged grade. A lucky merge gets here from two grades below.
    if (line->evolSetId == ClientCommonCombine::kLastGrade)
        CompBattleController_Main::Instance()->RemoveFieldUnCommon09();
    PlayMergeSound();
    JPool::Instance()->DespawnAll_UnusedObject(JPool::Label_MyDragon, kIdleCopies);
    TutorialManager::ClearQuest(eTutorialQuest::CommonMerge, count);
    // Starts the pause at the end of the merge, so the next automatic search doesn't follow at
    // once.
    Reset_LastAutoCombineTime();
}

/// Merges that follow each other climb the scale, by an octave at most.
void CompBattleDragonCombine::PlayMergeSound() {
    // Stores the new time and compares with the old one in a single step.
    const bool isInARow = Time::Game() - std::exchange(_lastMergeTime, Time::Game()) < kSecondsInARow;
    _mergesInARow = isInARow ? std::min(_mergesInARow + 1, kOctave) : 0;
    // Twelve steps double the value: the first merge of a row plays at 1, the fourth at 2^(3/12),
    // about 1.19, and from the thirteenth on it stays at 2.
    JAudio::Instance()->PlaySFX(SoundId::merge, 0, false, std::exp2(float(_mergesInARow) / kOctave));
}

/// The server draws what comes of two of the last grade. Both stay on the field until the player has seen it.
Routine CompBattleDragonCombine::CR_CombineUnCommon(Dragons dragons) {
    if (dragons.size() < 2 || dragons.front()->GetPartyMember()->EvoSetId() != ClientCommonCombine::kLastGrade)
        co_return;
    // Held through the request and the film, so the stage can't change between the question and
    // the swap on the field.
    const Merging merging("UnCommonCombine");
    // Asked before the waits below, during which the quest may move on.
    const bool isLesson = TutorialManager::GetQuest() == eTutorialQuest::UnCommonMerge;
    ReqDragonMerge request{.evoSetId = std::string(ClientCommonCombine::kLastGrade), .count = 1};
    if (isLesson) request.tutorialIdx = TutorialManager::GetActionIdx(false);  // once more, if the server refuses
    // Kept as a position, because the dragon itself may be gone when the answer and the film are
    // over.
    const Vector3 place = dragons.front()->Object().Position();
    const auto answer = co_await UnseenGains::Ask<PacketEnum::DragonMerge>(std::move(request));
    // A failed request leaves both dragons where they are.
    if (!answer) co_return;
    const RarityId rarity = HighestRarity(answer->mergeResultList);
    if (rarity == RarityId::None) co_return CompBattleController_Main::Instance()->RemoveFieldUnCommon09();

    // The request was for one merge, so the first result is the one to show.
    const DragonGachaResult result = answer->mergeResultList.front();
    // Kept until the player has seen the dragon; Forget below ends that.
    UnseenGains::Keep({result}, answer->awakenStoneHistory);
    co_await CompGUIJPopWindowItem_MergeTimeLine::CR_UntilResult(int32_t(rarity) - 1);
    co_await CR_ShowNewDragon(result, answer->awakenStoneHistory.ValueOr(result.evoSetId),
                              Text(StringId::Str_UI_Etc_GetNewDragon));
    UnseenGains::Forget();
    JPop::Instance()->ClosePopup(JPopupEnum::DragonMergeTimeLine);
    // Either may have left the field during the film, hence the test. A duration of 0 spares the
    // wait that the client's own merges have.
    for (size_t i = 0; i < 2; ++i) {
        if (dragons[i]) LeaveForMerge(*dragons[i], place, 0);
    }
    const DataEvolutionSet* line = MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(result.evoSetId);
    const ActorRef newborn =
        EnterNewborn(line->MajorDataCharacter(), place, answer->deckInfo.has_value(), result.isNew);
    if (newborn) OnCombinedDragon.Raise(newborn->CompActorUid());
    PlayFanfare(rarity);
    co_await CR_EndLesson(isLesson);
    co_await CompGUIPopDragonMateryResult::CR_ShowChange();
    AskForReviewOf(rarity, eReviewType::LegendDragon_Merge);
    Reset_LastAutoCombineTime();
}

/// The pairs rush together, and a new dragon stands where each has met.
Routine CompBattleDragonCombine::CR_Combine(Dragons dragons, Ref<const DataEvolutionSet> line, bool isNew,
                                            float disappearingDuration) {
    // Sorted first, so that neighbours in the list pair up: distances of 0, 1, 4 and 9 give the
    // pairs 0 with 1 and 4 with 9. Both callers' checks guarantee at least two dragons.
    SortByNearness(dragons);
    std::vector<Vector3> places;
    for (size_t i = 0; i + 1 < dragons.size(); i += 2) {
        // The place is noted before the first of the pair is told to leave, and the second goes to
        // the same spot.
        places.push_back(dragons[i]->Object().Position());
        LeaveForMerge(*dragons[i], places.back(), disappearingDuration);
        LeaveForMerge(*dragons[i + 1], places.back(), disappearingDuration);
    }
    Battle()->Invoke_OnRefrashCombActorCounting();
    // Only positions are used after this wait, so it doesn't matter whether the old actors still
    // exist.
    if (disappearingDuration > 0) co_await Seconds(disappearingDuration);
    const bool isAnnounced = line->CharacterType() != CharacterType::Uncommon;
    for (const Vector3 place : places) {
        const ActorRef newborn = EnterNewborn(line->MajorDataCharacter(), place, true, isNew, isAnnounced);
        // No newborn means that no actor entered the field, and then nobody is told.
        if (newborn) OnCombinedDragon.Raise(newborn->CompActorUid());
    }
}
