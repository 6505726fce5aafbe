/*
 * Turns the text of a push frame into a typed packet, and a chat line into the text to show. A
 * frame is read first as a bare packet to learn its command, then again as the record for that
 * command. For chat lines, the notice type decides which record the JSON in `notiparams` is read
 * into, and that record supplies the text.
 */
#include "client/net/push/Packets.h"

#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/Text.h"
#include "client/DOduradira/Util/TextUtil.h"
#include "client/data/tables/Table.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/net/JsonInText.h"

namespace Network::Socket {
namespace {

template <class Record> std::shared_ptr<const Record> Read(std::string_view json, int64_t myUid) {
    const auto packet = std::make_shared<Record>();
    // Set before the JSON is read, so a frame that names a uid overwrites it and one that names
    // none keeps the player's own.
    packet->uid = myUid;
    const ReadResult read = FromJson(json, *packet);
    return read && !read.isEmpty ? packet : nullptr;
}

std::string TextOf(const NotiMessageSpawnDragonTry& summon) {
    // `OnRead` doesn't reach into `notiparams`, so the nickname inside it loses its tags here.
    return summon.stringID.empty() ? "" : Text(summon.stringID, TextUtil::WithoutTags(summon.nick));
}

std::string TextOf(const NotiMessageSpawnDragonResult& summon) {
    const auto* sets = FindTable<SubTable_EvolutionSet>();
    // Only the first entry counts. No table, no entry or an unknown id gives `RarityId::None`,
    // which has no notice, so the text comes out empty.
    const auto* row = sets && !summon.result.empty() ? sets->Get_Item(summon.result.front().evoSetId) : nullptr;
    const std::string_view notice = SummonStringOf(row ? row->rarityId : RarityId::None);
    return notice.empty() ? "" : Text(notice, TextUtil::WithoutTags(summon.nick));
}

}  // namespace

std::string_view SummonStringOf(RarityId rarity) {
    switch (rarity) {
        case RarityId::Rare: return StringId::Str_SYSTEMMsg_GetDragonGetInfo_0;
        case RarityId::Epic: return StringId::Str_SYSTEMMsg_GetDragonGetInfo_1;
        case RarityId::Legendary: return StringId::Str_SYSTEMMsg_GetDragonGetInfo_2;
        default: return {};
    }
}

void ChatMessage::OnRead() {
    for (std::string* written : {&text, &nick, &clanName}) *written = TextUtil::WithoutTags(*written);
    translateText.reset();  // only the receiver translates
    isTranslated = false;
}

std::string ChatMessage::GetText() const {
    if (notiType != NotiType::None) return GetNotiText();
    // A line marked as translated but without a translation shows as empty, not as the original.
    return isTranslated ? translateText.value_or("") : text;
}

std::string ChatMessage::GetNotiText() const {
    const std::string json = notiparams.value_or("");
    switch (notiType) {
        case NotiType::Message: return ReadJsonInText<NotiMessage>(json).message;
        case NotiType::SpawnDragonTry: return TextOf(ReadJsonInText<NotiMessageSpawnDragonTry>(json));
        case NotiType::SpawnDragonResult: return TextOf(ReadJsonInText<NotiMessageSpawnDragonResult>(json));
        default: return {};
    }
}

std::shared_ptr<const BasePacket> DeserializePacket(std::string_view json, int64_t myUid) {
    const auto head = Read<BasePacket>(json, myUid);
    if (!head) return nullptr;
    switch (head->cmd) {
#define PACKET(name, number, Record) \
    case PacketCmd::name: return Read<Record>(json, myUid);
#include "client/net/push/Packets.def"
#undef PACKET
    }
    // A command without a case keeps only its `cmd` and `uid`.
    return head;
}

}  // namespace Network::Socket
