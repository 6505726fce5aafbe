/*
 * Reads the items that a mail carries as JSON text, picks out certain kinds, and words the time
 * until it expires. ParseItems is the way in for FindDragonItem too, so a mail that can't be read
 * simply has no items there.
 */
#include "client/ui/social/MailItems.h"

#include <algorithm>
#include <set>

#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/Text.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/net/commands/MailCommands.h"
#include "engine/base/Log.h"
#include "engine/formats/Json.h"
#include "engine/values/Strings.h"

namespace {

PerWorld<std::set<std::string>> unreadableMails;  // a row reads its mail each time that it scrolls in

ReadResult ReadItems(std::string json, std::vector<ItemInfo>& items) {
    if (json.starts_with('"')) {
        // A list may come as JSON inside a JSON string, which is unwrapped first. The copy is
        // needed as json is also the target.
        const std::string wrapped = json;
        if (ReadResult read = FromJson(wrapped, json); !read) return read;
    }
    // A single object is made a list of one: {…} becomes [{…}].
    return FromJson(Trim(json).starts_with('{') ? '[' + json + ']' : json, items);
}

bool IsOfType(const ItemInfo& item, eItemType type) {
    const SubTableItem_Item* row = item.GetSubTableItem();
    return row && row->type == type;
}

}  // namespace

std::vector<ItemInfo> ParseItems(const MailInfo& mail) {
    std::vector<ItemInfo> items;
    const ReadResult read = ReadItems(mail.items, items);
    if (read) return items;
    // insert succeeds once for each umid, so repeated reads don't fill the log.
    if (unreadableMails->insert(mail.umid).second) Log::Warning("[ItemPost] mail " + mail.umid + ": " + read.error);
    return {};
}

int32_t FindDragonItem(const MailInfo& mail) {
    for (const ItemInfo& item : ParseItems(mail)) {
        if (IsOfType(item, eItemType::SelectDragon)) return item.itemId;
    }
    return 0;
}

std::vector<ItemInfo> RunesAmong(std::vector<ItemInfo> rewards) {
    std::erase_if(rewards, [](const ItemInfo& item) { return !IsOfType(item, eItemType::Rune); });
    return rewards;
}

std::string RemainText(const MailInfo& mail) {
    DateTime expiry;
    if (!DateTime::Parse(mail.expireAt, expiry)) return Text(StringId::Str_Word_Infinity);
    // A mail past its expiry shows zero hours and minutes, not negative ones.
    const TimeSpan remain = std::max(expiry - JTimer::Instance()->Get_UTCNow(), TimeSpan());
    if (remain.Days() < 1) return Text(StringId::Str_Format_RemainTimeHourMin2, remain.Hours(), remain.Minutes());
    return Text(StringId::Str_Format_RemainTimeDayHour2, remain.Days(), remain.Hours());
}
