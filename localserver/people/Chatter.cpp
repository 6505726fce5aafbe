#include "localserver/people/Chatter.h"

#include <algorithm>
#include <array>
#include <ranges>
#include <span>

#include "client/data/tables/summons/SubTable_SlotMachineResult.h"
#include "client/data/tables/system/BadWordFilter.h"
#include "client/net/JsonInText.h"
#include "client/net/push/ChatGuard.h"
#include "engine/values/Strings.h"
#include "localserver/battles/Slot.h"
#include "localserver/events/Events.h"
#include "localserver/people/ChatLogs.h"
#include "localserver/people/Names.h"
#include "localserver/people/People.h"
#include "localserver/realm/Realm.h"
#include "localserver/realm/Sheet.h"

using namespace Network::Socket;

namespace {

constexpr size_t kUntilSameAnswer = 20;  // lines: there are few answers, and who asks wants one
constexpr double kOwnLanguage = 70;      // percent of what is said where all languages are spoken

/// The sheet's columns after the topic. Those of the game come first, and have all phrases.
constexpr std::array<std::string_view, 8> kLanguages = {"en", "de", "ko", "ja", "fr", "es", "pt", "ar"};
constexpr size_t kLanguagesOfGame = 3;
constexpr std::pair<std::string_view, std::string_view> kCountries[] = {{"US", "en"}, {"GB", "en"}, {"DE", "de"},
                                                                        {"KR", "ko"}, {"JP", "ja"}, {"FR", "fr"},
                                                                        {"ES", "es"}, {"BR", "pt"}, {"EG", "ar"}};

struct Phrase {
    std::string topic;
    std::array<std::string, kLanguages.size()> texts;

