/*
 * Puts the game's widgets on show with a mix of fixed numbers, data of the current player and rows
 * of the tables. The sheets take their widgets from the members listed in FIELDS and fill them in
 * OnStart; the methods listed in ACTIONS later change either the player data or the widgets
 * themselves. Stopwatch differs: it only adds up what its base class reports as time goes by.
 * Widgets are used without a null check and several lists are paired by index, so the linked
 * objects and the sample lists have to match in number.
 */
#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/player/goods/SubPlayerData_DailyPay.h"
#include "client/data/tables/events/SubTable_SymbolPassReward.h"
#include "client/data/tables/goods/SubTable_ShopItem.h"
#include "client/reserve/framework/Appearances.h"
#include "client/reserve/framework/AttributeIcons.h"
#include "client/reserve/framework/CompGUIContentGroup.h"
#include "client/reserve/framework/DragonTiles.h"
#include "client/reserve/framework/Gauges.h"
#include "client/reserve/framework/Texts.h"
#include "client/reserve/framework/Timers.h"
#include "client/reserve/framework/ValueControls.h"
#include "client/reserve/views/CompGUIDevideAssetGem.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/widgets/CompGUICharIcon.h"
#include "client/ui/framework/widgets/CompGUIItemNoti.h"
#include "client/ui/framework/widgets/CompGUIRemainTime.h"
#include "client/ui/framework/widgets/CompGUITextAnim.h"
#include "client/ui/framework/widgets/CompHpGauge.h"
#include "client/ui/views/CompGUIUserProfileItem.h"
#include "client/ui/views/CompGUIView.h"
#include "client/ui/views/CompGUI_Item.h"
#include "client/ui/views/PopAssetList.h"
#include "client/ui/views/SymbolEventItem.h"

