#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/actors/PartyMember.h"
#include "client/battle/control/BattleHold.h"
#include "client/battle/field/CompBattleDrag.h"
#include "client/battle/field/CompBattleEggSpawn.h"
#include "client/battle/field/CompBattleGameCamera_SkyAndGround.h"
#include "client/battle/field/CompGroundFieldCamera.h"
#include "client/battle/field/CompSkyFieldCamera.h"
#include "client/data/player/battles/TargetStores.h"
#include "client/game/settings/UserSettings.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/PlunderCommands.h"
#include "client/net/commands/SlotCommands.h"
#include "client/ui/framework/Screen.h"

// A portal to the base of another player, for an attack or for his gold.

namespace {

constexpr int64_t kAnybody = 0, kOfTheLesson = -1;
constexpr Vector3 kBelowTheField{0, -1, 0};
constexpr float kFlight = 3;  // seconds

void ShowOnFader(const NetDataUserBasic& rival) {
    JPop::Instance()->FaderMgr()->SetProfile(rival.nickname, rival.profile.value_or(Profile()));
}

}  // namespace

void CompBattleEggSpawn::OpenPortal() {
    _compBattleController->HideTutorialActiveUI();
    if (_spin.answer->IsHaveReward(SlotRewardId::Attack)) {
        JAudio::Instance()->PlaySFX(SoundId::attack_sign);
        Show(attackFx);
    }
    if (_spin.answer->IsHaveReward(SlotRewardId::Raid)) {
        JAudio::Instance()->PlaySFX(SoundId::raid_horn);
        BeginRaid();
    }
}

void CompBattleEggSpawn::BeginRaid() {
    ReservedModeId = ModeId::Raid;
    _compBattleController->StopPlaying();
    _compBattleController->DespawnMon();
    if (raidFxs.size() < 2) return;
    raidFXList.push_back(SpawnFx(raidFxs[0], kBelowTheField));
    for (const CompActor* actor : CompActor::Enabled()) {
        if (actor->GetPartyMember()->myAlly != AllyFlagsType::Good) continue;
        raidFXList.push_back(SpawnFx(raidFxs[1], actor->Object().Position(), {}, {.follow = actor->Object()}));
    }
}

/// Ends only when there is no way there: then the portal waits for the next spin.
Routine CompBattleEggSpawn::CR_FindTarget() {
    const BattleHold hold("FindTarget", BattleHold::kAutoCombine);
    KeepForLater(_spin.answer);  // until it has been played
    const bool isTutorial = _spin.isTutorial;
    const std::string world = _compBattleController->worldId;
    ReqUserInfo request;
    request.targetUid = isTutorial ? kOfTheLesson : kAnybody;
    if (_spin.answer->IsHaveReward(SlotRewardId::Attack)) {
        const auto answer = co_await Ask<PacketEnum::FindAttackTarget>(std::move(request));
        if (answer && answer->targetUser) {
            auto& attack = ChangePlayerData().Get<SubPlayerData_AttackInfo>();
            attack.SetLastWorld(world);
            attack.Apply(*answer, "", isTutorial);
            const auto& rival = answer->targetUser->userBasic;
            if (rival) ShowOnFader(*rival);
            co_await CR_GoAttack();
        }
    } else {
        const auto answer = co_await Ask<PacketEnum::FindRaidTarget>(std::move(request));
        if (answer && answer->targetUserInfo) {
            auto& raid = ChangePlayerData().Get<SubPlayerData_RaidInfo>();
            raid.SetLastWorld(world);
            raid.Apply(*answer, "", isTutorial);
            ShowOnFader(*answer->targetUserInfo);
            co_await CR_GoRaid();
        }
    }
    ClosePortal();
}

/// The scene goes, and all that is held with it.
Routine CompBattleEggSpawn::CR_Leave(ModeId mode) {
    _compBattleController->GoOtherMode(mode, {});
    co_await Until([this] { return !_compBattleController->NowGoOtherMode(); });
}

Routine CompBattleEggSpawn::CR_GoAttack() {
    co_await Seconds(0.6);
    co_await JPop::Instance()->CR_PopFaderFadeIn(JPopFaderMgr::eFadeType::Attack);
    co_await CR_Leave(ModeId::Attack);
}

Routine CompBattleEggSpawn::CR_GoRaid() {
    if (const auto ground = _compBattleGameCamera_SkyAndGround->GroundFieldCamera()) {
        ground->Revert_Speed();  // or it would go on coming to rest
        ground->Set_Speed(ground->cameraSpeed * 3);
    }
    _compBattleController->ReleaseDragonHpBars();
    if (const auto drag = GetComponent<CompBattleDrag>()) drag->Clear_Selected();
    if (const auto sky = _compBattleGameCamera_SkyAndGround->SkyFieldCamera()) sky->Play_Mover(kFlight);
    co_await Seconds(kFlight);
    co_await JPop::Instance()->CR_PopFaderFadeIn(JPopFaderMgr::eFadeType::Raid);
    for (FxRef& fx : raidFXList) fx.Release();
    raidFXList.clear();
    co_await CR_Leave(ModeId::Raid);
}

void CompBattleEggSpawn::ClosePortal() {
    UserSettings::useAutoEggBreak.SetValue(false);
    Hide(attackFx);
    for (FxRef& fx : raidFXList) fx.Release();
    raidFXList.clear();
    if (std::exchange(ReservedModeId, ModeId::Campaign) == ModeId::Raid)
        _compBattleController->StartRoutine(_compBattleController->CR_StageRestart());
}
