#pragma once

#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/SlotCommands.h"
#include "client/net/commands/StageCommands.h"
#include "tests/OnlineTest.h"

/// A player's way through the stages, with his dragons and decks.
class PlayTest : public OnlineTest {
protected:
    using enum PacketEnum;

    static inline const std::string kCampaign = WorldId::Campaign;

    PlayTest() { QuickStart(); }

    static const SubPlayerData_GameInfo& Progress() { return MyPlayerData().Get<SubPlayerData_GameInfo>(); }

    void Changes(const std::function<void(Account&)>& work) { server->GetRealm().Change(MyPlayerData().uid, work); }
    eStatus Begin(int32_t stage, int32_t deck = 0, std::string world = kCampaign) {
        return Ask<BeginStage>({.mode = std::move(world), .index = stage, .deckIndex = deck})->GetResult();
    }
    /// As the main mode does, whose report holds more than the command's own record.
    auto Win(int32_t stage) { return Ask<FinishStage>({.mode = kCampaign, .index = stage, .success = true}); }
    int32_t GoldOfAJackpot() {
        Order("next slot 10012");
        return Ask<RunSlot>()->rewards.at(0).rewardValue;
    }
    int32_t Has(std::string_view dragon) const { return Kept().dragons.ValueOr(dragon).count; }
};
