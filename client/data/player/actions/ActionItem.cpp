/*
 * Takes an action from its set-up to its record. Init or Contract has to bind the player before
 * SystemRun, which runs the virtual rule and acts on its result; Add_to_ActionItemResultList then
 * stores a copy. Name, number and copier come from a registry keyed by the action's dynamic type,
 * which the ACTION lines fill.
 */
#include "client/data/player/actions/ActionItem.h"

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/data/player/actions/SubPlayerData_Action.h"

static OrderedMap<const std::type_info*, const ActionClass*>& TheClasses() {
    // Built on first use, because ACTION objects in other sources register during static
    // initialisation, whose order between sources is not fixed.
    static OrderedMap<const std::type_info*, const ActionClass*> classes;
    return classes;
}

void ActionClass::Register(const std::type_info& type) const { TheClasses().Add(&type, this); }

std::shared_ptr<ActionItem> ActionClass::Copy(const ActionItem& action) const {
    return std::shared_ptr<ActionItem>(_copy(action));
}

void ActionItem::Init(PlayerData& player, DateTime utc) {
    Contract(player);
    actionDateTime = utc;
    serialNumber = player.Get<SubPlayerData_Action>().lastActionSerialNumber + 1;
}

void ActionItem::Contract(PlayerData& player) { playerData = player; }

ActionResultType ActionItem::SystemRun() {
    PlayerData& player = *playerData;
    actionResultType = Run(player);
    if (actionResultType == Success) OnSuccess(player);
    // WaitingResponse gets neither OnSuccess nor a restore, since its outcome is still open.
    if (actionResultType == Fail || actionResultType == Error) player.Get<SubPlayerData_Action>().RestoreLastRun();
    return actionResultType;
}

void ActionItem::Add_to_ActionItemResultList() const {
    auto& store = playerData->Get<SubPlayerData_Action>();
    // The registered copier knows the derived class, so its own fields are kept too. Members held
    // by shared_ptr, such as actionLog, stay shared with the copy.
    store.actionItemResult_List.push_back(Class().Copy(*this));
    store.lastActionSerialNumber = serialNumber;
}

const ActionClass& ActionItem::Class() const { return *TheClasses().At(&typeid(*this)); }
std::string_view ActionItem::ActionTypeName() const { return Class().name; }
bool ActionItem::HasActionNum() const { return Class().number.has_value(); }

int64_t ActionItem::GetActionNum() const {
    if (!HasActionNum()) throw std::out_of_range(std::string(ActionTypeName()) + " has no number");
    return *Class().number;
}

bool ActionItem::IsEditor() { return DOduradiraConfig::isEditor(); }
DateTime ActionItem::ActionLocalTime() const { return playerData->ToLocalTime(actionDateTime); }

ActionLog& ActionItem::SetLog(std::shared_ptr<ActionLog> log) {
    log->createdUtcTime = actionDateTime;
    log->actionSerialNumber = serialNumber;
    log->actionTypeName = ActionTypeName();
    actionLog = std::move(log);
    return *actionLog;
}

void CheatActionItem::OnSuccess(PlayerData& player) { ++player.usedCheatActionCount; }
