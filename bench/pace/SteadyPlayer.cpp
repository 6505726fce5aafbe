/*
 * Plays the game as a person would, by scripted clicks and waits on a simulated device, and
 * records when things first happen and what goes wrong. Play is the loop: a turn takes the first
 * action that applies, or rests, adds the time that the device's clock has moved to _played, and
 * then looks around. The action methods answer whether they have used the turn, so their order is
 * their priority. Pauses, defeats and standstills are measured against _played. StayAway and
 * LogInAfter pass the hours between sessions by moving the clock and building the world anew.
 */
#include "bench/pace/SteadyPlayer.h"

#include <algorithm>
#include <limits>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/JTouchInput.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/field/CompBattleEggSpawn.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/DataTeamPreset.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/game/settings/UserSettings.h"
#include "engine/device/ManualClock.h"
#include "engine/device/ThreadPool.h"
#include "engine/drive/Drive.h"
#include "engine/drive/Frames.h"
#include "engine/drive/Hand.h"
#include "engine/drive/Shown.h"
#include "localserver/realm/Calendar.h"

namespace {

// Seconds
constexpr double kReading = 2, kBetweenSpins = 4, kAfterDefeat = 120, kBetweenLevels = 15;
// During the 120 seconds after a defeat CallBoss holds back, and with a full gauge the state may
// not change. A limit shorter than that pause would report it as a standstill.
constexpr double kStandstill = 2 * kAfterDefeat;
constexpr int kMostAttempts = 40;
constexpr int64_t kMany = 20;  // spins, of which he stakes two at once

const SubPlayerData_GameInfo& Progress() { return MyPlayerData().Get<SubPlayerData_GameInfo>(); }
const SubPlayerData_Character& Dragons() { return MyPlayerData().Get<SubPlayerData_Character>(); }
int64_t Held(const char* asset) { return MyPlayerData().Get<SubPlayerData_Asset>().GetAssetValue(asset); }

std::vector<const DataCharacter*> Team() {
    const auto preset = Dragons().Get_DataTeamPreset(WorldId::Campaign);
    // Without a preset the team is empty, so callers must check before they take a member.
    return preset ? preset->Get_DataCharacter_List() : std::vector<const DataCharacter*>();
}

// Counts lines that he owns, so a second dragon of a known line doesn't change the number that
// ChooseTeam watches.
size_t GreatDragons() {
    const auto all = Dragons().Get_DataCharacter_List(CharacterType::Uncommon);
    return size_t(std::ranges::count_if(all, [](const DataEvolutionSet* line) { return line->isHave; }));
}

/// What lies over the battle; empty for nothing.
std::string ScreenInFrontOfBattle() {
    // Windows come first, then messages, then the last popup found in the tree. Leave compares
    // these names to tell whether it still faces the same thing.
    if (const auto windows = CompGUIWindowManager::Instance(); windows->IsShow())
        return std::string(NameOf(windows->CurrentWindowId()));
    if (JPop::Instance()->IsPopWindowShow()) return "message";
    const auto popups = ObjectTree::Top().GetComponentsInChildren<CompGUIPop>();
    return popups.empty() ? "" : popups.back()->Object().name;
}

}  // namespace

SteadyPlayer::SteadyPlayer(uint64_t seed, Habits habits) : Pupil("pace", NewPlayer::Newcomer), _habits(habits) {
    // Server and client get the same seed, and both before the first login, so that their chances
    // can be repeated from run to run.
    server->GetRealm().SetSeed(seed);
    Random::Shared() = Random(seed);
    QuickStart();
    Do("load GameMain");
}

int32_t SteadyPlayer::Stage() const { return Progress().StarRoadGauge(); }

double SteadyPlayer::IdleNights() const { return double(Held(AssetId::Asset_Gold)) / double(_night); }

// More than a question: a yes also restarts the interval. It belongs last in a condition, or the
// interval would be used up for something that a later check forbids. With last at 100 and 4
// seconds, it says yes from 104 on.
bool SteadyPlayer::IsTime(double& last, double seconds) const {
    if (_played < last + seconds) return false;
    last = _played;
    return true;
}

