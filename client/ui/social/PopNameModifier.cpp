/*
 * Takes a text from the player and passes it to the caller's callback once no fault is found in
 * it. Show stores the wishes first, because typing, the byte limit and the check on confirm read
 * them. While he types, a text over the limit is cut; on confirm, FaultOf either names the first
 * fault, which is shown as a toast, or lets the text through.
 */
#include "client/ui/social/PopNameModifier.h"

#include "client/DOduradira/SharedWithServer/Define/StringId/interface_friends.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/Util/Game/StringUtil.h"
#include "client/data/tables/system/BadWordFilter.h"
#include "client/ui/social/RichTextConvert.h"
#include "engine/values/Regex.h"

COMPONENT(PopNameModifier);

namespace {

// In UTF-8: "abc" and a single Korean syllable are 3 bytes and too short, "abcd" is enough.
constexpr size_t kLeastBytes = 4;

}  // namespace

void PopNameModifier::OnStart() {
    CompGUIPop::OnStart();
    mainInputField->onChange.Add(this, [this](const std::string& text) { OnTyped(text); });
    confirmDeckNameButton->onClick.Add(this, &PopNameModifier::OnClickConfirm);
}

void PopNameModifier::Open() { JPop::Instance()->ShowInputKeyBoardPop(mainInputField, _wanted.maxByte); }

void PopNameModifier::OnDisable() {
    CompGUIPop::OnDisable();
    if (!JPop::IsNull()) JPop::Instance()->CloseInputKeyBoardPop();
}

void PopNameModifier::Show(Wanted wanted, Callback<std::string> onConfirm) {
    _wanted = std::move(wanted);
    _requestChangeName = std::move(onConfirm);
    textHeaderTitle->text = _wanted.title;
    textDescTitle->text = _wanted.description;
    confirmDeckNameButton->caption = _wanted.confirm;
    inputLimmitLengthText->text = FormatValue(_wanted.maxByte);
    mainInputField->text = _wanted.text;
    OnTyped(_wanted.text);
}

void PopNameModifier::OnTyped(const std::string& text) {
    if (text.size() > size_t(_wanted.maxByte))
        return mainInputField->Set(std::string(StringUtil::CutStringByUtf8Byte(text, _wanted.maxByte)));
    inputLengthText->text = FormatValue(text.size());
}

void PopNameModifier::OnClickConfirm() {
    const std::string text = mainInputField->text;
    std::string fault = FaultOf(text);
    fault.empty() ? _requestChangeName(text) : Toast(std::move(fault));
}

std::string PopNameModifier::FaultOf(const std::string& text) {
    static const Regex kSign(R"([^\p{L}\p{M}\p{Nd}])"), kVisible(R"(\S)");
    // Four spaces would pass the count of bytes, so blank text is refused first.
    if (!kVisible.IsMatch(text)) return Text(StringId::Str_Profile_EnterSpaces);
    if (text.size() < kLeastBytes || text.size() > size_t(_wanted.maxByte)) {
        return Text(StringId::Str_Profile_LimitByte, _wanted.maxByte);
    }
    // The text is cleaned as a name, so besides tags and line breaks, loose Korean letters,
    // doubled spaces and spaces at the ends count as a fault too.
    if (!_wanted.allowsMarkup && RichTextConvert::RemoveRichTextTags(text, false) != text) {
        mainInputField->Set("");
        return Text(StringId::Str_ToastMsg_WrongText);
    }
    // A space is a sign here as well: "Ab 1!" becomes "Ab1" in the field, to be confirmed again.
    if (!_wanted.allowsSigns && kSign.IsMatch(text)) {
        mainInputField->Set(kSign.Replace(text, ""));
        mainInputField->MoveCursorToEnd();
        return Text(StringId::Str_ToastMsg_CannotSpecialCharacter);
    }
    if (_wanted.allowsBannedWords) return "";
    const BadWordFilter& filter = BadWordFilter::Instance();
    const bool isBanned = filter.ContainsBadWord(text);
    if (!isBanned && !filter.ContainsHiddenBadWord(text)) return "";
    mainInputField->Set("");
    return isBanned ? Text(StringId::Str_Profile_ForbiddenWords1, text) : Text(StringId::Str_Profile_ForbiddenWords2);
}
