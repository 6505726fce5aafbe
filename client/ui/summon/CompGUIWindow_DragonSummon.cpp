/*
 * Runs the summon window around _data, the latest list from the server. SetData stores a list and
 * redraws everything from it; Enter calls it again with the stored one. The click handlers ask the
 * server first and change the display only on an answer, handing longer shows to routines of their
 * own. OnFrame keeps the clock, the festival button and the prices current and starts the free
 * redraw when it is due. _isPlaying, _dueReset and _nextReset keep that redraw from running into a
 * show, into itself or too soon after the last request.
 */
#include "client/ui/summon/CompGUIWindow_DragonSummon.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/Services/JTouchInput.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_battles.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/summons/SubTable_DragonSummon.h"
#include "client/net/PacketEnum.h"
#include "client/platform/publisher/JLocalNotification.h"
#include "client/ui/dragon/NewDragons.h"
#include "client/ui/dragon/UnseenGains.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/framework/widgets/CompGUITextAnim.h"
#include "client/ui/shop/CompGUIPop_LimitShop.h"
#include "client/ui/shop/OfferParts.h"
#include "client/ui/summon/CompGUIDragonSummon.h"
#include "client/ui/summon/PopSummonDragon.h"
#include "client/ui/summon/PopSummonDragonShop.h"
#include "engine/Motion.h"
#include "engine/motion/Effect.h"
#include "engine/widgets/Gauge.h"

COMPONENT(CompGUIWindow_DragonSummon);

namespace {

using SummonWindow = CompGUIWindow_DragonSummon;

constexpr int32_t kResetsOfGauge = 20;
constexpr Color kTooDear{1, 0, 0};
constexpr double kSecondsBetweenResets = 3;
// Picked by how many dragons of the list have been won already.
constexpr const char* kSummonPrices[] = {ConfigId::FirstSummonGemCost, ConfigId::SecondSummonGemCost,
                                         ConfigId::ThirdSummonGemCost};

const SubPlayerData_Asset& Wealth() { return MyPlayerData().Get<SubPlayerData_Asset>(); }

const SubTableItem_DragonSummon* RowOf(int32_t summonId) {
    return Tables().Get<SubTable_DragonSummon>().Get_Item(summonId);
}

// Negative once the moment has passed; callers must expect that.
double SecondsUntil(int64_t unixMilliseconds) {
    return (DateTime::FromUnixMilliseconds(unixMilliseconds) - JTimer::Instance()->Get_UTCNow()).TotalSeconds();
}

}  // namespace

// Coming and going

void SummonWindow::Enter(bool) {
    if (_data.summonIdList.empty()) {
        // Without a list there is nothing to show. The step back waits a frame so that it does not
        // run inside Enter, and the lambda captures nothing, so its routine may outlive it.
        StartRoutine([]() -> Routine {
            co_await NextFrame();
            CompGUIWindowManager::Instance()->Back_Window();
        });
        return;
    }
    Hide(eventGroupObj, selectDragonPop, dragonShopPop);
    SetData(_data, false);
}

/// What a summon was showing ends with it, and the shards that were still flying have arrived.
void SummonWindow::Exit() {
    // Left set, it would block summons and free redraws after the next Enter.
    _isPlaying = false;
    ChangePlayerData().Get<SubPlayerData_Asset>().ResetConsume();
}

// One press closes one layer: the choice of a wish, else the shop, else the window itself.
void SummonWindow::BackWindow() {
    if (!JTouchInput::Instance()->AllowUIInput()) return;
    if (selectDragonPop->Object().IsActive()) return Hide(selectDragonPop);
    if (dragonShopPop->Object().IsActive()) return Hide(dragonShopPop);
    CompGUIWindow::BackWindow();
}

// The list

std::vector<double> SummonWindow::Probs(const std::vector<int32_t>& weights) {
    double sum = 0;
    // Weights of 30, 0 and 10 add up to 40 and give 0.75, 0 and 0.25. A negative weight counts as
    // 0, and a sum of 0 gives zeros instead of a division by zero.
    for (const int32_t weight : weights) sum += std::max(weight, 0);
    std::vector<double> shares;
    for (const int32_t weight : weights) shares.push_back(sum > 0 ? std::max(weight, 0) / sum : 0);
    return shares;
}

// Compares summon ids, not places, so two places with the same id would both count as taken. The
// place must lie within summonIdList.
bool SummonWindow::IsTaken(size_t place) const { return std::ranges::count(_data.getList, _data.summonIdList[place]); }

