// Answers for the services that are not built yet, as if each were absent. Whoever builds one deletes its lines.

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/control/CompBattleController.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/game/main/CompGameMain.h"
#include "client/game/settings/CompGUISetting.h"
#include "client/game/settings/UserSettings.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/net/commands/DragonCommands.h"
#include "client/net/commands/RankingCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "client/ui/battle/CompBattleUIMenu.h"
#include "client/ui/battle/CompGUIPop_LeaderBoard.h"
#include "client/ui/battle/CompGUISlotResult.h"
#include "client/ui/battle/PopPickDragon.h"
#include "client/ui/dragon/CompGUIJPopWindowItem_GetCharacter.h"
#include "client/ui/dragon/CompGUIWindow_DragonDetailNew.h"
#include "client/ui/shop/CompGUIPopSpecialProduct.h"
#include "client/ui/shop/PopBuyWithGems.h"
#include "client/ui/shop/PopJumpingPackage.h"
#include "client/ui/social/ChatController.h"
#include "client/ui/social/FacebookService.h"
#include "client/ui/social/PopPlayerCard.h"
#include "client/ui/windows/CompGUIGetBossReward.h"
#include "client/ui/windows/CompGUIJPopWindowItem_Reward.h"

// The executor of an answer that acts on the battlefield

void RequestExecutor_DragonHeal(PlayerData&, const ReqDragonHeal&, const ResHealDragon&) {}

// The main scene

void CompGameMain::Change_Mode(ModeId mode, ChageModeInfo) {
    modeId = mode;
    JPop::Instance()->PopLoadingClose();
}
void CompGameMain::OnPauseApp(bool isPaused) {
    if (!isPaused) SendPlunderLogInfo();
}
void CompGameMain::ChangeResoultion(bool) { UserSettings::SetResoulution(); }
void CompGUISetting::HideSupportTab() {}

// The chat

Ref<ChatController> ChatController::Instance() { return {}; }
void ChatController::SetRang(std::string_view) {}
void ChatController::Join(int32_t, bool) {}
void ChatController::JoinClanCh() {}
void ChatController::HideChatPop() {}
void ChatController::SetWhisperData(int32_t, const std::vector<std::string>&) {}

// The social network

void FacebookService::SetFacebookProfile() {}
bool FacebookService::SetProfileImg(RawImage&) { return false; }
void FacebookService::DownloadTexture(std::string_view, Callback<Picture> onDone) { onDone({}); }
Routine FacebookService::InitializeOnlyCoroutine(Callback<bool> onCompleted) {
    onCompleted(false);
    co_return;
}

// The tutorial

void TutorialManager::Create() {}
void TutorialManager::Clear() {}
eTutorialQuest TutorialManager::GetQuest() { return eTutorialQuest::None; }
void TutorialManager::ClearQuest(eQuest, int32_t) {}

// The battlefield

Ally* CompBattleController::Get_Ally(AllyFlagsType) { return nullptr; }
void CompBattleController::Create_Pool(const PartyMember&, int32_t, std::string_view) {}
void CompBattleController::Create_Pool(const Ally&, int32_t, std::string_view) {}
void CompBattleController::Create_Pool(const EvilPartySpawnInfo&, int32_t, std::string_view) {}
void CompBattleController::Create_Pool(const std::vector<EvilPartySpawnInfo>&, int32_t, std::string_view) {}
int16_t CompBattleController::MultipliedStageClearDuration() const { return 0; }
void CompBattleController::SetOption(CompActor&) {}
void CompBattleController::ContractEvent(CompActor&) {}
Ref<CompActor> CompBattleController::Spawn(const std::shared_ptr<PartyMember>&, Vector3, Quaternion, Vector3) {
    return {};
}
Ref<CompBattleController> CompBattleController::Instance() { return {}; }
bool CompBattleController::IsStagePlaying() { return true; }  // the empty valley stands for a stage
void CompBattleController::PauseGame(bool, Callback<> onPaused) { onPaused(); }
std::string CompBattleController::ScreenSaverTitle() const { return {}; }
void CompBattleController::Init(std::string_view) {}
Routine CompBattleController::CR_Start_Stage(SharedStage) { co_return; }
Routine CompBattleController::CR_ChangeGround(bool) { co_return; }
const DataGoddessCloth* CompBattleController::GetTamerCloth(AllyFlagsType) const { return nullptr; }
void CompBattleController::LoadTamer() {}
void CompBattleController::SetDragonHpBars(CompActor&) {}
void CompBattleController::Invoke_OnStageEvilBossBattleBegin() {}
void CompBattleController::OnAwake() {}
void CompBattleController::OnEnable() {}
void CompBattleController::OnFrame() {}
void CompBattleController::OnDisable() {}
void CompBattleController::OnDestroy() {}

// Views

COMPONENT(CompBattleUIMenu);
Ref<CompBattleUIMenu> CompBattleUIMenu::OfMainMode() { return {}; }
void CompBattleUIMenu::OpenLimitShop() {}

// Screens

COMPONENT(PopBuyWithGems);
void PopBuyWithGems::Show(std::string_view) { Object().SetActive(true); }
COMPONENT(CompGUIGetBossReward);
COMPONENT(CompGUIJPopWindowItem_Reward);
void CompGUIJPopWindowItem_Reward::Init() {}
COMPONENT(CompGUIWindow_DragonDetailNew);
void CompGUIWindow_DragonDetailNew::Init(InitData, std::string_view) {}
void CompGUIWindow_DragonDetailNew::Enter(bool) {}
void CompGUIPop_LeaderBoard::Init(std::string_view, const ResRankingBasic&) {}
void PopPickDragon::Show(const Question&, Callback<Answer>) {}
Ref<CompGUIPop> CompGUIJPopWindowItem_GetCharacter::CreateNewDragon(const DataCharacter*, std::string_view, bool,
                                                                    int32_t, int32_t) {
    return {};
}
void CompGUISlotResult::Show(const ResRunSlot&, int32_t) {}
void CompGUISlotResult::Show(int32_t, std::string, float) {}
void CompGUIPopSpecialProduct::Show(const DataShopItem&, int64_t, int32_t, int32_t, TimeSpan, int32_t, Callback<>) {}
void PopJumpingPackage::Show(const DataShopItem&, int64_t, int32_t, TimeSpan, int32_t, Callback<>) {}
void PopPlayerCard::Show(const InitData&) {}
