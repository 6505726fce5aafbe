#include "client/ui/race/CompGUIEventRacePlay.h"

#include "client/DOduradira/SharedWithServer/Define/StringId/interface_events.h"
#include "client/data/tables/events/SubTable_RaceEvent.h"
#include "client/game/motion/QVAnimationUI.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "engine/Motion.h"
#include "engine/values/StableSort.h"

COMPONENT(EventRacePlayRankItem);
COMPONENT(CompGUIEventRacePlay);

namespace {

using Derby = CompGUIWindow_EventRace;

void Loop(const Ref<QVAnimationUI>& racer, std::string_view clip) { racer->Play(clip, {.loop = true}); }

void MoveToX(GameObject& object, float x) {
    const Vector3 place = object.Position();
    object.SetPosition({x, place.y, place.z});
}

}  // namespace

void EventRacePlayRankItem::Init(bool isMe, std::string name) {
    stateGroup->Apply(isMe ? "me" : "other");
    nameText->text = std::move(name);
}

void EventRacePlayRankItem::SetRank(int32_t ranking, Ref<GameObject> slot, bool fixedUpdate) {
    if (ranking == currentRank && !fixedUpdate) return;
    currentRank = ranking;
    targetRt = slot;
    rankText->text = Text(StringId::Str_UI_RaceEvent_RewardInfo_Rank, ranking);
    if (fixedUpdate) Object().SetPosition(slot->Position());
}

void EventRacePlayRankItem::OnFrame() {
    if (!targetRt) return;
    const Vector3 here = Object().Position();
    const Vector3 there = here + (targetRt->Position() - here) * std::min(1.0f, Time::Delta() * 3);
    Object().SetPosition({there.x, there.y, 0});
}

float CompGUIEventRacePlay::MotionCurve::Evaluate(float time) const {
    const float ways[] = {0, first, second, third, fourth, 1};
    const float fifths = std::clamp(time, 0.0f, 1.0f) * 5;
    const auto before = std::min(size_t(fifths), size_t{4});
    return ways[before] + (ways[before + 1] - ways[before]) * (fifths - float(before));
}

void CompGUIEventRacePlay::Open(const std::any& param) {
    const auto* race = std::any_cast<EventRaceHistoryDetail>(&param);
    if (!race) return;
    history = *race;
    Hide(goObj, finishObj, completeButton, skipButton);
    isSkip = false;
    if (!FillLanes()) return OnClickComplete();
    for (const DataRace& lane : raceInfoList) {
        MoveToX(lane.racer->Object(), beginPos->Position().x);
        Loop(lane.racer, "idle");
    }
    rankingList.clear();
    UpdateRankingUI(true);
    gameCoroutine.Stop();
    gameCoroutine = StartRoutine(Go());
}

/// False for a race without a recording, or with too few places.
bool CompGUIEventRacePlay::FillLanes() {
    const auto* recording = Tables().Get<SubTable_RacePlay>().Get_Item(history.videoNumber);
    if (!recording || history.horseRanks.size() < raceInfoList.size()) return false;
    for (size_t i = 0; i < raceInfoList.size(); ++i) {
        const int32_t racer = Derby::kFirstRacer + int32_t(i), rank = history.horseRanks.ValueOr(racer);
        if (rank < 1 || rank > std::ssize(recording->rankings)) return false;
        const bool isMine = racer == history.myHorseId;
        raceInfoList[i].info = recording->rankings[size_t(rank - 1)];
        raceInfoList[i].ui->Init(isMine, CompGUIWindow_EventRace::NameOf(racer));
        Show(selectRacer.at(i), isMine);
    }
    return true;
}

void CompGUIEventRacePlay::OnClickComplete() { manager->ChangePage(Derby::ePage::Result, history); }

Routine CompGUIEventRacePlay::CountDown() {
    Show(countDownText);
    for (const char* number : {"3", "2", "1"}) {
        countDownText->text = number;
        const Ref<GameObject> text(countDownText->Object());
        text->SetLocalScale({});
        co_await ScaleTo(text, Vector3::kOne * 1.2f, 0.2f, {.pace = Pace::Game});
        co_await Seconds(0.6);
        co_await ScaleTo(text, {}, 0.2f, {.pace = Pace::Game});
    }
    Show(countDownText, false);
}

Routine CompGUIEventRacePlay::Go() {
    co_await CountDown();
    Show(goObj);
    Show(skipButton);
    std::vector<DataRace*> lanes;  // in the order in which they come in
    for (DataRace& lane : raceInfoList) lanes.push_back(&lane);
    StableSort(lanes, [](const DataRace* lane) { return lane->info.time; });
    const float duration = lanes.back()->info.time;
    for (float elapsed = 0; elapsed <= duration && !isSkip; co_await NextFrame()) {
        elapsed += Time::Delta();
        for (DataRace* lane : lanes) UpdatRacer(*lane, elapsed);
    }
    Hide(skipButton);
    for (DataRace* lane : lanes) {
        UpdatRacer(*lane, duration);
        Loop(lane->racer, lane == lanes.front() ? "happy" : "sad");
    }
    Show(finishObj);
    co_await Seconds(2);
    Show(finishObj, false);
    Show(completeButton);
}

/// A flat stretch of his way leaves him dizzy.
void CompGUIEventRacePlay::UpdatRacer(DataRace& lane, float time) {
    QVAnimationUI& racer = *lane.racer;
    const auto curve = size_t(lane.info.index) < curveList.size() ? curveList[size_t(lane.info.index)] : MotionCurve();
    const float share = lane.info.time > 0 ? time / lane.info.time : 1;
    const float begin = beginPos->Position().x, finish = finishPos->Position().x;
    const float before = racer.Object().Position().x;
    MoveToX(racer.Object(), begin + curve.Evaluate(share) * (finish - begin));
    if (share >= 1) {
        if (std::ranges::find(rankingList, lane.racer) == rankingList.end()) rankingList.push_back(lane.racer);
        if (!racer.IsPlaying("idle")) Loop(lane.racer, "idle");
    } else if (racer.Object().Position().x <= before) {
        if (racer.IsPlaying("move")) Loop(lane.racer, "groggy");
    } else if (racer.IsPlaying("idle") || racer.IsPlaying("groggy")) {
        Loop(lane.racer, "move");
    }
}

void CompGUIEventRacePlay::OnFrame() {
    if (updateTime <= 0) {
        updateTime = 0.3f;
        UpdateRankingUI(false);
    }
    updateTime -= Time::Delta();
}

void CompGUIEventRacePlay::UpdateRankingUI(bool fixedUpdate) {
    std::vector<const DataRace*> lanes;
    for (const DataRace& lane : raceInfoList) lanes.push_back(&lane);
    StableSort(lanes, [this](const DataRace* lane) {
        return std::pair(std::ranges::find(rankingList, lane->racer) - rankingList.begin(),
                         -lane->racer->Object().Position().x);
    });
    for (size_t i = 0; i < lanes.size(); ++i) lanes[i]->ui->SetRank(int32_t(i) + 1, rankingUIPos.at(i), fixedUpdate);
}
