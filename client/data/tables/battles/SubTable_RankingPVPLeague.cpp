/*
 * Places a score in a league of the players' ranking, then reads names, resets and progress from
 * that league or its neighbours. LeagueOf searches the rows in file order, while the progress
 * methods climb the ladder that OnLoaded builds from the enabled leagues. Groups are not stored
 * anywhere: they come from the names of the league types, with the numeral cut off.
 */
#include "client/data/tables/battles/SubTable_RankingPVPLeague.h"

#include <algorithm>

#include "engine/values/Numbers.h"
#include "engine/values/StableSort.h"

namespace {

using League = SubTableItem_RankingPVPLeague;

constexpr int32_t kDefaultK = 30;
// GetProgressBarAmounts relies on this number: four bounds enclose three bars, as many as its
// array holds.
constexpr size_t kTargetScoreCount = 4;

std::string_view GroupOf(RankingPVPLeagueType type) {
    return SubTable_RankingPVPLeague::ExtractLeaguePrefix(NameOf(type));
}

std::string_view GroupOf(const League* league) { return GroupOf(league->leagueType); }

// The two bounds must differ, which both callers check first. A score of 1250 between 1000 and
// 1500 gives 0.5.
float ShareOfWay(int64_t score, int64_t from, int64_t to) { return float(score - from) / float(to - from); }

}  // namespace

TABLE(SubTable_RankingPVPLeague);

void SubTable_RankingPVPLeague::OnLoaded() {
    _ladder = FindAll(&Row::enabled, 1);
    // The climb in RungOf and the search from the top in LastOfGroup both depend on this order.
    StableSort(_ladder, &Row::minPoint);
}

RankingPVPLeagueType SubTable_RankingPVPLeague::GetLeagueTypeByScore(int64_t score) const {
    const League* league = LeagueOf(score);
    if (!league) throw std::logic_error("유효한 리그 타입을 찾을 수 없습니다.");
    return league->leagueType;
}

std::string_view SubTable_RankingPVPLeague::GetGradeName(int64_t score) const {
    const League* league = LeagueOf(score);
    return league ? GroupOf(league) : "";
}

int32_t SubTable_RankingPVPLeague::GetK(int64_t score) const {
    const League* league = LeagueOf(score);
    return league ? Saturate<int32_t>(league->k) : kDefaultK;
}

int64_t SubTable_RankingPVPLeague::CalScore(int64_t score) const {
    const League* league = LeagueOf(score);
    if (!league || (league->Contains(score) && league->resetPoint == 0)) return score;
    return league->resetPoint;
}

std::vector<const League*> SubTable_RankingPVPLeague::GetEnabledLeagueTypeList() const {
    std::vector<const League*> leagues = _ladder;
    // Widened before the negation, because the lowest int32_t has no positive counterpart. The
    // ladder itself must stay in rising order, so a copy is sorted.
    StableSort(leagues, [](const League* league) { return -int64_t{league->minPoint}; });
    return leagues;
}

std::vector<RankingPVPLeagueType> SubTable_RankingPVPLeague::GetCurrentAndNextLeagueType(int64_t score) const {
    if (_ladder.empty()) return {};
    const size_t rung = RungOf(score);
    return {_ladder[rung]->leagueType, _ladder[std::min(rung + 1, _ladder.size() - 1)]->leagueType};
}

int32_t SubTable_RankingPVPLeague::GetTargetPoint(int64_t score) const {
    if (_ladder.empty()) return 0;
    const size_t next = RungOf(score) + 1;
    // Above the last rung there is no start to aim for, so the end of the highest league becomes
    // the target.
    return next < _ladder.size() ? _ladder[next]->minPoint : _ladder.back()->maxPoint;
}

float SubTable_RankingPVPLeague::GetFillAmount(int64_t score) const {
    if (_ladder.empty()) return 1;
    const League& league = *_ladder[RungOf(score)];
    // RungOf returns the last rung for a score that no league contains. If that rung spans 3000 to
    // 4000, a score of 4200 shows a full bar, and one in a gap below 3000 an empty one.
    if (!league.Contains(score)) return score > league.maxPoint ? 1 : 0;
    return league.maxPoint > league.minPoint ? ShareOfWay(score, league.minPoint, league.maxPoint) : 0;
}

