#pragma once

#include <array>
#include <bit>
#include <cstdint>
#include <string>
#include <string_view>
#include <unordered_map>

namespace detail {

/// Rises when the content changes, or by ForgetMemos.
uint32_t MemoRevision();
void ForgetMemos();

/// Answers that are kept by a text and a few numbers, as long as somebody asks for them and the content stays the same.
/// Finding one allocates nothing.
template <class Answer, size_t kNumbers> class Memo {
public:
    using Numbers = std::array<uint32_t, kNumbers>;

    /// A new answer is empty. The reference holds until the next call.
    Answer& At(std::string_view text, const Numbers& numbers) {
        if (const uint32_t revision = MemoRevision(); revision != _revision) {
            _entries.clear();
            _revision = revision;
        }
        auto found = _entries.find(Question<std::string_view>{text, numbers});
        if (found == _entries.end()) {
            if (_entries.size() >= _nextSweep) Sweep();
            found = _entries.try_emplace({std::string(text), numbers}).first;
        }
        found->second.wasAsked = true;
        return found->second.answer;
    }

private:
    static constexpr size_t kBetweenSweeps = 2048;

    template <class String> struct Question {
        String text;
        Numbers numbers;

        template <class Other> bool operator==(const Question<Other>& other) const {
            return numbers == other.numbers && text == other.text;
        }
    };
    struct Hash {
        using is_transparent = void;
        template <class String> size_t operator()(const Question<String>& question) const {
            size_t hash = std::hash<std::string_view>()(question.text);
            for (const uint32_t number : question.numbers) hash = hash * 1000003 + number;
            return hash;
        }
    };
    struct Entry {
        Answer answer{};
        bool wasAsked = false;  // since the last sweep
    };

    void Sweep() {
        std::erase_if(_entries, [](const auto& entry) { return !entry.second.wasAsked; });
        for (auto& entry : _entries) entry.second.wasAsked = false;
        _nextSweep = _entries.size() + std::max(kBetweenSweeps, _entries.size() / 2);
    }

    std::unordered_map<Question<std::string>, Entry, Hash, std::equal_to<>> _entries;
    size_t _nextSweep = kBetweenSweeps;
    uint32_t _revision = 0;
};

/// Any value of four bytes as one of a memo's numbers.
template <class T> constexpr uint32_t Bits(T value) { return std::bit_cast<uint32_t>(value); }

}  // namespace detail