    /// Empty where nobody says it.
    std::string_view In(std::string_view language) const {
        const auto column = size_t(std::ranges::find(kLanguages, language) - kLanguages.begin());
        return column < texts.size() ? std::string_view(texts[column]) : "";
    }
};

const std::vector<Phrase>& Phrases() {
    static const std::vector<Phrase> phrases = [] {
        std::vector<Phrase> read;
        for (auto& row : ReadSheet("people/phrases.tsv")) {
            Phrase& phrase = read.emplace_back(row.front());
            for (size_t column = 0; column < phrase.texts.size(); ++column) phrase.texts[column] = row[column + 1];
        }
        return read;
    }();
    return phrases;
}

/// Null for what no rival says.
const Phrase* FindPhrase(std::string_view text) {
    const auto says = [=](const Phrase& phrase) { return std::ranges::count(phrase.texts, text) > 0; };
    const auto found = std::ranges::find_if(Phrases(), says);
    return found != Phrases().end() && !text.empty() ? &*found : nullptr;
}

/// Empty for a country whose language no rival speaks.
std::string_view LanguageThere(std::string_view country) {
    const auto* found = std::ranges::find_if(kCountries, [=](const auto& one) { return one.first == country; });
    return found != std::end(kCountries) ? found->second : "";
}

/// "ko" of "ch_ko_3"; empty for a channel where all languages are spoken.
std::string_view LanguageOf(std::string_view channel) {
    const auto parts = Split(channel, "_");
    return parts.size() == 3 ? parts[1] : "";
}

/// In which he reads the game.
std::string_view LanguageFor(const Realm& realm, int64_t uid) {
    const Account* account = realm.accounts.Look(uid);
    const auto known = std::span(kLanguages).first(kLanguagesOfGame);
    const auto own = std::ranges::find(known, account ? std::string_view(account->language) : "");
    return own != known.end() ? *own : kLanguages.front();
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

/// Only those of his last golden spin, each once, which are made anew from what that has shown and given.
bool SignNotice(Realm& realm, ChatMessage& line) {
    line.text.clear();
    Account* account = realm.accounts.Find(line.uid);
    const SlotResult spin = account ? LastGoldenSpinOf(*account) : SlotResult();
    const auto* row = realm.Tables().Get<SubTable_SlotMachineResult>().Get_Item(spin.tableId);
    if (!row || row->systemMsg.empty()) return false;
    if (line.notiType == NotiType::SpawnDragonTry) {
        auto attempt = ReadJsonInText<NotiMessageSpawnDragonTry>(line.notiparams.value_or(""));
        attempt.nick = line.nick;
        line.notiparams = ToJson(attempt);
        return !attempt.stringID.empty() && std::ranges::count(row->systemMsg, attempt.stringID) > 0 &&
               TellOnce(*account, attempt.stringID);
    }
    NotiMessageSpawnDragonResult summon{.nick = line.nick, .value = spin.usingCount};
    for (const SlotReward& dragon : spin.rewards)
        summon.result.push_back({.evoSetId = dragon.rewardId, .count = dragon.rewardValue});
    line.notiparams = ToJson(summon);
    return line.notiType == NotiType::SpawnDragonResult && TellOnce(*account, "");
}

/// What can be said of that topic, and has not been in the channel's latest lines.
std::vector<const Phrase*> FreshPhrases(const Realm& realm, std::string_view topic, const std::string& channel) {
    std::vector<const Phrase*> said, fresh;
    if (const Realm::Channel* log = realm.channels.Look(channel)) {
        const size_t remembered = topic == "answer" ? kUntilSameAnswer : log->lines.size();
        for (const std::string& line : log->lines | std::views::take(remembered))
            said.push_back(FindPhrase(ReadJsonInText<ChatMessage>(line).text));
    }
    for (const Phrase& phrase : Phrases()) {
        if (phrase.topic == topic && std::ranges::count(said, &phrase) == 0) fresh.push_back(&phrase);
    }
    return fresh;
}

/// One of these phrases from a rival who speaks that language, or any if it is empty, but not from the one with `uid`.
/// In a clan's channel only its members speak.
std::optional<ChatMessage> Speak(const Realm& realm, const std::vector<const Phrase*>& phrases,
                                 std::string_view language, int64_t turn, int64_t uid = 0, int64_t clanId = 0) {
    std::vector<std::pair<int64_t, std::string_view>> lines;  // who, and what
    for (const Person& person : Rivals(realm)) {
        const std::string_view own = LanguageThere(person.card.country);
        if (person.card.uid == uid || (!language.empty() && own != language)) continue;
        if (clanId != 0 && person.card.clanId != clanId) continue;
        for (const Phrase* phrase : phrases) {
            if (const std::string_view text = phrase->In(own); !text.empty()) lines.emplace_back(person.card.uid, text);
        }
    }
    if (lines.empty()) return std::nullopt;
    const auto& [speaker, text] = realm.Dice("chat", turn).Pick(lines);
    ChatMessage line;
    line.cmd = PacketCmd::ChatSend;
    line.text = text;
    Sign(line, *FindPerson(realm, speaker));
    return line;
}

/// What fits a phrase stands below it in the sheet.
std::vector<const Phrase*> RepliesTo(const Phrase& phrase) {
    const auto below = std::span(Phrases()).subspan(size_t(&phrase - Phrases().data()) + 1);
    if (below.empty() || below.front().topic != "reply") return {};
    return {&below.front()};
}

bool IsQuestion(std::string_view text) {
    constexpr std::string_view kSigns[] = {"?", "？", "؟"};
    return std::ranges::any_of(kSigns, [&](std::string_view sign) { return text.find(sign) != text.npos; });
}

}  // namespace

bool SignLine(Realm& realm, ChatMessage& line) {
    if (!IsThere(realm, line.uid) || line.text.size() > ChatMessage::kMostBytes || !IsOneLine(line.text)) return false;
    Sign(line, *FindPerson(realm, line.uid));
    line.ts = realm.Now().UnixMilliseconds();
    line.translateText.reset();
    if (line.cmd == PacketCmd::Whisper) line.ch.clear();
    if (line.notiType != NotiType::None) return SignNotice(realm, line);
    line.notiparams.reset();
    line.text = BannedWords(realm).MaskBadWords(line.text, '*');
    // A changed client may hide a word from the mask, and sends links.
    return IsSeen(line.text) && !IsBanned(realm, line.text) && !ChatGuard::ContainsAddress(line.text);
}

std::optional<ChatMessage> AnswerOfRival(const Realm& realm, const ChatMessage& line, int64_t turn) {
    if (line.cmd == PacketCmd::Whisper) {
        const auto rival = FindPerson(realm, line.targetUid);
        if (!rival || !rival->rival) return std::nullopt;
        auto answer = Speak(realm, FreshPhrases(realm, "whisper", ""), LanguageFor(realm, line.uid), turn);
        if (!answer) return std::nullopt;
        Sign(*answer, *rival);
        answer->cmd = PacketCmd::Whisper;
        answer->targetUid = line.uid;
        return answer;
    }
    if (line.notiType != NotiType::None) return std::nullopt;
    const Phrase* phrase = FindPhrase(line.text);
    if (!phrase && !IsQuestion(line.text)) return std::nullopt;
    std::string_view language = LanguageOf(line.ch);
    if (language.empty()) language = phrase ? LanguageThere(line.country) : LanguageFor(realm, line.uid);
    const int64_t clanId = IsClanChannel(line.ch) ? FindPerson(realm, line.uid)->card.clanId : 0;
    auto answer = Speak(realm, phrase ? RepliesTo(*phrase) : FreshPhrases(realm, "answer", line.ch), language, turn,
                        line.uid, clanId);
    if (answer) answer->ch = line.ch;
    return answer;
}

std::optional<ChatMessage> TalkOfRival(const Realm& realm, const std::string& channel, int64_t listener, int64_t turn) {
    std::string_view language = LanguageOf(channel);
    if (language.empty() && realm.Dice("language", turn).Chance(kOwnLanguage)) language = LanguageFor(realm, listener);
    std::vector<const Phrase*> phrases = FreshPhrases(realm, "idle", channel);
    if (SeasonOf(realm, EventItemType::TREE))
        std::ranges::copy(FreshPhrases(realm, "fair", channel), std::back_inserter(phrases));
    auto line = Speak(realm, phrases, language, turn);
    if (line) line->ch = channel;
    return line;
}

std::string Translated(std::string_view said, std::string_view language) {
    const Phrase* phrase = FindPhrase(said);
    if (!phrase) return "";
    const std::string_view text = phrase->In(language);
    return std::string(text.empty() ? phrase->texts.front() : text);
}