namespace {

/// One dragon of each rarity.
std::vector<const DataCharacter*> SampleDragons() {
    // The result is as long as the number of different rarities in the player data and follows the
    // order in which the map first yields them. Callers index into it, so their lists must not be
    // longer than that.
    std::vector<const DataCharacter*> dragons;
    for (const auto& [id, line] : MyPlayerData().Get<SubPlayerData_Character>().dataEvolSet_Dic) {
        const auto isAlike = [&](const DataCharacter* one) {
            return one->DataEvolSet()->RarityId() == line.RarityId();
        };
        // With sets of rarity A, B, A the third adds nothing, as the first A already stands for
        // it. The pointer stored here is dereferenced by the next search, so it must not be null.
        if (std::ranges::none_of(dragons, isAlike)) dragons.push_back(line.Get_BestDataCharacter());
    }
    return dragons;
}

/// Items, dragons and assets, placed by hand.
class ViewSheet : public Component {
public:
    void OnStart() override {
        ShowItems();
        ShowDragons();
        const auto& assets = MyPlayerData().Get<SubPlayerData_Asset>();
        // Gold and spins are the player's own assets, while the price below is created with a
        // fixed 20,000 and does not depend on what the player owns.
        Bind<SharedAsset>(*wealth, assets.GetAsset(AssetId::Asset_Gold));
        Bind<SharedAsset>(*spins, assets.GetAsset(AssetId::Asset_SlotTicket));
        Bind<SharedAsset>(*price, AssetCountable::Create_Asset(AssetId::Asset_Gold, 20'000, MyPlayerData()));
        gems->Set(31'000);
        // Step i shows row i of the table, so the table needs at least as many rows as there are
        // steps.
        for (size_t i = 0; i < step.size(); ++i)
            step[i]->SetData(Tables().Get<SubTable_SymbolPassReward>().Rows()[i], 2);
    }

private:
    void ShowItems() {
        // samples.at throws if there are fewer samples than items. Odd positions get showX: of
        // four items these are 1 and 3.
        for (size_t i = 0; i < item.size(); ++i)
            item[i]->Set(samples.at(i), {.showX = i % 2 == 1, .simpleCount = true});
        // These two are addressed by position, so at least three items must be linked.
        Show(item[1]->activeGroup);
        Show(item[2]->receiveGroup);
    }

    void ShowDragons() {
        const std::vector<const DataCharacter*> dragons = SampleDragons();
        // One icon is filled for each rarity found; more icons than rarities make at() throw.
        // Refresh follows Set each time, so that it works on the new dragon.
        for (size_t i = 0; i < dragon.size(); ++i) {
            dragon[i]->Set(*dragons.at(i));
            dragon[i]->Refresh();
        }
        // The last rarity found is used for both the card and the element. back() needs a list
        // that is not empty, so the player must own at least one evolution set.
        card->Set(dragons.back());
        element->Collect(dragons.back()->characterId);
        element->Refresh();
        vacancy->Collect("");
        vacancy->Refresh();
    }

    // Writing goes through ChangePlayerData, where the reads above use MyPlayerData. The price
    // asset stays as it is.
    void OnClickSpend() { ChangePlayerData().Get<SubPlayerData_Asset>().ConsumeAsset(AssetId::Asset_Gold, 7'000); }

    // Entry i belongs to item i; surplus samples are ignored.
    std::vector<ItemInfo> samples;
    std::vector<Ref<CompGUI_Item>> item;
    std::vector<Ref<CompGUICharIcon>> dragon;
    Ref<CompGUICharacter> card;
    Ref<CompGUIAttributeGroup> element;
    Ref<CompGUICharIconState> vacancy;
    Ref<GameObject> wealth, spins, price;
    Ref<CompGUIDevideAssetGem> gems;
    std::vector<Ref<SymbolEventItem>> step;

    FIELDS(ViewSheet, samples, item, dragon, card, element, vacancy, wealth, spins, price, gems, step);
    ACTIONS(ViewSheet, OnClickSpend);
};
COMPONENT(ViewSheet);

/// Counts in the labels "seconds" and "minutes" of the group on its object.
class Stopwatch : public CompEveryHourRefresh {
    // The compound assignment passes on the new total: two calls with 1 second each write "1
    // seconds" and then "2 seconds".
    void RunEverySec(int32_t seconds) override { Write("seconds", _seconds += seconds); }
    void RunEveryMin(int32_t minutes) override { Write("minutes", _minutes += minutes); }
    void Write(std::string_view id, int32_t count) {
        // The id serves twice, as the name of the label and as the word behind the number.
        // Renaming a label in the template therefore needs the same change here, because the
        // result of GetText is used unchecked.
        GetComponent<CompGUITextGroup>()->GetText(id)->text = Format("{0} {1}", {count, id});
    }

    // The two totals are counted apart: minutes are not worked out from seconds but come from
    // their own call.
    int32_t _seconds = 0, _minutes = 0;
    FIELDS(Stopwatch);
};
COMPONENT(Stopwatch);

/// Players with their flags, and what changes with a count or with the time.
class BadgeSheet : public Component {
public:
    void OnStart() override {
        // Needs one badge more than there are players. With three players the badges 0 to 2 show
        // them and the fourth takes the empty profile below; with only three badges the last
        // player would be replaced by it.
        for (size_t i = 0; i < players.size(); ++i) badge.at(i)->SetData("", players[i]);
        badge.back()->SetData("-", {});
        // GetCountry turns the country at the same position into the picture, so countries must be
        // at least as long as flag.
        for (size_t i = 0; i < flag.size(); ++i) flag[i]->picture = CompGUIUserProfileItem::GetCountry(countries.at(i));
        Bind<SharedAsset>(*spins, MyPlayerData().Get<SubPlayerData_Asset>().GetAsset(AssetId::Asset_SlotTicket));
        ShowDailyPay();
    }

private:
    /// No product of the tables pays so.
    void ShowDailyPay() {
        DailyPayInfo info;
        info.table = &Tables();
        info.assetId = AssetId::Asset_Gem;
        info.assetCount = 30;
        info.strId_Name = StringId::Str_Word_MultipleValue;
        // The pay is given both the player and the product before it is bound, so that the view
        // finds it complete.
        DataDailyPay pay;
        pay.Contract_PlayerData(MyPlayerData());
        pay.Contract_DailyPayInfo(info);
        Bind<const DataDailyPay*>(*dailyPay, &pay);
    }

    // Sets the balance outright instead of adding or consuming. It is an action of its own and
    // also the last step of OnClickDrain.
    void SetSpins(int32_t count) {
        ChangePlayerData().Get<SubPlayerData_Asset>().Find(AssetId::Asset_SlotTicket)->Apply_Set(count);
    }
    void OnClickDrain() {
        // The click itself changes nothing; the spins go to 0 only when the alarm calls back.
        JPop::Instance()->ShowAlarm("Use up all your spins?", {this, [this] { SetSpins(0); }});
    }
    Routine OnClickAttack() {
        // The profile is set before the fade begins, so the fader has it from its first frame. The
        // routine then waits for the full cover, holds it for a second and uncovers the scene. At
        // least one player is needed for front().
        JPop::Instance()->FaderMgr()->SetProfile("", players.front());
        co_await JPop::Instance()->CR_PopFaderFadeIn(JPopFaderMgr::eFadeType::Attack);
        co_await Seconds(1);
        co_await JPop::Instance()->CR_PopFaderFadeOut();
    }

    std::vector<Profile> players;
    std::vector<std::string> countries;
    std::vector<Ref<CompGUIUserProfileItem>> badge;
    std::vector<Ref<Image>> flag;
    Ref<GameObject> spins, dailyPay;

    FIELDS(BadgeSheet, players, countries, badge, flag, spins, dailyPay);
    ACTIONS(BadgeSheet, SetSpins, OnClickDrain, OnClickAttack);
};
COMPONENT(BadgeSheet);

/// Rows of items and dragons that have made and arranged themselves.
class Spoils : public Component {
public:
    void OnStart() override {
        itemGUI->Set({AssetItemId::Gem, 300});
        bonus->Set({AssetItemId::Gold, 1'500'000}, true);
        rewards->Set({{AssetItemId::Gold, 82'400}, {AssetItemId::Gem, 50}, {40012, 1}, {20000, 30}, {39001, 2}});
        // The team is set by id, so the dragons are first reduced to their characterId. It has one
        // member for each rarity the player owns.
        std::vector<std::string> ids;
        for (const DataCharacter* dragon : SampleDragons()) ids.push_back(dragon->characterId);
        team->Set(ids);
        book->Refresh();
    }

private:
    void OnClickBag() { popBag->Show(); }
    // Deactivates the whole object without destroying it, so the linked widgets stay alive.
    void OnClickClose() { Object().SetActive(false); }

    Ref<CompGUI_Item> itemGUI;
    Ref<CompGUI_ItemBasic> bonus;
    Ref<CompGUI_ItemGroup> rewards;
    Ref<CompGUICharGroup> team;
    Ref<CompGUICharAttributeGroup> book;
    Ref<PopAssetList> popBag;

    FIELDS(Spoils, itemGUI, bonus, rewards, team, book, popBag);
    ACTIONS(Spoils, OnClickBag, OnClickClose);
};
COMPONENT(Spoils);

/// Controls, and what counts, fills or runs out.
class DialSheet : public Component {
public:
    void OnStart() override {
        power->SetText(950);
        health->Set(1);
        // Counted from the moment the sheet starts, so the quest still has time left however late
        // the gallery is opened.
        questTime->endTime = JTimer::Instance()->Get_UTCNow() + TimeSpan(30, 0, 0);
        // A signed loop index matches the int32_t that Initialize and Choose take. Option 0 shows
        // a loss of 1234 and the others a gain of 560, so both signs are seen.
        for (int32_t i = 0; i < std::ssize(option); ++i) {
            option[i]->Initialize(i, i == 0 ? "Keen claws" : "Thick scales", false, i == 0 ? -1234 : 560);
            option[i]->checkOptionButtonClick = {this, &DialSheet::Choose};
        }
        // Comes after the loop, when all options are initialized, and leaves option 0 checked.
        Choose(0);
        growth->Play(0);
        pages->ShowContent("Eggs");
    }

private:
    void Choose(int32_t index) {
        // Goes through all options and not just the clicked one, which is what unchecks the
        // previous choice. An index outside the list would leave none checked.
        for (int32_t i = 0; i < std::ssize(option); ++i) option[i]->ApplyCheckSlotStateMode(i == index);
    }
    void ShowShare(float share) { mastery->value = share; }
    // The count is read back from the bar, so there is no second copy here to keep in step.
    void CountUp() { rank->SetCount(rank->Count() + 1); }

    void OnClickTrain() {
        // Moves the widgets on from the values of OnStart: power from 950, health from full to
        // 0.3, growth from 0 to 250. The targets are fixed, so a second click asks for the same
        // values.
        power->SetValue(1'234'567, 0.4f);
        health->SetValue(0.3f);
        growth->Play(250);
        filler->Play(0.8f, 0.5f);
        notice->Show({AssetItemId::Gem, 1200});
        Show(toast);
        Show(countdown);
        stairs->Activate();
    }

    Ref<CompGUITextAnim> power;
    Ref<CompHpGauge> health;
    Ref<Gauge> mastery;
    Ref<CompSlideUpDirector> filler;
    Ref<CompGUIFixedLevelBar> rank;
    Ref<CompGUIProgressUpDirector> growth;
    Ref<CompGUIRemainTime> questTime;
    Ref<CompGUIDelayTimer> countdown;
    std::vector<Ref<CompSelectableOption>> option;
    Ref<CompGUIContentGroup> pages;
    Ref<CompGUIItemNoti> notice;
    Ref<CompUIToastPopup> toast;
    Ref<CompInorderActivator> stairs;

    FIELDS(DialSheet, power, health, mastery, filler, rank, growth, questTime, countdown, option, pages, notice, toast,
           stairs);
    ACTIONS(DialSheet, OnClickTrain, ShowShare, CountUp);
};
COMPONENT(DialSheet);

}  // namespace
