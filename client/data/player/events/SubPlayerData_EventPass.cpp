/*
 * Keeps the event passes as an active list, a map by id and a map of details, so one pass can be
 * stored in up to three places. Each server answer updates the copies it concerns, and red dot
 * summaries are worked out again before they are stored. Only the list answer decides which passes
 * are active; detail and progress answers never add to that list. Once a separate red dot answer
 * has come, GetRedDot reads from it alone, until SetInitialData.
 */
#include "client/data/player/events/SubPlayerData_EventPass.h"

#include "client/DOduradira/Util/Extensions/ListExtension.h"
#include "client/data/tables/events/SubTable_EventPassInfo.h"
#include "client/data/tables/events/SubTable_EventPassReward.h"
#include "engine/values/StableSort.h"

STORE(SubPlayerData_EventPass);

namespace {

using RedDot = SubPlayerData_EventPass::RedDot;

/// The two summaries follow from the other four, whatever the server has said.
RedDot Normalised(RedDot dot) {
    // pass must be set before any, which reads it. A lit premiumPass1 alone lights both, and a
    // summary sent as true goes dark when none of the four is lit.
    dot.pass = dot.normalPass || dot.premiumPass1 || dot.premiumPass2;
    dot.any = dot.mission || dot.pass;
    return dot;
}

void MergeQuests(std::vector<QuestInfo>& stored, const std::vector<QuestInfo>& sent) {
    // Matched by qid: a known quest is replaced, a new one added, and those not sent stay as they
    // were.
    for (const QuestInfo& quest : sent) ReplaceOrAdd(stored, quest, &QuestInfo::qid);
}

}  // namespace

void SubPlayerData_EventPass::SetInitialData() {
    activePassList.clear();
    passById.clear();
    detailByPassId.clear();
    redDotByPassId.clear();
    // Without this, GetRedDot would go on trusting the map just emptied and show every pass as
    // dark.
    hasAuthoritativeRedDotList = false;
}

bool SubPlayerData_EventPass::HasAnyActivePassRedDot() const {
    // Only listed passes count, so a dot for a pass outside the active list lights nothing here.
    return std::ranges::any_of(activePassList, [&](const Pass& pass) { return GetRedDot(pass.id).any; });
}

RedDot SubPlayerData_EventPass::GetRedDot(int64_t passId) const {
    // In this mode an id that the map lacks is dark, with no fallback to the copies below.
    // Otherwise the detail's dot comes first and the pass's own second.
    if (hasAuthoritativeRedDotList) return redDotByPassId.ValueOr(passId);
    if (const auto* detail = GetPassDetail(passId); detail && detail->redDot) return *detail->redDot;
    return passById.ValueOr(passId).redDot;
}

const SubTableItem_EventPassInfo* SubPlayerData_EventPass::GetPassTable(int64_t passId) const {
    // The table is keyed by 32 bits; a larger id would be cut by the cast and could find another
    // pass's row.
    if (passId < 1 || passId > INT32_MAX) return nullptr;
    return playerData->table->Get<SubTable_EventPassInfo>().Get_Item(int32_t(passId));
}

std::vector<const SubTableItem_EventPassReward*> SubPlayerData_EventPass::GetRewardRows(int64_t passId) const {
    int32_t group = 0;
    // The server's group wins over the table's. A known pass whose group is below 1 gives no rows,
    // and the table isn't asked.
    if (const Pass* pass = GetPass(passId)) {
        group = pass->group;
    } else if (const auto* row = GetPassTable(passId)) {
        group = row->group;
    }
    if (group < 1) return {};
    auto rows = playerData->table->Get<SubTable_EventPassReward>().FindAll(&SubTableItem_EventPassReward::group, group);
    StableSort(rows, &SubTableItem_EventPassReward::id);
    return rows;
}

void SubPlayerData_EventPass::Apply_MultiPassList(const std::vector<Pass>& passes) {
    activePassList = passes;
    // Ids below 1 stand for no pass in this class and must not become keys.
    std::erase_if(activePassList, [](const Pass& pass) { return pass.id < 1; });
    passById.clear();
    for (Pass& pass : activePassList) {
        // Written through the reference before the copy is made, so the list and the map hold the
        // same dot.
        pass.redDot = Normalised(pass.redDot);
        passById[pass.id] = pass;
    }
    for (const auto& [id, detail] : detailByPassId) {
        if (!passById.Contains(id)) detailByPassId.Remove(id);
    }
    NotifyChanged();
}

