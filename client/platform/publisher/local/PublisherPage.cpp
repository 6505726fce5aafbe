/*
 * Shows the publisher's site as pages inside the game. A page is opened either by its kind or by
 * an address that Device passes to the handler registered at startup. Either way Open finds the
 * row in kPages, shows the screen and fills in title and body. The body is composed anew each time
 * from texts, tables and player data. Pages can open before there is any player data, so the
 * functions that use it check for it first.
 */
#include "client/platform/publisher/local/PublisherPage.h"

#include <algorithm>

#include <fmt/format.h>

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/captions.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_events.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_settings.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/publisher.h"
#include "client/DOduradira/Text.h"
#include "client/data/player/PlayerData.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/data/player/goods/ItemInfo.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/events/SubTable_EventList.h"
#include "client/data/tables/goods/AssetSubTableItem.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/data/tables/summons/SubTable_DragonEgg.h"
#include "client/data/tables/summons/SubTable_SlotMachineResult.h"
#include "engine/device/Device.h"
#include "engine/widgets/Label.h"

COMPONENT(PublisherPage);

namespace {

using enum PublisherPage::Kind;

std::string Heading(std::string_view text) { return fmt::format("\n\n<b>{}</b>", text); }

/// What the menu of events offers him now.
std::string TellNews() {
    std::string text = Text(StringId::Str_Publisher_News);
    // Before the player's data exists there is nothing to tell his events from, and the
    // introduction stands alone.
    if (JPlayerDataManager::IsNull()) return text;
    const auto add = [&](std::string_view title, std::string_view desc) {
        text += Heading(Text(title)) + "\n" + Text(desc);
    };
    // The open fair has a fixed title and text of its own and comes before the events that are
    // taken from the table.
    if (MyPlayerData().Get<SubPlayerData_Event>().GetOpenFair())
        add(StringId::Str_UI_ChristmasEventMain_Title, StringId::Str_UI_ChristmasEventMain_PopupDesc);
    for (const OpenEventUIInfo& event : SubPlayerData_Event::CalcOpenEventList())
        add(event.tableItem->title, event.tableItem->desc);
    return text;
}

std::string TellSupport() {
    std::string text = Text(StringId::Str_Publisher_Support);
    const auto add = [&](std::string_view fact, const std::string& value) {
        text += Heading(Text(fact)) + "\n" + value;
    };
    add(StringId::Str_UI_Setting_EtcClientVersion, DOduradiraConfig::Instance().clientVersion);
    // The version is told in any case, the support number only once there is a player to take it
    // from.
    if (!JPlayerDataManager::IsNull()) add(StringId::Str_Publisher_SupportNumber, std::to_string(MyPlayerData().uid));
    return text;
}

// A reward's id may belong to an evolution set, an egg or another asset, and each leads to its
// item by a different field. The tables are tried in that order and the first hit wins. An id
// found in none gives 0.
int32_t ItemOf(const SubTableItem_SlotMachineResultReward& reward) {
    if (const auto* line = Tables().Get<SubTable_EvolutionSet>().Get_Item(reward.id))
        return int32_t(line->evolutionSetNum);
    if (const auto* egg = Tables().Get<SubTable_DragonEgg>().Get_Item(reward.id)) return egg->itemId;
    const auto* asset = Tables().Get_AssetSubTableItem(reward.id);
    return asset ? asset->itemId : 0;
}

/// In the words of the machine itself.
std::string WordsOf(const SubTableItem_SlotMachineResult& row) {
    // Only the first reward of a row is described, so it has to be the one that the row's text
    // speaks of.
    const ItemInfo prize{ItemOf(row.rewards[0]), row.rewards[0].value};
    const SubTableItem_Item* item = prize.GetSubTableItem();
    // Worth is asked for only when there is player data. Without it the bare count from the table
    // stands in, so that the odds can be read before the game has loaded a player.
    const bool hasIncome = !JPlayerDataManager::IsNull();
    return Format(row.Desc(), {item ? item->Name() : "", FormatValue(hasIncome ? prize.Worth() : prize.cnt, "N0")});
}

std::string TellOdds() {
    std::string usual, golden;
    for (const SubTableItem_SlotMachineResult& row : Tables().Get<SubTable_SlotMachineResult>()) {
        // The type of the first reward decides the list, and the rows keep the order of the table
        // within each. A rate is printed as it stands, with at most two decimals: 12.5 becomes
        // "12.5%".
        const bool isGolden = row.rewards[0].type == SlotRewardId::UnCommonDragon;
        (isGolden ? golden : usual) += Format("\n{0:0.##}%  {1}", {row.rate, WordsOf(row)});
    }
    return Text(StringId::Str_Publisher_Odds) + "\n" + usual + Heading(Text(StringId::Str_Publisher_OddsGolden)) +
           golden;
}

struct Page {
    PublisherPage::Kind kind;
    const char* title;
    std::string (*text)();
};
// Every Kind needs a row here, because Open uses the row it finds without checking that there is
// one. The texts are functions, so that nothing is read from the tables before a page is opened.
constexpr Page kPages[] = {
    {News, StringId::Str_UI_Etc_NoticePopupTitle, TellNews},
    {Community, StringId::Str_Caption_Community, [] { return Text(StringId::Str_Publisher_Community); }},
    {Support, StringId::Str_UI_Setting_Support_Support, TellSupport},
    {Terms, StringId::Str_UI_Setting_Support_Terms, [] { return Text(StringId::Str_Publisher_Terms); }},
    {Privacy, StringId::Str_UI_Setting_Support_Policy, [] { return Text(StringId::Str_Publisher_Privacy); }},
    {Odds, StringId::Str_UI_Setting_Probability_Slot, TellOdds},
    {Review, StringId::Str_Publisher_ReviewTitle, [] { return Text(StringId::Str_Publisher_Review); }},
};

struct Address {
    std::string_view start;
    PublisherPage::Kind kind;
};
// The first row whose start fits wins, so the bare site has to stay last. Were it first, the
// address of the odds would open the news, as it begins with the same characters.
constexpr Address kAddresses[] = {
    {"https://embernest.example/privacy", Privacy},
    {"https://embernest.example/odds", Odds},
    {"https://embernest.example/review", Review},
    {"https://embernest.example/cards", Support},
    {"https://terms.embernest.example", Terms},
    {"https://community.embernest.example", Community},
    {"https://embernest.example", News},
};

// Runs while the program's constants are set up, and the value itself only serves to make that
// happen. The handler returns true when it has opened a page and false for an address that is not
// in the list. Since only the start is compared, deeper paths and queries fit as well.
const bool kIsSet = [] {
    Device::SetOwnPages([](std::string_view address) {
        const auto* page =
            std::ranges::find_if(kAddresses, [=](const Address& one) { return address.starts_with(one.start); });
        if (page == std::end(kAddresses)) return false;
        PublisherPage::Open(page->kind);
        return true;
    });
    return true;
}();

}  // namespace

// The texts are set right after the screen is built. Without onClose, as for an address, the page
// closes and nobody is told.
void PublisherPage::Open(Kind kind, Answer onClose) {
    const Page& page = *std::ranges::find(kPages, kind, &Page::kind);
    const Ref<PublisherPage> shown = Show<PublisherPage>(std::move(onClose));
    shown->titleText->text = Text(page.title);
    shown->bodyText->text = page.text();
}
