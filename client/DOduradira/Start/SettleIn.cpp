/*
 * Applies the parts of a login's answer that live outside the player's data. Settings are adjusted
 * first, a new account then clears most stored preferences, and the chat receives its first lines
 * last.
 */
#include "client/DOduradira/Start/SettleIn.h"

#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "client/game/settings/UserSettings.h"
#include "client/net/commands/LoginCommands.h"
#include "client/platform/publisher/JLocalNotification.h"
#include "client/ui/chat/ChatController.h"

namespace {

/// What the title shows and lets him choose stays, since he has done so just now.
void ForgetEarlierAccounts() {
    using Notices = JLocalNotification;
    using Settings = UserSettings;
    // Goes by the keys to keep, so a preference added elsewhere is deleted here unless its key
    // joins this list.
    Preferences::DeleteAllBut(std::to_array<std::string_view>(
        {Settings::languageType.Key, Settings::audioSetting.Key, Settings::resolutionQuality.Key,
         Settings::fpsQuality.Key, Settings::useVibration.Key, Settings::showDamageFont.Key,
         Settings::isViewPermissionPopup.Key, Notices::IsPushOn.key, Notices::IsNightPushOn.key,
         Notices::IsAttackPushOn.key, Notices::IsRaidPushOn.key, Notices::IsKeyPushOn.key, Notices::IsSummonPushOn.key,
         Notices::IsEggPushOn.key, Notices::kUntold}));
    Preferences::Save();
    // Must follow the deletion, which would otherwise take this value away too.
    UserSettings::autoChallangeBoss.SetValue(false);
}

/// The stake of a spin that was under way goes on.
void ResetSettings(const ResLogin& answer) {
    // Switched off at each login, whatever the answer holds.
    UserSettings::useAutoEggBreak.SetValue(false);
    PrefItemInt& stake = UserSettings::slotMachineMultiple;
    if (answer.slotResult) stake.SetValue(QVCommon::GetIndex(answer.slotResult->usingCount));
    // Comes second and therefore wins: with no spins left, the backed-up stake replaces even the
    // one just taken from the spin under way.
    if (answer.user->gameInfo.luckySlotCnt < 1) stake.SetValue(UserSettings::slotMachineMultipleBackUp.Value());
}

void HandToChat(const ResLogin& answer) {
    const Ref<ChatController> chat = ChatController::Instance();
    // Without a chat in place, the messages of this answer are dropped.
    if (!chat) return;
    chat->SetWhisperData(answer.whisperCnt, answer.whisper);
    chat->preGlobalData = answer.chatLog;
    chat->preKrData = answer.chatLogKr;
    chat->preClanData = answer.chatLogClan;
}

}  // namespace

void SettleIn(const ResLogin& answer) {
    ResetSettings(answer);
    // The clearing also takes what ResetSettings has just stored, since none of those keys is
    // kept; a new account begins without them.
    if (answer.isNew) ForgetEarlierAccounts();
    HandToChat(answer);
}
