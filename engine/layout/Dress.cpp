/*
 * Gives texts, buttons, pictures and lists their looks, icons and captions, once it is known where
 * they stand. A text's look is a row of a table, chosen by its use; a button's can come from
 * LookInFooter or LookInLine, which ask HasPrice whether it shows a cost. Fields that a widget
 * reports as given are left as they are. The game's own texts come in through FromGame, and
 * CaptionOf and EmptyListSentence have a fallback for when it has none.
 */
#include "engine/layout/Dress.h"

#include <algorithm>

#include "engine/layout/AutoLayout.h"
#include "engine/layout/Cuts.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CellList.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

namespace detail::layout {

namespace {

struct TextRule {
    TextUse use;
    TextLook look;
    // With these defaults a row need only go as far as its last field that differs.
    Align align = Align::Center;
    Fit fit = Fit::Button;
    float letterSize = 0;
};

// Each TextUse needs a row here, as DressText uses what it finds without a check.
constexpr TextRule kTextRules[] = {
    {TextUse::Ribbon, TextLook::Title},
    {TextUse::Heading, TextLook::Value},
    {TextUse::Sentence, TextLook::Sentence, Align::Center, Fit::Sentence},
    {TextUse::LongText, TextLook::Sentence, Align::TopLeft, Fit::Sentence},
    {TextUse::FactValue, TextLook::Value, Align::Right},
    {TextUse::OfControl, TextLook::Sentence, Align::Left},
    {TextUse::Amount, TextLook::Value, Align::Center, Fit::Button, 26},
    {TextUse::OnChip, TextLook::Number, Align::Right},
    {TextUse::OnGauge, TextLook::Number},
    {TextUse::OnButton, TextLook::Button},
    {TextUse::OnPaperButton, TextLook::Value},
    {TextUse::Price, TextLook::Number, Align::Center, Fit::Button, 19},
    {TextUse::LineHeading, TextLook::Value, Align::Left},
    {TextUse::LineSentence, TextLook::Caption, Align::Left, Fit::Sentence},
    {TextUse::LineFact, TextLook::Caption, Align::Left},
    {TextUse::TileCorner, TextLook::Number, Align::Right, Fit::Button, 17},
    {TextUse::TileName, TextLook::Label},
    {TextUse::OnMark, TextLook::Dot},
};

// An empty std::function throws when it is called, so without a source the answer is "", as for a
// name that the game has no text for.
std::string FromGame(std::string_view name) { return AutoLayout::captionSource ? AutoLayout::captionSource(name) : ""; }

// Changes the field only while it still holds what was last put there. After "button_cream" from
// here, "button_honey" replaces it; but if code has set "button_sky" since, the two differ and the
// field stays.
void Follow(Button& button, std::string& field, std::string& lastGiven, std::string_view value) {
    if (!button.IsGiven(&field) && field == lastGiven) field = lastGiven = value;
}

}  // namespace

void DressText(const Part& text, TextUse use) {
    Label* label = text.As<Label>();
    if (!label) return;
    const TextRule& rule = *std::ranges::find(kTextRules, use, &TextRule::use);
    // The letter size belongs to the look of the same row, so it is suggested only where that look
    // was taken.
    if (Suggest(*label, &Label::look, rule.look)) Suggest(*label, &Label::letterSize, rule.letterSize);
    Suggest(*label, &Label::align, rule.align);
    Suggest(*label, &Label::fit, rule.fit);
}

void DressTabText(const Part& text, bool isChosen) {
    Label* label = text.As<Label>();
    // Written directly, since it has to go back and forth as the choice moves between tabs.
    if (label && !label->IsGiven(&label->look)) label->look = isChosen ? TextLook::Button : TextLook::Value;
}

void DressButton(const Part& part, std::string_view look, std::string_view icon) {
    Button* button = part.As<Button>();
    if (!button) return;
    LayoutTrimming& memory = LayoutTrimming::Of(part.object);
    Follow(*button, button->look, memory.look, look);
    Follow(*button, button->icon, memory.icon, icon);
    // Asked first, so that the game is not called for a caption that would not be used.
    if (!button->IsGiven(&button->caption)) Suggest(*button, &Button::caption, FromGame(part.object.name));
}

void DressPicture(const Part& part, std::string_view picture) {
    Image* image = part.As<Image>();
    if (image && !image->IsGiven(&image->picture)) Suggest(*image, &Image::picture, std::string(picture));
}

void DressIcon(const Part& part, std::string_view icon) {
    // Without this check an empty name would become the picture "icon/".
    if (!icon.empty()) DressPicture(part, "icon/" + std::string(icon));
}

void DressList(const Part& list) {
    // The part's widget must be a ScrollView; only a CellList gets the sentence and the gap too.
    ScrollView& view = *list.As<ScrollView>();
    Suggest(view, &ScrollView::look, "panel");
    Suggest(view, &ScrollView::padding, 14);
    CellList* cells = list.As<CellList>();
    if (!cells) return;
    if (!cells->IsGiven(&cells->emptyText)) Suggest(*cells, &CellList::emptyText, EmptyListSentence());
    Suggest(*cells, &CellList::gap, kCellGap);
}

std::string CaptionOf(const std::string& name) {
    const std::string caption = FromGame(name);
    return caption.empty() ? Naming::Of(name).words : caption;
}

std::string EmptyListSentence() {
    const std::string sentence = FromGame(AutoLayout::kEmptyListName);
    return sentence.empty() ? "Nothing here yet." : sentence;
}

bool HasPicture(const Part* part) {
    const Image* image = part->As<Image>();
    return image ? !image->picture.empty() : part->IsPicture();
}

// A text named for a price counts at once. Another counts if it is about something else than its
// button: in "btnBuy", "txtGold" is a price, while "txtBuy" has the button's own stem and is its
// caption.
bool IsPrice(const Part& inButton, const Part& button) {
    const Naming& naming = inButton.naming;
    if (!inButton.IsText() || naming.Has(Word::Price)) return inButton.IsText();
    return !naming.words.empty() && naming.stem != button.naming.stem && !naming.EndsWith(Word::Title) &&
           !naming.EndsWith(Word::Name);
}

bool HasPrice(const Part& button) {
    // ContentOf also gives hidden things, and a hidden price must not colour the button.
    return std::ranges::any_of(ContentOf(button),
                               [&](const Part* one) { return one->isShown && IsPrice(*one, button); });
}

std::string_view LookInFooter(const Part& action, bool isMain) {
    // Being main goes before having a price, so a main action that costs something is still honey.
    if (isMain) return "button_honey";
    return HasPrice(action) ? "button_lilac" : "button_cream";
}

// The first match wins: a button with "remove" in its name is berry even if it has a price. A main
// action whose name ends in a word such as "later" stays cream.
std::string_view LookInLine(const Part& action, bool isMain) {
    if (action.naming.Has(Word::Danger)) return "button_berry";
    if (action.naming.Has(Word::Social)) return "button_sky";
    if (HasPrice(action)) return "button_lilac";
    return isMain && !action.naming.EndsWith(Word::Cancel) ? "button_leaf" : "button_cream";
}

}  // namespace detail::layout
