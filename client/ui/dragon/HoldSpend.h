#pragma once

#include "client/DOduradira/Pop/JPop.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/ui/framework/Screen.h"

class AssetCountable;
class Effect;

// What a player buys by holding a button: each step is paid and seen at once, and those of one press go to the server
// together.

/// What the server does not know yet.
struct HeldSteps {
    std::string lineId;  // of the dragon that they were bought for, whoever is shown by now
    int32_t index = 0;   // of its skill
    int32_t count = 0;
};

struct HeldStep {
    std::shared_ptr<AssetCountable> cost;
    bool isAtMaximum = false;
    eStatus refusal = eStatus::Success;  // at the maximum
    eTutorialQuest quest = eTutorialQuest::None;
};

/// Pays for it. Where that can't be, it tells the player why, unless he has just seen other steps succeed.
bool PayStep(const HeldStep& step, const HeldSteps& before);
/// The server has answered: what the player has is what it says.
void SettleSteps();
/// It has refused them: so are this dragon's levels and skills.
void TakeBackSteps(std::string_view lineId);
/// From their beginning.
void Replay(const std::vector<Ref<Effect>>& effects);

template <PacketEnum kPacket>
Routine CR_SendSteps(JGameServer::RequestOf<kPacket> request, eTutorialQuest quest, Callback<> onEnd) {
    const std::string lineId = request.evoSetId;
    const int32_t count = request.upgradeCount;
    const auto answer = co_await Ask<kPacket>(std::move(request));
    SettleSteps();
    if (!answer) TakeBackSteps(lineId);
    onEnd();
    if (answer) TutorialManager::ClearQuest(quest, count);
}

/// Goes on when the screen has been left, which `onEnd` lets draw itself anew.
template <PacketEnum kPacket>
void SendSteps(JGameServer::RequestOf<kPacket> request, eTutorialQuest quest, Callback<> onEnd) {
    JPop::Instance()->StartRoutine(CR_SendSteps<kPacket>(std::move(request), quest, std::move(onEnd)));
}
