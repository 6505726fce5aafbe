#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/battle/field/CompBattleEggSpawn.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/game/main/CompGameMain.h"
#include "client/game/settings/UserSettings.h"
#include "client/ui/battle/PopTimeAccel.h"
#include "client/ui/framework/Screen.h"
#include "engine/Motion.h"

// The speed of the game: faster while a ticket lasts, and slow around a great prize.

namespace {

constexpr float kSlow = 0.1f, kDark = 0.8f;
constexpr float kBulletTime = 1.8f;  // real seconds, each way

}  // namespace

void CompBattleEggSpawn::SetSpeed(float factor) {
    _speedFactor = factor;
    const auto game = CompGameMain::Instance();
    if (!game || !game->IsGameStopped()) UserSettings::SetGameSpeed(factor);
}

void CompBattleEggSpawn::OnFrame() {
    if (_speedFactor != 1) SetSpeed(_speedFactor);  // also when a pause has ended meanwhile
    ShowRemainingSpeedUp();
}

void CompBattleEggSpawn::OnDestroy() {
    if (_speedFactor != 1) JTimer::IsNull() ? Time::SetSpeed(1) : SetSpeed(1);  // without services the game ends
}

// Slower

void CompBattleEggSpawn::SlowDown(bool active) {
    _slowingDown.Stop();
    _slowingDown = StartRoutine(CR_BulletTime(active, kBulletTime));
}

Routine CompBattleEggSpawn::CR_BulletTime(bool active, float duration) {
    const auto show = [this, active](float share) {
        const float slowness = active ? share : 1 - share;
        SetSpeed(1 + (kSlow - 1) * slowness);
        bulletTimeBgImg->color = {0, 0, 0, kDark * slowness};
    };
    Show(bulletTimeBgImg);
    co_await Tween({this, show}, duration, {.ease = Ease::Linear, .pace = Pace::Real});
    Show(bulletTimeBgImg, active);
}

// Faster

void CompBattleEggSpawn::SetGameSpeedState() {
    OnTimeScaleAssetChanged();
    const bool isActive = Progress().IsActiveGameSpeedUp();
    Show(applySpeedObj, isActive);
    Show(gameSpeedRemindTime, isActive);
    checkUpdateInterval.Init();
    gameSpeedRoutine.Stop();
    SetSpeed(1);
    if (isActive) gameSpeedRoutine = StartRoutine(CR_SpeedUp());
}

Routine CompBattleEggSpawn::CR_SpeedUp() {
    co_await Until([] { return !Progress().IsActiveGameSpeedUp(); });
    SetGameSpeedState();
}

void CompBattleEggSpawn::OnTimeScaleAssetChanged() {
    const auto& assets = MyPlayerData().Get<SubPlayerData_Asset>();
    const bool hasTicket = assets.GetAssetValue(AssetId::Asset_TimeAccelTicket) > 0 ||
                           assets.GetAssetValue(AssetId::Asset_TimeAccelTicket_2_5) > 0;
    Show(speedBtn, LuckySpins() <= 0 && (hasTicket || Progress().IsActiveGameSpeedUp()));
}

void CompBattleEggSpawn::OnClickUsingGameSpeedTicket() {
    if (JPop::Instance()->IsOpenPopup(PopTimeAccel::kPopup)) return;
    if (const auto pop = ShowPopup<PopTimeAccel>()) pop->Set({this, &CompBattleEggSpawn::SetGameSpeedState});
}

void CompBattleEggSpawn::ShowRemainingSpeedUp() {
    const TimeSpan left = Progress().GetGameSpeedUpRemindTime();
    if (left <= TimeSpan() || !checkUpdateInterval.IsOnTime(float(Time::Game()))) return;
    gameSpeedRemindTime->text =
        left.TotalHours() > 1 ? Text(StringId::Str_Format_RemainTimeHourMin, int32_t(left.TotalHours()), left.Minutes())
                              : Text(StringId::Str_Format_RemainTimeMinSecond, left.Minutes(), left.Seconds());
}
