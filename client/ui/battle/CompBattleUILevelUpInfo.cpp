/*
 * Remembers that the player's level was applied and, when a stage is won, shows a message with the
 * clear time and then puts it away by itself. The data event only sets a flag; winning the stage
 * reads it.
 */
#include "client/ui/battle/CompBattleUILevelUpInfo.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_battles.h"
#include "client/DOduradira/Text.h"
#include "client/DOduradira/Util/TimeUtil.h"
#include "client/data/player/account/SubPlayerData_Basic.h"
#include "client/ui/framework/Show.h"
#include "engine/Motion.h"
#include "engine/Widgets.h"

COMPONENT(CompBattleUILevelUpInfo);

void CompBattleUILevelUpInfo::OnBattleAwake() {
    Hide(message);
    MyPlayerData().Get<SubPlayerData_Basic>().OnApplied_Level.Add(this, [this] { _isOnAppliedLevel = true; });
}

void CompBattleUILevelUpInfo::Show_LevelUpMessage() {
    // Taking the flag clears it, so two level changes before a win give one message.
    if (!std::exchange(_isOnAppliedLevel, false)) return;
    Show(message);
    message->Play("Show");
    const double seconds = Battle()->MultipliedStageClearDuration() * 0.1;
    clearTimeText->text =
        TimeUtil::Get_TimeString(seconds, TimeUtil::GetTimeStringType::MinSec_F1, true, false, "d", "h", "m", "s");
    messageText->text = Text(StringId::Str_BattlePopup_PlayerLevelUpTitle);
    Close();
}

void CompBattleUILevelUpInfo::Close() {
    if (!_closing) _closing = StartRoutine(CR_Close());
}

Routine CompBattleUILevelUpInfo::CR_Close() {
    co_await Seconds(MaintainTime);
    // Waits for the clip to end, or the message would vanish before it was seen leaving.
    co_await message->Play("Hide");
    Hide(message);
}
