/*
 * Stores what the server tells about the team battle and the lucky pouch, and answers questions on
 * scores, chances and rewards. An answer goes through an Apply method, which creates the game's
 * state if there is none, copies the fields, takes over the ranking lines and profiles, derives
 * the player's own score and rank from his line, and then calls NotifyChanged. The OrNotify
 * variants add the action event, also when no answer came. The player's own profile is shared by
 * both games and put into each ranking.
 */
#include "client/data/player/events/SubPlayerData_NewYearInfo.h"

#include <algorithm>

#include "client/data/tables/events/SubTable_LunarEvent.h"
#include "engine/values/Numbers.h"

STORE(SubPlayerData_NewYearInfo);

namespace {

using enum NewYearTeamType;

constexpr int32_t kDefaultGaugeMaxPoint = 2000;
constexpr size_t kScoreSlot = 1;  // among a step's rewards

// The team arrives as a plain number in places, so a value that is neither team is turned into
// None before it is stored.
NewYearTeamType KnownOrNone(NewYearTeamType team) { return team == TeamA || team == TeamB ? team : None; }

// Replaces the list as a whole and never merges. An empty list clears the stored one only with
// `evenEmpty`; otherwise it counts as not sent.
void TakeLines(std::vector<NewYearRankerInfo>& lines, const std::vector<NewYearRankerInfoDto>& sent, bool evenEmpty) {
    if (sent.empty() && !evenEmpty) return;
    lines = sent;
    for (NewYearRankerInfo& line : lines) line.team = KnownOrNone(line.team);
}

/// What both games are told alike.
void TakeSeason(auto& game, const auto& sent) {
    game.eventId = sent.eventId;
    game.seasonId = sent.seasonId;
    game.groupId = sent.groupId;
    game.endTimeMsUtc = sent.endTimeMsUtc;
    game.seasonStartTimeMsUtc = sent.seasonStartTimeMsUtc;
    game.seasonEndTimeMsUtc = sent.seasonEndTimeMsUtc;
    game.settlementTimeMsUtc = sent.settlementTimeMsUtc;
    // Provisional: where the rankings hold the player's own line, its rank overwrites this one.
    // TakeSeason must therefore run before the lines are evaluated.
    game.myRank = sent.myRank;
    game.code = sent.code;
}

bool HasRanking(const NewYearBagOpenDto& sent) { return !sent.entries.empty() || !sent.profiles.empty(); }

}  // namespace

// Forgets all three parts without calling NotifyChanged.
void SubPlayerData_NewYearInfo::SetInitialData() {
    teamBattleInfo.reset();
    bagInfo.reset();
    myProfile.reset();
}

void SubPlayerData_NewYearInfo::Apply_NewyearInfoOrNotify(const std::optional<NewYearInfoDto>& info) {
    if (info) {
        InOneUpdate([&] {
            // Goes first because TakeProfiles puts myProfile into the rankings; taken later, the
            // former profile would be put there once more.
            SetMyProfile(info->myProfileDto);
            if (info->teamBattleInfoDto) Apply_TeamBattleInfo(*info->teamBattleInfoDto, false);
            if (info->bagInfoDto) Apply_BagInfo(*info->bagInfoDto, false);
        });
    }
    // Also raised without an answer, so that listeners learn that the request is over.
    NotifyNewYearAction(NewYearActionType::Info, ActionPhase::AfterReceive);
}

int32_t SubPlayerData_NewYearInfo::Config(std::string_view key) const {
    return playerData->table->TryGet_ConfigInt(key).value_or(0);
}

// Without a sent profile the stored one is dropped, but rankings that already took it are not
// touched.
void SubPlayerData_NewYearInfo::SetMyProfile(const std::optional<ProfileDto>& sent) {
    myProfile.reset();
    if (!sent) return;
    myProfile = RankerProfiles::ToProfile(*sent);
    if (teamBattleInfo) teamBattleInfo->PutProfile(*myProfile);
    if (bagInfo) bagInfo->PutProfile(*myProfile);
}

