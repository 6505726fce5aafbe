#pragma once

#include <memory>

#include "client/net/commands/ChallengeCommands.h"
#include "client/net/push/Packets.h"
#include "client/ui/framework/CompGUIPop.h"

/// The views of a duel, one of which is shown.
enum class TamerBattleState { None, Matching, Game, Result };

/// What travels from one view to the next: a copy of what the server has said.
struct ITamerBattlePacket {
    virtual ~ITamerBattlePacket() = default;
};

template <class Message> struct Renewed : ITamerBattlePacket {
    explicit Renewed(Message copied) : message(std::move(copied)) {}
    const Message message;
};
using RenewResTamerBattleInfo = Renewed<ResTamerBattleInfo>;
using RenewResTamerBattleJoin = Renewed<Network::Socket::ResTamerBattleJoin>;
using RenewResTamerBattleAction = Renewed<TamerBattleActionInfo>;
using RenewResTamerBattleLeaveResult = Renewed<Network::Socket::ResTamerBattleLeaveResult>;

using TamerBattlePacket = std::shared_ptr<const ITamerBattlePacket>;
using OnTamerBattleState = Callback<TamerBattleState, TamerBattlePacket>;

enum class TamerBattleActionResultType { Ing, Win, Lose, Leave };

/// Keeps the back key from closing the popup, at most once, and until its end.
class BackLock {
public:
    BackLock() = default;
    BackLock(const BackLock&) = delete;
    ~BackLock() { Release(); }

    void Take() {
        if (!std::exchange(_isTaken, true)) CompGUIPop::LockBackButton();
    }
    void Release() {
        if (std::exchange(_isTaken, false)) CompGUIPop::UnlockBackButton();
    }

private:
    bool _isTaken = false;
};