std::vector<int32_t> SubTable_RankingPVPLeague::GetTargetScores(int64_t score) const {
    if (_ladder.empty()) return {};
    const League* current = _ladder[RungOf(score)];
    const std::string_view group = GroupOf(current);
    std::vector<int32_t> scores;
    for (const League* league : _ladder) {
        if (GroupOf(league) == group) scores.push_back(league->minPoint);
    }
    // A score that no league contains has landed on the last rung, so its scale ends at the
    // maxPoint of that group.
    const League* next = current->Contains(score) ? FirstOfNextGroup(group) : nullptr;
    scores.push_back(next ? next->minPoint : LastOfGroup(group)->maxPoint);
    scores.resize(kTargetScoreCount);
    return scores;
}

std::array<float, 3> SubTable_RankingPVPLeague::GetProgressBarAmounts(int64_t score) const {
    const std::vector<int32_t> targets = GetTargetScores(score);
    std::array<float, 3> fills = {};
    // Adding 1 to bar, rather than subtracting 1 from the size, keeps the unsigned arithmetic from
    // wrapping when there are no targets.
    for (size_t bar = 0; bar + 1 < targets.size(); ++bar) {
        const int32_t from = targets[bar], to = targets[bar + 1];
        // Two zeros from the padding would otherwise count as reached and fill their bar.
        if (from == to) continue;
        // With targets 1000, 1100, 1200 and 1300, a score of 1150 gives 1, 0.5 and 0.
        if (score >= to) {
            fills[bar] = 1;
        } else if (score >= from) {
            fills[bar] = ShareOfWay(score, from, to);
        }
    }
    return fills;
}

std::vector<std::string_view> SubTable_RankingPVPLeague::GetTargetTrophyNames(int64_t score) const {
    if (_ladder.empty()) return {};
    const std::string_view group = GroupOf(_ladder[RungOf(score)]);
    const League* next = FirstOfNextGroup(group);
    return {group, next ? GroupOf(next) : group};
}

std::string_view SubTable_RankingPVPLeague::ExtractLeaguePrefix(std::string_view name) {
    const size_t last = name.find_last_not_of("0123456789IV");
    return last == std::string_view::npos ? name : name.substr(0, last + 1);
}

int32_t SubTable_RankingPVPLeague::GetLeagueStageOffset(RankingPVPLeagueType type) {
    const std::string_view numeral = GetLeagueStageString(type);
    // The length of the numeral serves as its value: II has two letters, so 3 - 2 gives 1.
    return numeral.empty() ? -1 : 3 - int32_t(numeral.size());
}

std::string_view SubTable_RankingPVPLeague::GetLeagueStageString(RankingPVPLeagueType type) {
    return NameOf(type).substr(GroupOf(type).size());
}

const League* SubTable_RankingPVPLeague::LeagueOf(int64_t score) const {
    const League* highest = nullptr;
    for (const League& league : *this) {
        if (league.enabled != 1) continue;
        if (league.Contains(score)) return &league;
        // Remembered in case no league contains the score. Of equal maxPoints the earlier row
        // stays.
        if (!highest || league.maxPoint > highest->maxPoint) highest = &league;
    }
    return highest;
}

// The climb stops at the last rung without testing it, so a caller that needs a real match has to
// ask Contains afterwards.
size_t SubTable_RankingPVPLeague::RungOf(int64_t score) const {
    size_t rung = 0;
    while (rung + 1 < _ladder.size() && !_ladder[rung]->Contains(score)) ++rung;
    return rung;
}

const League* SubTable_RankingPVPLeague::LastOfGroup(std::string_view group) const {
    // The result is dereferenced unchecked, so the group must come from a league on the ladder, as
    // it does in both callers.
    return *std::find_if(_ladder.rbegin(), _ladder.rend(),
                         [&](const League* league) { return GroupOf(league) == group; });
}

const League* SubTable_RankingPVPLeague::FirstOfNextGroup(std::string_view group) const {
    const RankingPVPLeagueType last = LastOfGroup(group)->leagueType;
    for (const EnumNames::Member& type : NamesOf(last).Members()) {
        const std::string_view later = ExtractLeaguePrefix(type.name);
        // Only types numbered after the group's last league qualify. A later group without an
        // enabled league finds nothing on the ladder, and the search goes on to the one after it.
        if (type.number <= int64_t(last) || later == group) continue;
        for (const League* league : _ladder) {
            if (GroupOf(league) == later) return league;
        }
    }
    return nullptr;
}
