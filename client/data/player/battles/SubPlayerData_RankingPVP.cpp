/*
 * Answers questions about the league from the season tables and the stored records, and keeps what
 * the next battle needs. Begin stores the decks, the standing and the running season. ScoreBefore
 * later reads that standing and season, so it describes the match that Begin was last called for.
 */
#include "client/data/player/battles/SubPlayerData_RankingPVP.h"

#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/Util/Extensions/ListExtension.h"
#include "client/data/tables/battles/SubTable_RankingPVPLeague.h"
#include "client/data/tables/battles/SubTable_RankingPVPSeason.h"

STORE(SubPlayerData_RankingPVP);

bool SubPlayerData_RankingPVP::IsSeasonReadyTime() const {
    return !playerData->table->Get<SubTable_RankingPVPSeason>().GetCurrentSeasonData();
}

TimeSpan SubPlayerData_RankingPVP::GetRemindSeasonOpenTime() const {
    return playerData->table->Get<SubTable_RankingPVPSeason>().TimeUntilNextSeason();
}

int32_t SubPlayerData_RankingPVP::DailySeasonResetKorTime() const {
    return playerData->table->Get_ConfigInt(ConfigId::RankingPVPResetKoreanTime);
}

int32_t SubPlayerData_RankingPVP::DailySeasonRemainChallengeCount() const {
    return currDailySeason.seasonId.empty() ? 0 : DailySeasonMaxChallengeCount() - currDailySeason.ChallengeCount();
}

// Returns a copy, which stays valid when the list changes. An index outside the list gives
// nullopt.
std::optional<DataBattleRecord> SubPlayerData_RankingPVP::Get_DataBattleRecord(int32_t index) const {
    if (!CheckIndex(dataBattleRecord_List, index)) return std::nullopt;
    return dataBattleRecord_List[index];
}

std::vector<int64_t> SubPlayerData_RankingPVP::Get_BattledOpponentUid_List(std::string_view dailySeasonId) const {
    std::vector<int64_t> uids;
    for (const DataBattleRecord& record : dataBattleRecord_List) {
        // A record without a season matches no id, not even an empty one. An opponent who was
        // fought twice is listed twice.
        if (record.dailySeasonId == dailySeasonId) uids.push_back(record.evilPlayer.uid);
    }
    return uids;
}

DataRankingPVPSeason SubPlayerData_RankingPVP::GetDataRankResult(std::string_view seasonId) const {
    for (const DataRankingPVPSeason& result : dataRankResultList) {
        if (result.seasonId == seasonId) return result;
    }
    return {};
}

void SubPlayerData_RankingPVP::Begin(NetDataPVPDeck good, NetDataPVPDeck evil, std::optional<RankingUserInfo> standing,
                                     bool ofTutorial) {
    goodNetDataPVPDeck = std::move(good);
    evilNetDataPVPDeck = std::move(evil);
    myRankingInfo = std::move(standing);
    // The league's window may have stood open since an earlier season. The server names his score with the teams.
    if (myRankingInfo && goodNetDataPVPDeck->userBasic)
        myRankingInfo->score = goodNetDataPVPDeck->userBasic->rankingScore;
    // Remembered now, because the season may end before ScoreBefore is asked.
    seasonOfMatch = playerData->table->Get<SubTable_RankingPVPSeason>().GetCurrentSeasonID();
    isBattle = true;
    isTutorial = ofTutorial;
    // Tutorial matches count too.
    ++battleCount;
}

// Without a standing the score counts as 0. The season is checked at each call, so the result can
// change once the season of the match is over: until then the stored score comes back as it is,
// afterwards it goes through the league table's CalScore. The stored score itself is not changed.
int64_t SubPlayerData_RankingPVP::ScoreBefore() const {
    const int64_t score = myRankingInfo ? myRankingInfo->score : 0;
    const bool isOver = playerData->table->Get<SubTable_RankingPVPSeason>().IsOver(seasonOfMatch);
    return isOver ? playerData->table->Get<SubTable_RankingPVPLeague>().CalScore(score) : score;
}