void SubPlayerData_EventPass::Apply_MultiPassRedDotInfo(const MultiEventPassRedDotInfoDtoEx& redDots) {
    hasAuthoritativeRedDotList = true;
    // The answer is complete, not a change to the last one: a pass that it doesn't name goes dark.
    redDotByPassId.clear();
    const auto light = [&](const std::vector<int64_t>& passIds, bool RedDot::* flag) {
        for (const int64_t id : passIds) {
            // The first mention of an id creates its dot and later ones add to it: with 7 in
            // mission and premiumPass1, one entry has both flags.
            if (id > 0) redDotByPassId[id].*flag = true;
        }
    };
    light(redDots.mission, &RedDot::mission);
    light(redDots.normalPass, &RedDot::normalPass);
    light(redDots.premiumPass1, &RedDot::premiumPass1);
    light(redDots.premiumPass2, &RedDot::premiumPass2);
    // Runs after all four lists are in, since the summaries need every flag.
    for (auto& [id, dot] : redDotByPassId) dot = Normalised(dot);
}

void SubPlayerData_EventPass::Apply_MultiPassInfo(MultiEventPassDetailDto detail) {
    Pass& pass = detail.passInfo;
    const int64_t id = pass.id;
    if (id < 1) return;
    if (detail.redDot) detail.redDot = Normalised(*detail.redDot);
    // The detail's own dot comes first, then that of the pass already known, and last the one
    // inside the pass just sent.
    pass.redDot = detail.redDot.value_or(Normalised(passById.ValueOr(id, pass).redDot));

    passById[id] = pass;
    // A pass that isn't listed is not added; it is then known by id and detail only.
    if (Pass* listed = FindListed(id)) *listed = pass;
    // The move must come last, because pass refers into detail and is still copied above.
    detailByPassId[id] = std::move(detail);
    NotifyChanged();
}

void SubPlayerData_EventPass::Apply_MultiPassInfoOrNotify(const std::optional<MultiEventPassDetailDto>& detail,
                                                          EventPassActionType type) {
    // Here too the data is stored before listeners hear of the action, and they hear of it even
    // when no detail came.
    if (detail) Apply_MultiPassInfo(*detail);
    NotifyEventPassAction(type, ActionPhase::AfterReceive);
}

void SubPlayerData_EventPass::Apply_MultiPassProgress(int64_t passId, int64_t point, const StepStates& normalPass,
                                                      const StepStates& premiumPass1, const StepStates& premiumPass2,
                                                      const std::optional<std::vector<QuestInfo>>& quests,
                                                      const std::optional<RedDot>& redDot) {
    if (passId < 1) return;
    // Creates a detail if none is stored, so progress that arrives before the full detail isn't
    // lost.
    MultiEventPassDetailDto& detail = detailByPassId[passId];
    // Takes the newest copy of the pass, or keeps the detail's own when the pass is unknown. The
    // id is then set because a new detail has none yet.
    detail.passInfo = passById.ValueOr(passId, detail.passInfo);
    detail.passInfo.id = passId;
    detail.point = point;
    // A track that wasn't sent keeps its stored states; only the point is overwritten each time.
    if (normalPass) detail.normalPass = *normalPass;
    if (premiumPass1) detail.premiumPass_1 = *premiumPass1;
    if (premiumPass2) detail.premiumPass_2 = *premiumPass2;
    if (quests) MergeQuests(detail.daily, *quests);

    // A sent dot wins over the stored one. Either way the detail has a dot from here on, so it can
    // be read below without a check.
    detail.redDot = redDot ? Normalised(*redDot) : detail.redDot.value_or(RedDot());
    // Either pointer may be null, since a pass can be unknown or not listed. Without a sent dot
    // both copies keep theirs.
    for (Pass* pass : {passById.Find(passId), FindListed(passId)}) {
        if (pass && redDot) pass->redDot = *detail.redDot;
    }
    NotifyChanged();
}

SubPlayerData_EventPass::Pass* SubPlayerData_EventPass::FindListed(int64_t passId) {
    // The pointer leads into the vector itself and is good only until Apply_MultiPassList or
    // SetInitialData changes the list.
    const auto found = std::ranges::find(activePassList, passId, &Pass::id);
    return found == activePassList.end() ? nullptr : &*found;
}
