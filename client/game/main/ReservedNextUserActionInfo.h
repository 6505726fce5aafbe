#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Names.h"

enum class ReservedNextActionType {
    Null,
    GoDailyBossMode,
    GoDealBossMode,
    GoWorldBossMode,
    GoRankingPVPMode,
    GoAttack,
    GoRaid,
    ReStart
};
NAMES(ReservedNextActionType, Null, GoDailyBossMode, GoDealBossMode, GoWorldBossMode, GoRankingPVPMode, GoAttack,
      GoRaid, ReStart);

/// One thing that the player wants, kept until the battle can do it. It stays until it is cleared, and runs once.
class ReservedNextUserActionInfo {
public:
    /// What tells the player that it will come later.
    static std::string ReservedMessage();

    /// False, and nothing is kept, while there is one, or it is blocked.
    bool Set_ReservedNextAction(ReservedNextActionType type, Callback<> action);
    bool Can_SetReservedNextAction() const { return !_isBlocked && !_isPlaying && !HasAction(); }
    bool HasAction() const { return bool(_action); }

    bool CanPlayAction() const { return !_isBlocked && !_isPlaying && HasAction(); }
    /// False if it can't.
    bool Play_Action();
    bool IsPlaying() const { return _isPlaying; }

    void Clear_ReservedNextAction() { *this = {}; }
    void Block_Set(bool isBlocked) { _isBlocked = isBlocked; }

private:
    ReservedNextActionType _type = ReservedNextActionType::Null;
    Callback<> _action;
    bool _isPlaying = false, _isBlocked = false;
};