/// Before it is shown it only keeps the list.
void SummonWindow::SetData(const ResDragonSummonInfo& data, bool isSummon) {
    // Enter passes _data itself, which needs no copy.
    if (&data != &_data) _data = data;
    // Cuts a longer list to three places, since the texts are indexed by place; a shorter one
    // stays short.
    _data.summonIdList.resize(std::min(_data.summonIdList.size(), kPlaces));
    if (!IsRunning()) return;
    ShowCards(isSummon);
    // ShowCards has used the flag to deal the cards. Cleared here, it cannot deal them again when
    // Enter shows the same list later.
    _data.isReset = false;
    // Must precede SetNumberText, which multiplies the _cost that is set here.
    ShowPrices();
    ShowButtons();
    SetNumberText(false);
    // Five resets fill a quarter. Beyond 20 the gauge stays full, while the text beside it goes on
    // with the real count.
    slider->value = std::clamp(float(_data.resetCnt) / kResetsOfGauge, 0.f, 1.f);
    currResetCntText->text = Format("{0}/{1}", {_data.resetCnt, kResetsOfGauge});
    OnCallBackSelectDragon(_data.selectDragonId);
    Show(confettiObj, isSummon);
    RemindOfReset();
    JGameServer::Instance()->Send<PacketEnum::DragonSummonConfirm>();
}

void SummonWindow::ShowCards(bool isSummon) {
    std::vector<int32_t> weights;
    for (size_t i = 0; i < _data.summonIdList.size(); ++i) {
        const SubTableItem_DragonSummon* row = RowOf(_data.summonIdList[i]);
        // A taken or unknown place keeps its entry with weight 0, so that indices still match the
        // places. With weights 50, 30 and 20 and the first one taken, the others rise to 60 and 40
        // percent.
        weights.push_back(row && !IsTaken(i) ? row->summonRate : 0);
    }
    const std::vector<double> chances = Probs(weights);
    _reel.clear();
    // Runs over the cards rather than the list, so that cards without an entry are hidden.
    for (size_t i = 0; i < dragons.size(); ++i) {
        const SubTableItem_DragonSummon* row = i < chances.size() ? RowOf(_data.summonIdList[i]) : nullptr;
        Show(dragons[i], row);
        if (!row) continue;
        // The percentage is cut, not rounded: three equal weights show 33 each.
        const CompGUIDragonSummon::Place place{.isReset = _data.isReset,
                                               .isSummon = isSummon,
                                               .isGet = IsTaken(i),
                                               .isWish = row->itemId == _data.selectDragonId,
                                               .percent = int32_t(chances[i] * 100),
                                               .multiple = _data.multiple};
        dragons[i]->SetUI(row->itemId, row->DragonRarity, place, {this, &SummonWindow::RunShake});
        dragons[i]->OnClickMultiple(_data.multiple);
        // The reel gets only what can still be won, in order of place. ShowTaken comes last
        // because SetUI shows again the very parts it hides.
        if (place.isGet)
            dragons[i]->ShowTaken();
        else
            _reel.push_back(i);
    }
}

void SummonWindow::ShowPrices() {
    // None won takes the first price, one the second, two or more the third; the cap keeps the
    // index inside the array.
    _cost = Tables().Get_ConfigInt(kSummonPrices[std::min(_data.getList.size(), std::size(kSummonPrices) - 1)]);
    // A single ticket goes before gems: the redraw then costs 1 of it and the gem price is hidden.
    const bool hasTicket = Wealth().GetAssetValue(AssetId::Asset_SummonListChangeTicket) > 0;
    const std::string_view paid = hasTicket ? AssetId::Asset_SummonListChangeTicket : AssetId::Asset_Gem;
    _resetCost = hasTicket ? 1 : Tables().Get_ConfigInt(ConfigId::SummonListUpdateGemCost);
    summonCostImg->picture = ResourceManager::GetSprite_AssetIcon(paid);
    Show(redrawPrice, !hasTicket);
    resetCostText->text = FormatValue(_resetCost);
    const auto colorOf = [](std::string_view asset, int64_t price) {
        return Wealth().IsEnoughAsset(asset, price) ? Color() : kTooDear;
    };
    resetCostText->color = colorOf(paid, _resetCost);
    // Widened before multiplying, so that a high price times the multiple cannot overflow 32 bits.
    summonCostText->color = colorOf(AssetId::Asset_Gem, int64_t{_cost} * _data.multiple);
}