void SteadyPlayer::Play(double minutes) {
    // The minutes are those of the device's clock, and the last action may run past the end.
    for (const double end = _played + 60 * minutes; _played < end;) {
        const double before = device.clock.SteadySeconds();
        try {
            // The first method that answers true ends the turn, and he rests only when none has
            // acted.
            if (!CloseShelf() && !ReadStory() && !Plunder() && !Toss() && !FollowOnce()) Rest();
        } catch (const DriveError&) {
            // The half second also makes a failed turn cost time, so that the loop still comes to
            // its end.
            Do("advance 0.5");  // something has come between his eye and his finger
        }
        // Taken from the clock, so that waits inside the actions count as well as rests.
        // LookAround comes after it because it judges by the new time.
        _played += device.clock.SteadySeconds() - before;
        LookAround();
    }
}

/// In long frames, which he can't tell from short ones.
void SteadyPlayer::Rest() {
    constexpr double kLongFrame = 0.05;  // seconds
    // In steps of 0.05 seconds this makes about 5 frames when he is watching and about 100 when he
    // is not.
    const double glance = _habits.isWatching ? 0.25 : 5;
    for (double rested = 0; rested < glance; rested += kLongFrame) ScriptedFrames::Next(world, kLongFrame);
}

bool SteadyPlayer::ReadStory() {
    // This time passes even if the button is missing and the answer is false, so the next action
    // in the turn starts after it.
    if (TutorialManager::IsOpenTutorialUI()) Do(fmt::format("advance {}", kReading));
    if (!IsShown("toucnObj")) return false;
    return Do(fmt::format("advance {}\nclick toucnObj/nextButton", kReading)), true;
}

void SteadyPlayer::StayAway(double hours) {
    const int64_t gold = Held(AssetId::Asset_Gold);
    LogInAfter(hours);
    // Measured before the scene is loaded, so that no gold from fighting gets in. The floor of 1
    // lets IdleNights divide by it.
    _night = std::max<int64_t>(Held(AssetId::Asset_Gold) - gold, 1);
    Do("load GameMain");
}

void SteadyPlayer::LogInAfter(double hours) {
    // The clock moves before the restart, so that the new login finds the later time. 8 hours are
    // 28800 seconds.
    device.clock.Advance(hours * 3600);
    device.Restart();
    // The world is built again in the same place, so that what refers to it by address still finds
    // one. No scene is loaded here; that is left to the caller.
    std::destroy_at(&world);
    std::construct_at(&world);
    QuickStart();
}

void SteadyPlayer::LookAround() {
    // Background work is waited for first, so that its errors are in the log before the log is
    // read.
    ThreadPool::WaitUntilIdle(1);
    for (const std::string& error : _errors.Take()) Trouble("The log says: " + error);
    for (const std::string& refusal : http.TakeRefusals()) Trouble(refusal);
    LookForStandstill();
    for (const std::string& content : Progress().GetOpenContentsList()) Notice(content);
    if (Stage() > 0) Notice("stage");
    if (Team().size() >= 6) Notice("team");
    // Fewer tickets than his stake count as none, as they don't pay for a spin.
    if (Minutes() > 3 && Held(AssetId::Asset_SlotTicket) < UserSettings::GetUsingTicketCount()) Notice("no spins");

    for (const char* lair :
         {WorldId::DailyBoss_Neutral, WorldId::DailyBoss_Fire, WorldId::DailyBoss_Water, WorldId::DailyBoss_Tree}) {
        if (Progress().GetMaxClearStage(lair) > 0) Notice("guardian");
    }
    // The account is fetched at most once in ten seconds, and no longer once the merge is noted.
    // It takes two merges in a day to count.
    if (!firsts.contains("merge") && IsTime(_countedAt, 10)) {
        const Account account = Kept();
        if (account.Done(Deed::UnCommonMerge, account.Today()) > 1) Notice("merge");
    }

    const auto battle = CompBattleController_Main::Instance();
    if (!battle) return;
    // A _bossSince of 0 stands for no boss. At stage 0 the entry is overwritten each turn, so it
    // ends as the length of the last boss fight there: first seen at 300 and last at 342 seconds,
    // it is 42.
    if (battle->IsSummonBoss() && battle->isBossSpawn) {
        if (_bossSince == 0) _bossSince = _played;
        if (Stage() == 0) firsts["boss"] = _played - _bossSince;
    } else {
        _bossSince = 0;
    }
    const bool hasLost = battle->stageFailType != StageFailType::None && !battle->IsPlaying();
    // One defeat can show over several turns. The ten seconds keep each of them from moving
    // _lostAt, from which CallBoss counts its pause.
    if (hasLost && _played > _lostAt + 10) {
        _lostAt = _played;
        // Holds a stage number, not a time, and try_emplace keeps that of the first defeat.
        firsts.try_emplace("defeat", Stage() + 1);
    }
}

