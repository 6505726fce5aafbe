#pragma once

#include "client/data/player/actions/ActionLog.h"
#include "engine/base/Ref.h"

class ActionClass;
class PlayerData;

#undef ACTION  // GoogleMock has one too
/// `ACTION(ActionItem_LogIn, 1021000);` in its source, or `ACTION(Class);` for one without a number.
#define ACTION(Class, ...) \
    static const ActionClass kActionClass##Class(std::type_identity<Class>{}, #Class, {__VA_ARGS__})

/// Fail: the rule has refused, and changed nothing. Error: the data is not fit for it, and the client starts anew.
enum class ActionResultType { Success, Fail, Error, WaitingResponse };
NAMES(ActionResultType, Success, Fail, Error, WaitingResponse);

/// One change that the client itself makes to the player's data. A screen fills in its fields and hands it to JAction.
///
///     ActionResultType ActionItem_Hatch::Run(PlayerData& player) {
///         auto& nest = player.Get<SubPlayerData_Nest>();
///         if (!nest.Has(eggId)) return Error;
///         if (!nest.IsRipe(eggId, actionDateTime)) return Refuse(failType, FailType::TooEarly);
///         nest.Hatch(eggId);
///         MakeLog<Log>().eggId = eggId;
///         return Success;
///     }
class ActionItem {
public:
    using enum ActionResultType;
    static constexpr bool isServer = false;
    static constexpr char LogColor[] = "#aabb33";

    virtual ~ActionItem() = default;

    /// Gives it the number after the last recorded one. The player's data stays as it is.
    void Init(PlayerData& player, DateTime utc);
    void Contract(PlayerData& player);
    /// Runs its rule on that player, and keeps the result.
    ActionResultType SystemRun();
    /// Records a copy in the action store, which alone moves the numbers on.
    void Add_to_ActionItemResultList() const;

    /// Throws std::out_of_range for a class without an ACTION line.
    const ActionClass& Class() const;
    std::string_view ActionTypeName() const;
    bool HasActionNum() const;
    /// Throws std::out_of_range for a class without one.
    int64_t GetActionNum() const;

    static bool IsEditor();
    virtual bool ShowLog() const { return true; }
    DateTime ActionLocalTime() const;
    bool Init_Run() const { return true; }
    /// A place for a breakpoint.
    void DebugInActionItem(std::string_view /*text*/) const {}

    void AddAssetChangeData(const AssetChangeData& change) { assetChangeDataDic.Record(change.assetId, change); }
    void AddChangeInfo(std::shared_ptr<const ChangeInfo> info) { changeInfoList.push_back(std::move(info)); }

    int64_t serialNumber = 0;
    DateTime actionDateTime;  // UTC
    std::optional<std::string> extraInfo;
    Ref<PlayerData> playerData;
    ActionResultType actionResultType = Success;

    // What it has changed, for those who look at the actions of a frame
    std::vector<std::shared_ptr<const ChangeInfo>> changeInfoList;
    AssetChanges assetChangeDataDic;
    GuildChangeData guildChangeData;
    std::shared_ptr<ActionLog> actionLog;  // null unless its rule makes one

protected:
    template <class Reason> static ActionResultType Refuse(Reason& failType, Reason reason) {
        failType = reason;
        return Fail;
    }

    /// Becomes its `actionLog`, with its time, number and name.
    template <std::derived_from<ActionLog> T> T& MakeLog() { return static_cast<T&>(SetLog(std::make_shared<T>())); }

private:
    /// Checks first and changes afterwards. An action without a rule only carries its fields to others.
    virtual ActionResultType Run(PlayerData&) { return Success; }
    virtual void OnSuccess(PlayerData&) {}
    ActionLog& SetLog(std::shared_ptr<ActionLog> log);

    FIELDS(ActionItem, serialNumber, actionDateTime, extraInfo, actionResultType);
};

/// What the player's screens run.
class ClientActionItem : public ActionItem {};

/// A developer's tool. The player's data counts those that succeed.
class CheatActionItem : public ActionItem {
    void OnSuccess(PlayerData& player) final;
};

/// What the server has decided. The action store runs it, not JAction.
class ServerActionItem : public ActionItem {};

using ActionList = std::vector<std::shared_ptr<ActionItem>>;

/// What ACTION registers.
class ActionClass {
public:
    template <std::derived_from<ActionItem> Action>
    ActionClass(std::type_identity<Action>, std::string_view className, std::optional<int64_t> actionNumber)
        : name(className), number(actionNumber), _copy([](const ActionItem& action) -> ActionItem* {
              return new Action(static_cast<const Action&>(action));
          }) {
        Register(typeid(Action));
    }

    /// Of an action of this class.
    std::shared_ptr<ActionItem> Copy(const ActionItem& action) const;

    std::string_view name;
    std::optional<int64_t> number;

private:
    void Register(const std::type_info& type) const;

    ActionItem* (*_copy)(const ActionItem& action);
};
