/*
 * Turns numbers, kinds and plunder records into texts, mostly by choosing or building a string id
 * and passing it to Text. Values outside a method's range are caught before the lookup.
 * CutStringByUtf8Byte alone works on a given text and returns a view into it.
 */
#include "client/DOduradira/Util/Game/StringUtil.h"

#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_friends.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/Text.h"
#include "client/DOduradira/Util/Extensions/ListExtension.h"
#include "client/data/tables/summons/SubTable_DragonEgg.h"
#include "client/net/records/PlunderLog.h"
#include "engine/values/Unicode.h"

namespace {

// Indexed by the number of eCharacterClass, so the order must follow that enum.
constexpr std::string_view kClasses[] = {
    StringId::Str_UI_CharacterClass_Attacker, StringId::Str_UI_CharacterClass_Tanker,
    StringId::Str_UI_CharacterClass_Suppoter, StringId::Str_UI_CharacterClass_Healer};

// Indexed by the number of DayOfWeek, with Sunday as 0.
constexpr std::string_view kDays[] = {StringId::Str_Week_Sun, StringId::Str_Week_Mon, StringId::Str_Week_Tue,
                                      StringId::Str_Week_Wed, StringId::Str_Week_Thu, StringId::Str_Week_Fri,
                                      StringId::Str_Week_Sat};

// From large to small, with the subtractive pairs among them. Get_Roman takes the first that fits,
// so without "IV" before "I" a 4 would become "IIII".
constexpr std::pair<int32_t, std::string_view> kNumerals[] = {
    {1000, "M"}, {900, "CM"}, {500, "D"}, {400, "CD"}, {100, "C"}, {90, "XC"}, {50, "L"},
    {40, "XL"},  {10, "X"},   {9, "IX"},  {5, "V"},    {4, "IV"},  {1, "I"}};

std::string TextAt(std::span<const std::string_view> ids, auto member) {
    const auto index = int32_t(member);
    // A member without an entry gives an empty text instead of a read past the ids.
    return CheckIndex(ids, index) ? Text(ids[index]) : "";
}

// The usual UTF-8 lengths, except for the last case.
int32_t CountedBytes(char32_t code) { return code < 0x80 ? 1 : code < 0x800 ? 2 : code < 0x10000 ? 3 : 6; }

std::string AttackText(const ReasonDetail& detail) {
    constexpr std::string_view kByState[] = {StringId::Str_UI_SignalRMessage_Attacked,
                                             StringId::Str_UI_SignalRMessage_Shield_Incomplete,
                                             StringId::Str_UI_SignalRMessage_Use_Shield};
    // Indexed by the attack state without a check, so each state needs its entry here, in the
    // enum's order.
    return JTableManager::Get_StringFormat(kByState[size_t(detail.GetAttackState())], {});
}

std::string RaidText(const ReasonDetail& detail, int32_t index) {
    // A raid without a stolen egg has a single wording, so the index plays no part.
    if (!detail.stolenEgg) return Text(StringId::Str_UI_SignalRMessage_Raid_Gold, detail.stolenGold);
    const auto* kind = Tables().Get<SubTable_DragonEgg>().Get_Item(detail.stolenEgg->tableId);
    // An egg that the table lacks leaves its name empty, while the gold and the count still show.
    return Text(Format("Str_UI_SignalRMessage_Raid_Dragon_Gold_{0}", {index}), detail.stolenGold,
                kind ? kind->Name() : "", detail.stolenEgg->count);
}

}  // namespace

std::string StringUtil::GetCharacterClass(eCharacterClass characterClass) { return TextAt(kClasses, characterClass); }

std::optional<std::string> StringUtil::GetStarString(int32_t starCount) {
    if (starCount < 1 || starCount > 7) return std::nullopt;
    return Text(Format("Str_DragonStar_{0}", {starCount}));
}

std::string StringUtil::Get_DayOfWeekName(DayOfWeek day) { return TextAt(kDays, day); }

std::string StringUtil::Get_LocalizedAreaNum(int32_t number) {
    if (number < 1 || number > 10) return "";
    // The ids count from 0 in two digits: area 1 reads "00" and area 10 reads "09".
    return Text(Format("Str_UI_Stage_StageName_AreaGroupNum{0:D2}", {number - 1}));
}

std::string StringUtil::Get_Roman(int32_t number) {
    // 0 passes and gives an empty text, since no numeral fits it.
    if (number < 0 || number > 3999) throw std::out_of_range("insert value betwheen 1 and 3999");
    std::string roman;
    for (const auto& [value, numeral] : kNumerals) {
        // A numeral repeats while it fits: 1994 takes M, CM, XC and IV and becomes "MCMXCIV".
        for (; number >= value; number -= value) roman += numeral;
    }
    return roman;
}

std::string StringUtil::GetPlunderPublicLog(eReason reason, const ReasonDetail& detail, int32_t index) {
    if (reason == eReason::Attacked) return AttackText(detail);
    // Other reasons have no public text.
    return reason == eReason::Raid ? RaidText(detail, index) : "";
}

std::string StringUtil::GetPlunderPublicLog(const PlunderLog& plunder, int32_t index) {
    return GetPlunderPublicLog(plunder.GetReason(), plunder.GetReasonDetailInfo(), index);
}

std::string_view StringUtil::CutStringByUtf8Byte(std::string_view text, int32_t maxByte) {
    int64_t room = maxByte;
    for (std::string_view rest = text; !rest.empty();) {
        // Where the next character begins, noted before TakeCodePoint moves on. A cut here never
        // splits a character.
        const size_t start = text.size() - rest.size();
        room -= CountedBytes(TakeCodePoint(rest));
        // With a limit of 21, seven characters of 3 bytes bring the room to exactly 0 and stay. An
        // eighth makes it negative, and the text ends before it. A negative limit gives an empty
        // view.
        if (room < 0) return text.substr(0, start);
    }
    return text;
}