void SubPlayerData_NewYearInfo::TakeProfiles(RankerProfiles& ranking, const std::vector<ProfileDto>& sent,
                                             bool evenEmpty) const {
    if (evenEmpty || !sent.empty()) ranking.SetProfiles(sent);
    // Comes after SetProfiles, so that the player's own profile is put in even when the sent ones
    // lack it or none were sent.
    if (myProfile) ranking.PutProfile(*myProfile);
}

// Points into `lines`, so it holds only until that list changes. A uid below 1 finds nothing,
// which keeps lines with a uid of 0 from passing as the player's.
NewYearRankerInfo* SubPlayerData_NewYearInfo::FindMyLine(std::vector<NewYearRankerInfo>& lines) const {
    const auto mine = std::ranges::find(lines, playerData->uid, &NewYearRankerInfo::uid);
    return playerData->uid < 1 || mine == lines.end() ? nullptr : &*mine;
}

// The team battle

int64_t SubPlayerData_NewYearInfo::GetTeamScore(NewYearTeamType team) const {
    if (!teamBattleInfo || KnownOrNone(team) == None) return 0;
    return team == TeamA ? teamBattleInfo->teamAScore : teamBattleInfo->teamBScore;
}

// Scores of 300 and 100 give 75 and 25. The sum is made in double, so two large scores cannot
// overflow it. The clamp matters for a negative score: -100 against 300 would give -50 and 150,
// and becomes 0 and 100.
int32_t SubPlayerData_NewYearInfo::GetTeamScorePercent(NewYearTeamType team) const {
    if (!teamBattleInfo || team == None) return 0;
    const double total = double(GetTeamScore(TeamA)) + double(GetTeamScore(TeamB));
    if (total < 1) return 50;
    return std::clamp(RoundToInt(double(GetTeamScore(team)) * 100 / total), 0, 100);
}

void SubPlayerData_NewYearInfo::Apply_TeamBattleInfo(const NewYearTeamBattleInfoDto& sent, bool replaceRankers) {
    // An existing state is updated in place, because lists that came empty without
    // `replaceRankers` must survive.
    NewYearTeamBattleInfo& battle = teamBattleInfo ? *teamBattleInfo : teamBattleInfo.emplace();
    TakeSeason(battle, sent);
    battle.groupSize = sent.groupSize;
    battle.teamSize = sent.teamSize;
    battle.myTeam = KnownOrNone(static_cast<NewYearTeamType>(sent.myTeam));
    battle.teamAScore = sent.teamAScore;
    battle.teamBScore = sent.teamBScore;
    battle.lastHistory = sent.lastHistory;
    TakeLines(battle.teamARankers, sent.teamARankers, replaceRankers);
    TakeLines(battle.teamBRankers, sent.teamBRankers, replaceRankers);
    TakeProfiles(battle, sent.profiles, replaceRankers);

    // The player may stand in either team's list. Without a line his score becomes 0, while his
    // rank stays as TakeSeason copied it.
    const NewYearRankerInfo* mine = FindMyLine(battle.teamARankers);
    if (!mine) mine = FindMyLine(battle.teamBRankers);
    battle.myScore = mine ? mine->score : 0;
    if (mine) battle.myRank = mine->rank;
    NotifyChanged();
}

// Takes a finished state as it is: teams are not checked, and neither the own profile nor the own
// score is worked in.
void SubPlayerData_NewYearInfo::Apply_TeamBattleInfo(const NewYearTeamBattleInfo& info) {
    teamBattleInfo = info;
    NotifyChanged();
}

void SubPlayerData_NewYearInfo::Apply_TeamBattleInfoOrNotify(const std::optional<NewYearTeamBattleInfoDto>& sent,
                                                             bool replaceRankers, NewYearActionType type) {
    // The state is written before the action event goes out, so its listeners already read the new
    // values.
    if (sent) Apply_TeamBattleInfo(*sent, replaceRankers);
    NotifyNewYearAction(type, ActionPhase::AfterReceive);
}