/// Foes fall and fill the gauge, stages begin, or lessons go on.
void SteadyPlayer::LookForStandstill() {
    const auto battle = CompBattleController::Instance();
    const auto mainMode = CompBattleController_Main::Instance();
    // Whatever counts as progress has to appear in this text, since nothing but a change in it
    // restarts the watch.
    std::string state = fmt::format("stage {}, lesson {}", Stage() + 1, TutorialManager::GetTutorialTableIdx());
    if (battle) state += fmt::format(", {} {}", battle->Class().Name(), NameOf(battle->StageStatus()));
    if (mainMode) {
        state += fmt::format(", gauge {}{}", mainMode->MonsterKillGauge(), mainMode->IsSummonBoss() ? ", boss" : "");
    }
    if (std::exchange(_state, state) != state) _movedAt = _played;
    if (_played < _movedAt + kStandstill) return;
    // With the largest double the limit is out of reach, until a change of state sets _movedAt to
    // the present again.
    _movedAt = std::numeric_limits<double>::max();  // it is told once
    Do("picture build/pictures/pace/still.png");
    Trouble(fmt::format("All stands still at {}: {}", state, WhatHoldsTheGame()));
}

std::string SteadyPlayer::WhatHoldsTheGame() const {
    const auto battle = CompBattleController_Main::Instance();
    // An empty list gives no text, so the report names just what is really held.
    const auto holders = [](std::string_view what, const std::vector<std::string>& labels) {
        return labels.empty() ? "" : fmt::format("{} held by {}; ", what, fmt::join(labels, ", "));
    };
    return holders("stage", battle ? battle->HoldChangeStageArray() : std::vector<std::string>()) +
           holders("game", CompGameMain::Instance()->PauseGameArray()) +
           holders("input", JTouchInput::Instance()->DisallowUIInputArray()) +
           fmt::format("lesson {}, {}; server {}; in front {}; last answers {}",
                       TutorialManager::IsCheckQuest() ? "expects something" : "expects nothing",
                       TutorialManager::IsFocusUI() ? "points" : "does not point",
                       JGameServer::Instance()->IsWait() ? "awaited" : "idle", ScreenInFrontOfBattle(),
                       fmt::join(http.LastAnswers(), ", "));
}

// What he does when no lesson keeps him

bool SteadyPlayer::PlayOn() {
    if (CompGameMain::Instance()->nowChangeMode) return false;
    if (IsShown("draonEggResultPopup/m_button")) return Do("click m_button\nadvance 0.5"), true;
    if (Leave()) return true;
    const auto battle = CompBattleController_Main::Instance();
    // The actions below use the battle without a check for null, so this has to come before them.
    if (!battle || !battle->IsPlaying()) return false;
    // One action a turn, the most urgent first; levels are raised when there is nothing else to
    // do.
    return CallBoss() || CollectRoad() || HatchEgg() || MergeByHand() || Spin() || ChooseTeam() || RaiseLowest();
}

