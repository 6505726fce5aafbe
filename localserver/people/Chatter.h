#pragma once

#include <optional>
#include <string>

#include "client/net/push/Packets.h"

class Realm;

// Who speaks in the chat, and what rivals say there, which stands in phrases.tsv. Within a Change of the realm.

/// Puts the speaker into his line as the realm knows him, whatever his client says of him. False for what nobody may
/// say: too much, or a notice that the game itself would not post, or not again.
bool SignLine(Realm& realm, Network::Socket::ChatMessage& line);

/// What a rival says to a whisper, to a player's question, or to what another rival has said; none for all else.
std::optional<Network::Socket::ChatMessage> AnswerOfRival(const Realm& realm, const Network::Socket::ChatMessage& line,
                                                          int64_t turn);
/// What a rival says in a channel because he feels like it, where all languages are spoken mostly in the listener's.
std::optional<Network::Socket::ChatMessage> TalkOfRival(const Realm& realm, const std::string& channel,
                                                        int64_t listener, int64_t turn);

/// Of a phrase of the rivals; in English when they don't know the language. Empty for what players say themselves.
std::string Translated(std::string_view said, std::string_view language);