void SubPlayerData_NewYearInfo::Reset_TeamBattleInfo() {
    teamBattleInfo.reset();
    NotifyChanged();
}

// The lucky pouch

const SubTableItem_LunarEvent* SubPlayerData_NewYearInfo::GetBagStepTableItem(int32_t step) const {
    // Steps count from 1; step 0 means that none is started and is not looked up.
    return step < 1 ? nullptr : playerData->table->Get<SubTable_LunarEvent>().Get_Item(step);
}

int32_t SubPlayerData_NewYearInfo::GetBagOpenChance(int32_t step) const {
    const auto* row = GetBagStepTableItem(step);
    return row ? row->openChance : 0;
}

std::vector<ItemInfo> SubPlayerData_NewYearInfo::GetBagSuccessRewards(int32_t step) const {
    const auto* row = GetBagStepTableItem(step);
    return row ? row->GetSuccessRewards() : std::vector<ItemInfo>();
}

std::vector<ItemInfo> SubPlayerData_NewYearInfo::GetBagFailRewards(int32_t step) const {
    const auto* row = GetBagStepTableItem(step);
    return row ? row->GetFailRewards() : std::vector<ItemInfo>();
}

// A missing or non-positive setting falls back to the default, so the result is at least 1 and
// ConvertBagPointToPercent can divide by it.
int32_t SubPlayerData_NewYearInfo::GetBagGaugeMaxPoint() const {
    const int32_t configured = Config(ConfigId::LunarLuckEventGameCoinCondition);
    return configured < 1 ? kDefaultGaugeMaxPoint : configured;
}

// With a maximum of 2000, 500 points give 25 and 2500 give 125, as nothing caps the result. Points
// below 1 give 0.
float SubPlayerData_NewYearInfo::ConvertBagPointToPercent(int32_t point) const {
    return point < 1 ? 0 : float(point) * 100 / float(GetBagGaugeMaxPoint());
}

void SubPlayerData_NewYearInfo::Apply_BagInfo(const NewYearBagInfoDto& sent, bool replaceRankers) {
    // Must come first, since it creates the bagInfo that TakeBagRanking reads without a check.
    NewYearBagInfo& bag = TakeBagState(sent.step, sent.count, sent.point);
    TakeSeason(bag, sent);
    bag.startTimeMsUtc = sent.startTimeMsUtc;
    TakeBagRanking(sent.entries, sent.profiles, replaceRankers);
    NotifyChanged();
}

void SubPlayerData_NewYearInfo::Apply_BagInfo(const NewYearBagInfo& info) {
    bagInfo = info;
    NotifyChanged();
}

// Touches only step, tries, gauge and code; season, ranking and score stay as they were.
void SubPlayerData_NewYearInfo::Apply_BagStart(const NewYearBagStartDto& sent) {
    TakeBagState(sent.step, sent.count, sent.point).code = sent.code;
    NotifyChanged();
}

void SubPlayerData_NewYearInfo::Apply_BagOpen(const NewYearBagOpenDto& sent) {
    NewYearBagInfo& bag = TakeBagState(sent.step, sent.count, sent.point);
    // Uses the gauge that TakeBagState has just written: 1245 of 2000 points are 62.25 percent and
    // are stored as 62.
    bag.lastOpenResult = {sent.step, sent.success, RoundToInt(bag.gaugePercent), sent.rewards};
    // Either the sent ranking sets the score or the winnings are added to it. Doing both would
    // count the winnings twice.
    if (HasRanking(sent)) {
        TakeBagRanking(sent.entries, sent.profiles, false);
    } else {
        AddBagScore(sent);
    }
    NotifyChanged();
}

// Without a ranking the score stays as it is, and so does the result of the last opening.
void SubPlayerData_NewYearInfo::Apply_BagUpgrade(const NewYearBagUpgradeDto& sent) {
    TakeBagState(sent.step, sent.count, sent.point);
    if (HasRanking(sent)) TakeBagRanking(sent.entries, sent.profiles, false);
    NotifyChanged();
}