/// Whatever lies over the battle has been read.
bool SteadyPlayer::Leave() {
    const std::string front = ScreenInFrontOfBattle();
    // _attempts counts turns before the same front, so it returns to 0 when the view is free or
    // something else comes up.
    if (front.empty()) return _attempts = 0, false;
    if (std::exchange(_front, front) != front) _attempts = 0;
    // Equality reports a stuck window once, while he goes on trying.
    if (++_attempts == kMostAttempts) {
        Do("picture build/pictures/pace/stuck.png");
        Trouble(front + " has no way out");
    }
    Do("advance 1");
    for (const char* button :
         {"getRewardButton", "confirmButton", "okButton", "closeRoot/ok", "cancleBtn", "closeBtn"}) {
        // Buttons get the even turns and back the odd ones, so a button that changes nothing can't
        // keep him there.
        if (_attempts % 2 == 0 && IsShown(button)) return Do(fmt::format("click {}\nadvance 0.5", button)), true;
    }
    return Do("back\nadvance 0.5"), true;
}

/// Through a portal, and back. One that was won earlier may open in the middle of a lesson.
bool SteadyPlayer::Plunder() {
    const ModeId mode = CompGameMain::Instance()->modeId;
    if (mode != ModeId::Attack && mode != ModeId::Raid) return false;
    Do("advance 0.4");
    for (const char* button : {"m_rewardBtn", "m_attackGaugeButton", "m_arrowTran"}) {
        if (!IsShown(button)) continue;
        // The arrow is merely the sign to strike; what he clicks for it is m_hitButton.
        return Do(fmt::format("click {}", button == std::string_view("m_arrowTran") ? "m_hitButton" : button)), true;
    }
    // Answers true even with nothing to tap, so that no later action gets a turn while the mode
    // lasts.
    if (mode != ModeId::Attack || !CompBattleController::IsStagePlaying() || CompActor::Enabled().empty()) return true;
    const Vector2 place = PlaceOf(*CompActor::Enabled().front());
    return Do(fmt::format("tap {} {}", place.x, place.y + 30)), true;
}

/// Left open, the dragons' levels cover the basket and the dock.
bool SteadyPlayer::CloseShelf() {
    // RaiseLowest and ChooseTeam open the shelf within longer sequences. If a DriveError breaks
    // one off, this can close what was left open.
    constexpr char kClose[] = "quickLevelUp/animator/row/close";
    const bool isTaught = TutorialManager::IsFocusUI() || TutorialManager::IsOpenTutorialUI();
    if (isTaught || !ScreenInFrontOfBattle().empty() || !IsShown(kClose)) return false;
    return Do(fmt::format("click {}\nadvance 0.5", kClose)), true;
}

/// The coin of the golden machine. A lesson may wait for the end of that spin.
bool SteadyPlayer::Toss() {
    if (TutorialManager::IsOpenTutorialUI() || !ScreenInFrontOfBattle().empty() || !IsShown("luckyChangeButton"))
        return false;
    return Do("advance 1\nclick luckyChangeButton"), true;
}

bool SteadyPlayer::CallBoss() {
    const auto battle = CompBattleController_Main::Instance();
    // He calls when the gauge is full and no boss is there yet. After a defeat at 600 seconds he
    // waits until 720.
    const bool isDue = battle->MonsterKillGauge() >= CompBattleController_Main::kFullGauge && !battle->IsSummonBoss();
    if (!isDue || _played < _lostAt + kAfterDefeat || !IsShown("challangeBossBtn")) return false;
    return Do("click challangeBossBtn\nadvance 0.5"), true;
}

bool SteadyPlayer::CollectRoad() {
    const auto isAllTaken = [] {
        // With 4 as the last reward taken, a next id of 5 means that all are taken, as 5 <= 4 + 1,
        // while 7 leaves some.
        return Progress().GetNextStarRoadRewardId(0) <= Progress().StarRoadGetRewardLastIdx() + 1;
    };
    if (isAllTaken() || !IsShown("startRoadButton")) return false;
    Do("click startRoadButton\nadvance 1");
    for (const Ref<GameObject>& gift : AllShownAt("itemPrototype/m_buttons")) {
        // Asked again before each tap, as the last one may have taken the final gift. Those that
        // his hand can't reach are passed over.
        if (!isAllTaken() && Hand::Reaches(*gift)) TapOn(*gift);
    }
    return Do("advance 1"), true;
}

