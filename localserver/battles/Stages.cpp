// The endless stages of the campaign and of the four ruins.

#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "localserver/battles/Fights.h"
#include "localserver/battles/Reach.h"
#include "localserver/people/People.h"
#include "localserver/realm/Realm.h"

namespace {

/// Answers him as he is on the board now.
Person Rank(Account& account) {
    Person player = *FindPerson(*account.realm, account.user.uid);
    account.profile.ranking = player.card.ranking;
    return player;
}

/// The last stage of a world can be won again, but pays once.
struct StageLedger {
    OrderedMap<std::string, int32_t> ended;  // by world, how many stages it had when he won the last

    /// Others may have passed him.
    void CatchUp(Account& account) { Rank(account); }
    FIELDS(StageLedger, ended);
};
LEDGER(StageLedger);

/// The client plays on, whatever it hears, so only what it will not be able to finish is refused.
eStatus BeginStage(Account& account, const ReqClanBeginGame& request, ResBeginStage&) {
    GameInfo& progress = account.user.gameInfo;
    const bool isRuin = request.mode != WorldId::Campaign;
    if (isRuin && !account.IsOpenContent(ContentId::AncientDungeon)) return eStatus::NotOpen;
    if (request.index != progress.clearStagesInfo.ValueOr(request.mode)) return eStatus::NotMatchStageIdx;
    progress.lastWorldId = request.mode;
    return eStatus::Success;
}

/// Answers one whom his latest star has left behind, if there was one.
Profile Climb(Account& account) {
    const Person climber = Rank(account);
    const int64_t uid = account.user.uid;
    Profile passed;
    for (const Person& person : Everybody(*account.realm)) {
        const std::pair place(-person.stars, person.card.uid);
        if (place > std::pair(-climber.stars, uid) && place < std::pair(1 - climber.stars, uid))
            passed = person.card.CloneWithoutClanInfo();
    }
    return passed;
}

/// A stage is one point on the star road, a floor of a ruin one on the ancient road.
std::vector<ItemInfo> PayForStage(Account& account, const SubTableItem_StageData& stage, bool isCampaign) {
    GameInfo& progress = account.user.gameInfo;
    ++(isCampaign ? progress.starRoadPoint : progress.ancientRuinPoint);
    if (stage.clearReward.value < 1) return {};
    return account.Grant(stage.clearReward.assetID, stage.clearReward.value).items;
}

eStatus FinishStage(Account& account, const FightReport& report, ResFinishStage& answer) {
    answer.param = "{}";
    if (!report.success) return eStatus::Success;
    const auto& stages = account.Tables().Get<SubTable_StageTable>();
    const auto* stage = stages.Get_Stage(report.mode, report.index);
    if (!stage) return eStatus::NotExistTable;
    if (!Reach(account).IsWon(stage->recommendedPower)) return eStatus::InvalidState;

    const bool isCampaign = report.mode == WorldId::Campaign;
    const int32_t next = report.index + 1;
    const bool isLast = !stages.Get_Stage(report.mode, next);
    const bool hasPaid = isLast && std::exchange(account.Of<StageLedger>().ended[report.mode], next) == next;
    if (!hasPaid) {
        answer.rewardAssets = PayForStage(account, *stage, isCampaign);
        answer.param = ToJson(Climb(account));
    }
    if (!isLast) account.user.gameInfo.clearStagesInfo[report.mode] = next;
    account.Did(Deed::StageClear);
    return eStatus::Success;
}
FIGHTS(Campaign, BeginStage, FinishStage);
FIGHTS(AncientRuin, BeginStage, FinishStage);

}  // namespace
