#pragma once

#include <optional>
#include <string>
#include <string_view>

/// What a player may send to one side of the chat: no links, and not the same twice in a row. His other texts may hold
/// times and dates, but no addresses.
class ChatGuard {
public:
    /// Longer texts are foreign ones, which nobody could have typed; patterns are not tried on them.
    static constexpr size_t kMostBytes = 4096;

    /// With plain single spaces, and none around it.
    static std::string Normalize(std::string_view text);
    /// Also words that only a dot joins. A text that is too long counts as one.
    static bool ContainsUrl(std::string_view text);
    /// Only what leads somewhere: not 20.30 or z.B.
    static bool ContainsAddress(std::string_view text);

    bool IsDuplicate(std::string_view current, int32_t currentByteLen) const;
    /// The length is that of what was typed.
    void MarkSent(std::string_view sent, int32_t sentByteLen);
    void Reset() { _last.reset(); }

private:
    struct Message {
        std::string normalized;
        int32_t bytes = 0;
    };
    std::optional<Message> _last;
};