// Once a dragon of the list is won, the multiple can no longer be changed here and a redraw shows
// no price; OnClickReset then skips its check for gems too.
void SummonWindow::ShowButtons() {
    const bool isBegun = IsBegun();
    Show(multipleBtnObj, !isBegun);
    Show(resetCostObj, !isBegun);
    multipleText->text = TimesText(_data.multiple);
    resetText->text =
        Text(isBegun ? StringId::Str_Popup_BossGiveUp_Button : StringId::Str_UI_Dragonsummon_ListUpdateButton);
    summonText->text =
        Text(isBegun ? StringId::Str_UI_Dragonsummon_SummonSecond : StringId::Str_UI_Dragonsummon_SummonFirst);
    summonBtnState->Apply(isBegun ? "Onemore" : "Summon");
}

/// What a summon of each place brings. After a change of the multiple all count up from nothing.
void SummonWindow::SetNumberText(bool runAni) {
    for (size_t i = 0; i < _data.summonIdList.size(); ++i) {
        const SubTableItem_DragonSummon* row = RowOf(_data.summonIdList[i]);
        if (!row) continue;
        const int32_t times = IsTaken(i) ? 0 : _data.multiple;
        // The server's list of extras may be shorter than the list of dragons; a missing one
        // counts as 0.
        const int32_t extra = i < _data.addFragment.size() ? _data.addFragment[i] : 0;
        // Set to 0 first, so that SetValue has something to count up from.
        if (runAni) {
            cntTextAnim[i]->SetText(0, true);
            fragmentTextAnim[i]->SetText(0, true);
        }
        cntTextAnim[i]->SetValue(int64_t{times} * row->defaultCount);
        // The extra is multiplied as well: 5 shards and 1 extra at a multiple of 2 make 12.
        fragmentTextAnim[i]->SetValue(int64_t{times} * (row->getSummonShardCount + extra));
    }
    costTextAnim->SetValue(int64_t{_cost} * _data.multiple);
}

void SummonWindow::RemindOfReset() const {
    constexpr int32_t kId = JLocalNotification::LOCAL_PUSH_ID_RESET_SUMMON;
    const double left = SecondsUntil(_data.nextResetAtMsUtc);
    // A moment already past gets no reminder. Otherwise the push takes the seconds from now and
    // the timer the moment itself.
    if (left <= 0) return;
    const std::string words = Text(StringId::Str_UI_RiseMsg_DragonSummonNoti);
    JLocalNotification::AddLocalPush(kId, "", words, int32_t(left));
    JTimer::Instance()->Add_Alram_Noti(kId, DateTime::FromUnixMilliseconds(_data.nextResetAtMsUtc), words);
}

// Serves both SetData and the popup of wishes. An id without a line in the player's data leaves
// the picture as it is.
void SummonWindow::OnCallBackSelectDragon(int32_t id) {
    const auto* line = MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSetByNum(id);
    if (!line) return;
    _data.selectDragonId = id;
    selectDragonImage->picture = ResourceManager::Get_Sprite(line->MajorDataCharacter()->CharSubTableItem().iconName);
    Show(selectDragonImage);
}

// What the player does

Routine SummonWindow::OnClickSummon() {
    Hide(confettiObj);
    // One summon at a time: while a show runs, a press only clears the confetti.
    if (_isPlaying) co_return;
    if (!Wealth().IsEnoughAsset(AssetId::Asset_Gem, int64_t{_cost} * _data.multiple)) {
        StartRoutine(CR_OfferGems());
        co_return;
    }
    // Must be read before the request, because the answer changes the player's data.
    const BigInt before = Wealth().GetAssetBigIntegerValue(AssetId::Asset_SummonShard);
    const auto answer = co_await UnseenGains::Ask<PacketEnum::DragonSummon>();
    if (!answer) co_return;
    if (answer->summonResult) UnseenGains::Keep({*answer->summonResult}, answer->awakenStoneHistory);
    LetNewcomersEnter(*answer);
    // They are the player's, but the counter waits until they have flown there.
    auto& wealth = ChangePlayerData().Get<SubPlayerData_Asset>();
    // With 100 shards before and 112 after, 12 are held back, and the counter still reads 100
    // after the refresh.
    wealth.ConsumeAsset(AssetId::Asset_SummonShard,
                        wealth.GetAssetBigIntegerValue(AssetId::Asset_SummonShard) - before);
    CompGUIAssetItem::RefreshAll(AssetId::Asset_SummonShard);
    // The routine takes its own copy of the answer, which ends with this one.
    StartRoutine(CR_Summon(*answer));
}

