/*
 * Reads the input as a chat message. One that is accepted must keep its text when it is printed as
 * JSON and read again, and a normalized string must be empty or begin with a brace; the other
 * calls need only return.
 */
#include <cstdlib>

#include "client/ui/chat/ChatController.h"
#include "engine/formats/Json.h"
#include "fuzz/Fuzz.h"

/// The history that the login brings, which players have written.
FUZZ(ChatLines) {
    ChatController::ChatMessage message;
    const bool isRead = ChatController::TryToChatMessage(input, message);
    const std::string json = ChatController::NormalizeJsonObjectString(input);
    if (!json.empty() && !json.starts_with('{')) std::abort();
    if (!isRead) return;
    message.GetText();
    ChatTime(message.ts);
    ChatController::ExtractNumberInt(message.ch);
    ChatController::ChatMessage again;
    if (!ChatController::TryToChatMessage(ToJson(message), again) || again.text != message.text) std::abort();
}
