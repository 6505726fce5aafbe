/*
 * Types a text into a label letter by letter, then holds the routine until the player taps. Show
 * runs a tween that hands TypedPart a share from 0 to 1. OnTap reads _isPlaying to tell what a tap
 * means: during typing it sets _isSkip, afterwards it raises _signal. Both belong to the
 * component, so one text at a time can run on it.
 */
#include "client/game/tutorial/CompGUIPopTutorial.h"

#include "client/DOduradira/Text.h"
#include "client/data/tables/system/SubTable_Tutorial.h"
#include "client/ui/framework/Show.h"
#include "engine/Figure.h"
#include "engine/Motion.h"
#include "engine/values/Regex.h"
#include "engine/values/Unicode.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUIPopTutorial);
COMPONENT(CompGUIPopTutorialMain);

namespace {

// Real seconds
constexpr float kPerLetter = 0.02f;
constexpr double kDeafTime = 0.3, kAfterTyping = 0.2;

/// Its tags stay whole. The letters to come are there, too, but can't be seen: so no word changes its line.
std::string TypedPart(std::string_view text, float share) {
    static const Regex tag("<[^<>]{1,32}>");
    const auto tags = tag.FindAll(text);
    size_t letters = Utf16Length(text);
    // Tags don't count as letters: "Hi <b>you</b>" has 13 units, 7 of them in tags, so a share of
    // 0.5 leaves 3 letters to show, "Hi ".
    for (const auto& one : tags) letters -= one.Group(0).size();
    auto left = size_t(share * float(letters));

    std::string shown;
    bool isHidden = false;
    auto nextTag = tags.begin();
    for (size_t at = 0; at < text.size();) {
        if (nextTag != tags.end() && nextTag->Start() == at) {
            const std::string_view written = (nextTag++)->Group(0);
            const bool isColor = written.starts_with("<#") || written.find("color") != written.npos;
            // Past the typed part colour tags are dropped, since an opening or closing one would
            // end the transparent colour and uncover the rest.
            if (!isHidden || !isColor) shown += written;
            at += written.size();
            continue;
        }
        if (left == 0 && !std::exchange(isHidden, true)) shown += "<color=#00000000>";
        left -= left > 0;
        std::string_view rest = text.substr(at);
        TakeCodePoint(rest);
        shown += text.substr(at, text.size() - rest.size() - at);
        at = text.size() - rest.size();
    }
    return shown;
}

}  // namespace

// Offsets count from the start of the tagged text: "a<color=#ff0000>bc</color>" gives 16, 18 and
// "#ff0000". An opening tag that is never closed ends the search.
std::vector<CompGUIPopTutorial::ColorInfo> CompGUIPopTutorial::ParsingColorInfo(std::string_view text) {
    static const Regex opening("(?i)<color=(?<color>#[a-f0-9]{6}|[a-z]+)>|<#(?<digits>[a-f0-9]{6})>");
    static const Regex closing("(?i)</color>");
    std::vector<ColorInfo> parts;
    for (size_t from = 0;;) {
        const auto open = opening.Find(text, from);
        const auto close = open ? closing.Find(text, open->End()) : std::nullopt;
        if (!close) return parts;
        const std::string_view digits = open->Group("digits"), color = open->Group("color");
        parts.push_back({int32_t(open->End()), int32_t(close->Start()), std::string(digits.empty() ? color : digits)});
        from = close->End();
    }
}

void CompGUIPopTutorial::OnStart() {
    if (skipButton) skipButton->onClick.Add(this, &CompGUIPopTutorial::OnTap);
}

void CompGUIPopTutorial::OnTap() {
    if (!_isPlaying) return _signal.Signal();
    // A tap in the first 0.3 seconds is dropped, so one meant for what came before doesn't skip
    // this text.
    if (Time::Unscaled() > _checkTime + kDeafTime) _isSkip = true;
}

Routine CompGUIPopTutorial::Show(Ref<Label> textAsset, std::string text) {
    _isPlaying = true;
    _isSkip = false;
    _checkTime = Time::Unscaled();
    textAsset->text = TypedPart(text, 0);
    if (speaker) speaker->Play("talk");
    const auto type = [textAsset, text](float share) { textAsset->text = TypedPart(text, share); };
    const Playing typing =
        Tween({textAsset, type}, kPerLetter * float(Utf16Length(text)), {.ease = Ease::Linear, .pace = Pace::Real});
    co_await Until([&] { return !typing || _isSkip; });
    typing.Stop();
    textAsset->text = text;
    if (speaker) speaker->Play("idle");
    co_await RealSeconds(kAfterTyping);
    // Until here a tap can't signal, so one that comes just too late to skip doesn't close the
    // text unread.
    _isPlaying = false;
    _signal.Reset();
    co_await _signal.Wait();
}

Routine CompGUIPopTutorialMain::Show(std::shared_ptr<const SubTableItem_Tutorial> subTableItem) {
    co_await CompGUIPopTutorial::Show(text, Text(subTableItem->desc));
}
