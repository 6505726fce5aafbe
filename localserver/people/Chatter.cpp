#include "localserver/people/Chatter.h"

#include <algorithm>

#include "client/net/JsonInText.h"
#include "engine/values/Strings.h"
#include "localserver/people/People.h"
#include "localserver/realm/Realm.h"
#include "localserver/realm/Sheet.h"

using namespace Network::Socket;

namespace {

constexpr size_t kMostBytesSaid = 150, kMostDragons = 20, kLongestKey = 64;

struct Phrase {
    std::string topic, language, country, text, english;
};

const std::vector<Phrase>& Phrases() {
    static const std::vector<Phrase> phrases = [] {
        std::vector<Phrase> read;
        for (const auto& row : ReadSheet("people/phrases.tsv"))
            read.push_back({row[0], row[1], row[2], row[3], row[4]});
        return read;
    }();
    return phrases;
}

/// "ko" of "ch_ko_3"; empty for a channel where all languages are spoken.
std::string LanguageOf(const std::string& channel) {
    const auto parts = Split(channel, "_");
    return parts.size() == 3 ? std::string(parts[1]) : "";
}

void Sign(ChatMessage& line, const Person& speaker) {
    const Profile& card = speaker.card;
    line.uid = card.uid;
    line.nick = card.nick;
    line.rank = card.ranking;
    line.starRoad = speaker.stars;
    line.country = card.country;
    line.profileUrl = card.profileUrl;
    line.currFrameId = card.currFrameId;
    line.currProfileId = card.currProfileId;
    line.clanName = card.clanInfo ? card.clanInfo->name : "";
}

/// Only those of a summon, which are made anew from what counts in them.
bool SignNotice(const Realm& realm, ChatMessage& line) {
    line.text.clear();
    const std::string json = line.notiparams.value_or("");
    if (line.notiType == NotiType::SpawnDragonTry) {
        const auto summon = ReadJsonInText<NotiMessageSpawnDragonTry>(json);
        line.notiparams = ToJson(NotiMessageSpawnDragonTry{{}, summon.stringID, line.nick});
        return summon.stringID.starts_with("Str_SYSTEMMsg_") && summon.stringID.size() <= kLongestKey;
    }
    if (line.notiType != NotiType::SpawnDragonResult) return false;
    auto summon = ReadJsonInText<NotiMessageSpawnDragonResult>(json);
    summon.nick = line.nick;
    line.notiparams = ToJson(summon);
    const Account* account = realm.accounts.Look(line.uid);
    const auto hasCome = [=](const DragonGachaResult& dragon) {
        return account && account->dragons.Contains(dragon.evoSetId);
    };
    return summon.result.size() <= kMostDragons && std::ranges::all_of(summon.result, hasCome);
}

/// One of the rivals who would say it.
std::optional<ChatMessage> Speak(const Realm& realm, std::string_view topic, const std::string& language,
                                 int64_t turn) {
    Dice dice = realm.Dice("chat", turn);
    std::vector<const Phrase*> phrases;
    for (const Phrase& phrase : Phrases()) {
        if (phrase.topic == topic && (language.empty() || phrase.language == language)) phrases.push_back(&phrase);
    }
    std::vector<int64_t> speakers;
    if (phrases.empty()) return std::nullopt;
    const Phrase& phrase = dice.Pick(phrases);
    for (const Person& person : Everybody(realm)) {
        if (person.rival && person.card.country == phrase.country) speakers.push_back(person.card.uid);
    }
    if (speakers.empty()) return std::nullopt;
    ChatMessage line;
    line.cmd = PacketCmd::ChatSend;
    line.text = phrase.text;
    Sign(line, *FindPerson(realm, dice.Pick(speakers)));
    return line;
}

bool IsQuestion(std::string_view text) {
    constexpr std::string_view kSigns[] = {"?", "？", "؟"};
    return std::ranges::any_of(kSigns, [&](std::string_view sign) { return text.find(sign) != text.npos; });
}

}  // namespace

bool SignLine(const Realm& realm, ChatMessage& line) {
    const auto speaker = FindPerson(realm, line.uid);
    if (!speaker || line.text.size() > kMostBytesSaid) return false;
    Sign(line, *speaker);
    line.ts = realm.Now().UnixMilliseconds();
    line.translateText.reset();
    if (line.cmd == PacketCmd::Whisper) line.ch.clear();
    if (line.notiType != NotiType::None) return SignNotice(realm, line);
    line.notiparams.reset();
    return !IsBlank(line.text);
}

std::optional<ChatMessage> AnswerOfRival(const Realm& realm, const ChatMessage& line, int64_t turn) {
    if (line.cmd == PacketCmd::Whisper) {
        const auto rival = FindPerson(realm, line.targetUid);
        auto answer = rival && rival->rival ? Speak(realm, "whisper", "en", turn) : std::nullopt;
        if (!answer) return std::nullopt;
        Sign(*answer, *rival);
        answer->cmd = PacketCmd::Whisper;
        answer->targetUid = line.uid;
        return answer;
    }
    if (line.notiType != NotiType::None || !IsQuestion(line.text)) return std::nullopt;
    auto answer = Speak(realm, "answer", LanguageOf(line.ch), turn);
    if (answer) answer->ch = line.ch;
    return answer;
}

std::optional<ChatMessage> TalkOfRival(const Realm& realm, const std::string& channel, int64_t turn) {
    auto line = Speak(realm, "idle", LanguageOf(channel), turn);
    if (line) line->ch = channel;
    return line;
}

std::string InEnglish(std::string_view phrase) {
    const auto& phrases = Phrases();
    const auto found = std::ranges::find(phrases, phrase, &Phrase::text);
    return found != phrases.end() ? found->english : std::string(phrase);
}