/// Free ones follow the last dragon of a list, and the clock.
Routine SummonWindow::OnClickReset(bool pass) {
    const bool hasTicket = Wealth().GetAssetValue(AssetId::Asset_SummonListChangeTicket) > 0;
    // Gems matter only for a paid redraw: not a due one, none won yet and no ticket at hand.
    if (!pass && !IsBegun() && !hasTicket && !Wealth().IsEnoughAsset(AssetId::Asset_Gem, _resetCost)) {
        Toast(Text(StringId::Str_Common_IsNotEnoughGem));
        co_return;
    }
    ReqSummonReset request;
    request.pass = pass;
    const auto answer = co_await Ask<PacketEnum::DragonSummonReset>(request);
    // Set after a failed request too. Otherwise CountDown, finding the redraw still due, would ask
    // again at once.
    _nextReset = Time::Real() + kSecondsBetweenResets;
    if (answer) StartRoutine(CR_Redraw(*answer));
}

Routine SummonWindow::OnClickMultiple() {
    const auto answer = co_await Ask<PacketEnum::DragonSummonIncMultiple>();
    if (!answer) co_return;
    // The server decides the next multiple; nothing is computed here.
    _data.multiple = answer->multiple;
    multipleText->text = TimesText(_data.multiple);
    SetNumberText(true);
    for (const Ref<CompGUIDragonSummon>& card : dragons) card->OnClickMultiple(_data.multiple);
}

Routine SummonWindow::OnClickShop() {
    const auto answer = co_await Ask<PacketEnum::DragonSummonFragmentShopInfo>();
    if (!answer) co_return;
    Show(dragonShopPop);
    // Asked for at each opening, so the popup starts with current purchases; without an answer it
    // stays closed.
    dragonShopPop->Show(answer->fragmentBuyCnt, _data.weeklyResetRemainTime, answer->buyFragmentDragons);
}

void SummonWindow::OnClickSelectDragon() {
    Show(selectDragonPop);
    selectDragonPop->Show(_data.selectDragonId, {this, &SummonWindow::OnCallBackSelectDragon});
}

void SummonWindow::OnClickFestivalShopBtn() {
    if (const auto shop = ShowPopup<CompGUIPop_LimitShop>()) shop->OnFestival();
}

// Time

void SummonWindow::OnFrame() {
    // Enter leaves such a window again, so there is nothing to count.
    if (_data.summonIdList.empty()) return;
    CountDown();
    ShowFestival();
    ShowPrices();  // he may have bought gems or tickets meanwhile
}

void SummonWindow::CountDown() {
    // The clock runs only while the last reset lies before the next one. Otherwise it shows 0, and
    // that 0 does not make a redraw due.
    const bool isAwaited = _data.lastResetSlot < _data.nextResetAtMsUtc;
    const double left = isAwaited ? std::max(SecondsUntil(_data.nextResetAtMsUtc), 0.0) : 0;
    SetLabel(left);
    // Either the awaited time has run out or all three dragons are won.
    const bool isDue = (isAwaited && left <= 0) || _data.getList.size() >= kPlaces;
    // This runs every frame, so a due redraw simply waits here until the show is over, the earlier
    // request is done and the pause of three seconds has passed.
    if (!isDue || _isPlaying || _dueReset || Time::Real() < _nextReset) return;
    _dueReset = StartRoutine(OnClickReset(true));
}

/// The list stays for a day.
void SummonWindow::SetLabel(double secondsLeft) {
    constexpr double kSoon = 60, kSoonish = 300;
    remainTimeText->text = OfferTimeText(TimeSpan::FromSeconds(secondsLeft));
    // With 45 seconds left the first clip plays, with 200 the second; at 300 or more, and at 0,
    // none.
    const std::string_view clip = secondsLeft <= 0         ? ""
                                  : secondsLeft < kSoon    ? "Anim_DragonSummon_Time1"
                                  : secondsLeft < kSoonish ? "Anim_DragonSummon_Time5"
                                                           : "";
    // Called every frame, so a clip is started only when it changes or has ended; starting it each
    // time would hold it at its beginning.
    if (clip.empty())
        timeAnim->Stop();
    else if (timeAnim->Clip() != clip || !timeAnim->Now())
        timeAnim->Play(clip);
}

void SummonWindow::ShowFestival() {
    // Without packages the button stays as Enter left it, hidden.
    const auto& packages = MyPlayerData().summonFestivalPackage;
    if (!packages || packages->empty()) return;
    if (!MyPlayerData().Get<SubPlayerData_Event>().GetOpenEvent(eHotTime::Summon)) return Hide(eventGroupObj);
    for (const auto& [id, package] : *packages) {
        // One package on sale is enough to show the button.
        if (IsActiveProduct(package, JTimer::Instance()->Get_UTCNow())) Show(eventGroupObj);
    }
}