/// The great ones always, the others until they do it by themselves.
bool SteadyPlayer::MergeByHand() {
    if (CompBattleController_Main::Instance()->HoldAutoCombine()) return false;
    // The small ones go first. With AutoMerge open, just common_09 remains for his hand.
    for (int grade = Progress().IsOpenContent(ContentId::AutoMerge) ? 9 : 0; grade < 10; ++grade) {
        if (MergeTwins(fmt::format("common_{:02}", grade))) return true;
    }
    return false;
}

bool SteadyPlayer::MergeTwins(std::string_view line) {
    auto twins = CompBattleController::Instance()->GetCompActorList(AllyFlagsType::Good, CharacterType::Common);
    // Other lines are dropped, so the two in front are alike. One pair is moved a turn.
    std::erase_if(twins, [=](const ActorRef& one) { return one->GetPartyMember()->EvoSetId() != line; });
    if (twins.size() < 2) return false;
    DragOnto(*twins[0], *twins[1]);
    return true;
}

bool SteadyPlayer::Spin() {
    const auto machine = CompBattleController_Main::Instance()->GetComponent<CompBattleEggSpawn>();
    if (!machine || machine->IsNotEnableSlot() || !machine->IsRunSlotEnable()) return false;
    if (!IsShown("slotMachineButton") || !IsTime(_spunAt, kBetweenSpins)) return false;
    const bool hasMany = Held(AssetId::Asset_SlotTicket) > kMany && UserSettings::slotMachineMultiple.Value() == 0;
    if (hasMany && IsShown("ticketMulBtn")) Do("click ticketMulBtn");  // the golden machine has no stake
    return Do("click slotMachineButton"), true;
}

bool SteadyPlayer::HatchEgg() {
    for (const Ref<GameObject>& word : AllShownAt("openButton/states/stateText")) {
        // Two steps up from stateText, past states, lies openButton, which is what he taps.
        const GameObject& egg = *word->Parent()->Parent();
        if (!Hand::Reaches(egg)) continue;
        TapOn(egg);
        return Do("advance 1"), true;
    }
    return false;
}

/// Each dragon that is new may be better than one of the team.
bool SteadyPlayer::ChooseTeam() {
    const size_t dragons = GreatDragons();
    // The new number is remembered as it is compared, so the same dragons don't bring him here
    // every turn. Below two there is nothing to choose.
    if (dragons == std::exchange(_knownDragons, dragons) || dragons < 2 || !IsShown("quickLevelUpBtn")) return false;
    Do("click quickLevelUpBtn\nadvance 0.6\nclick deckSettingBtn\nadvance 0.6\nclick buttonAutoSetting\nadvance 0.3\n"
       "click buttonComfirm\nadvance 1");
    return true;
}

bool SteadyPlayer::RaiseLowest() {
    if (!_habits.raisesLevels || !IsShown("quickLevelUpBtn") || !IsTime(_raisedAt, kBetweenLevels)) return false;
    // The place in the team serves as the row in levelUpDragonList, so both need the same order.
    // It is found anew for each level: 4, 3 and 3 give row 1, then 2, then 0.
    const auto lowest = [] {
        const auto team = Team();
        return std::ranges::min_element(team, {}, [](const DataCharacter* one) { return one->Level(); }) - team.begin();
    };
    const auto canRaise = [&] {
        const auto team = Team();
        // Has to come before lowest(), whose answer for an empty team is no valid place.
        if (team.empty()) return false;
        const DataCharacter& dragon = *team[size_t(lowest())];
        return !dragon.IsMaxLevel() &&
               MyPlayerData().Get<SubPlayerData_Asset>().IsEnoughAsset(dragon.Get_LevelUpCostTotalAsset(1).get());
    };
    if (!canRaise()) return false;
    Do("click quickLevelUpBtn\nadvance 0.6");
    // Asked before each click, since a level costs something and may be the dragon's last. 30
    // clicks bound one stay at the shelf.
    for (int levels = 0; levels < 30 && canRaise(); ++levels) {
        Do(fmt::format("click levelUpDragonList[{}]/levelUpBtn\nadvance 0.1", lowest()));
    }
    return Do("advance 0.5\nclick quickLevelUp/animator/row/close\nadvance 0.5"), true;
}