void SubPlayerData_NewYearInfo::Apply_BagInfoOrNotify(const std::optional<NewYearBagInfoDto>& sent, bool replaceRankers,
                                                      NewYearActionType type) {
    if (sent) Apply_BagInfo(*sent, replaceRankers);
    NotifyNewYearAction(type, ActionPhase::AfterReceive);
}

void SubPlayerData_NewYearInfo::Apply_BagStartOrNotify(const std::optional<NewYearBagStartDto>& sent,
                                                       NewYearActionType type) {
    if (sent) Apply_BagStart(*sent);
    NotifyNewYearAction(type, ActionPhase::AfterReceive);
}

void SubPlayerData_NewYearInfo::Apply_BagOpenOrNotify(const std::optional<NewYearBagOpenDto>& sent,
                                                      NewYearActionType type) {
    if (sent) Apply_BagOpen(*sent);
    NotifyNewYearAction(type, ActionPhase::AfterReceive);
}

void SubPlayerData_NewYearInfo::Apply_BagUpgradeOrNotify(const std::optional<NewYearBagUpgradeDto>& sent,
                                                         NewYearActionType type) {
    if (sent) Apply_BagUpgrade(*sent);
    NotifyNewYearAction(type, ActionPhase::AfterReceive);
}

void SubPlayerData_NewYearInfo::Reset_BagInfo() {
    bagInfo.reset();
    NotifyChanged();
}

// Creates the pouch on the first answer of any kind. It tells nobody: the callers finish their own
// changes first and then call NotifyChanged.
NewYearBagInfo& SubPlayerData_NewYearInfo::TakeBagState(int32_t step, int32_t count, int32_t point) {
    NewYearBagInfo& bag = bagInfo ? *bagInfo : bagInfo.emplace();
    bag.step = step;
    bag.actionCount = count;
    bag.gaugePercent = ConvertBagPointToPercent(point);
    return bag;
}

// Needs an existing bagInfo, so TakeBagState must have run. The own line is looked up even when no
// entries were sent, in the list that was kept. Without one, `me` is cleared and the score is 0,
// but the rank stays.
void SubPlayerData_NewYearInfo::TakeBagRanking(const std::vector<NewYearRankerInfoDto>& entries,
                                               const std::vector<ProfileDto>& profiles, bool evenEmpty) {
    NewYearBagInfo& bag = *bagInfo;
    TakeLines(bag.entries, entries, evenEmpty);
    TakeProfiles(bag, profiles, evenEmpty);
    const NewYearRankerInfo* mine = FindMyLine(bag.entries);
    bag.me = mine ? std::optional(*mine) : std::nullopt;
    bag.score = mine ? mine->score : 0;
    if (mine) bag.myRank = mine->rank;
}

// Adds up the won items that count as score. If the score item is 9 and the rewards are 30 of item
// 9, 2 of item 5 and 10 of item 9, the score rises by 40.
void SubPlayerData_NewYearInfo::AddBagScore(const NewYearBagOpenDto& opened) {
    // A sent step below 1 is looked up as step 1.
    const auto* row = GetBagStepTableItem(std::max(opened.step, 1));
    if (!row) return;
    // The row names the score item in its second reward, as slots count from 0; success decides
    // which of the two lists is read.
    const int32_t scoreItemId = (opened.success ? row->successRewards : row->failRewards)[kScoreSlot].itemId;
    int64_t won = 0;
    for (const ItemInfo& reward : opened.rewards) won += reward.itemId == scoreItemId ? reward.cnt : 0;
    if (scoreItemId < 1 || won < 1) return;

    NewYearBagInfo& bag = *bagInfo;
    if (NewYearRankerInfo* mine = FindMyLine(bag.entries)) {
        mine->score += won;
        // `me` is a copy of the line, so it has to be renewed along with it. The ranks are not
        // worked out again here.
        bag.me = *mine;
        bag.score = mine->score;
    } else {
        // Without a line only the total grows, until the next ranking that is taken sets it anew.
        bag.score += won;
    }
}
