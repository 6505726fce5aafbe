/*
 * Fits single parts of a window (rows, facts, counters, gauges, steppers, stages and buttons) into
 * rectangles they are given. A method cuts strips off its rectangle for icons, captions and
 * buttons, and what is left goes to the text or value. PlaceRow picks the method for a row, and
 * the buttons of rows, counters and steppers all go through PlaceButton. A part is put in place
 * and dressed before its contents are, because PlaceInButton reads both the place and the look.
 */
#include "engine/draw/Text.h"
#include "engine/layout/Dress.h"
#include "engine/layout/Placer.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/DropDown.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Toggle.h"

namespace detail::layout {

namespace {

constexpr float kIconSize = 34, kGaugeThickness = 28;
constexpr Vector2 kStepButton{56, 54}, kStepField{168, 54};
constexpr float kSecondLine = 21, kPriceIcon = 24;

// Takes the first match in list order and skips hidden parts. Null means that none is shown, so
// callers test the result before they use it.
Part* FirstShown(const Parts& parts, bool (Part::*isWanted)() const) {
    const auto found =
        std::ranges::find_if(parts, [&](const Part* part) { return part->isShown && (part->*isWanted)(); });
    return found != parts.end() ? *found : nullptr;
}

}  // namespace

void Placer::PlaceRow(Part& row, Rect place) {
    // Being a button outranks the kind: such a row gets a footer button's look and never reaches
    // the tests below.
    if (row.IsButton()) return PlaceButton(row, place, LookInFooter(row, false));
    if (row.kind == Kind::Counter) return PlaceCounter(row, place, false);
    row.kind == Kind::Fact ? PlaceFact(row, place) : PlaceControl(row, place);
}

void Placer::PlaceFact(Part& fact, Rect place) {
    Surface("chip_light", place);
    Rect room = Borders{6, 0, 14, 0}.Inside(place);
    PlaceIconOf(fact, CutLeft(room, fact.naming.icon.empty() && fact.guests.empty() ? 0 : kIconSize, 10));
    DressText(fact, TextUse::FactValue);
    const std::string caption = CaptionOf(fact.object.name);
    const float wanted = Text::Measure(caption, TextStyle::Of(TextLook::Caption)).x;
    // The caption may take what the value leaves, but at least 40% of the room. With a room of 300
    // and a value that wants 200, the rest is under 100, so the limit is 120; a shorter caption
    // takes just its own width.
    const float left = std::max(room.width - fact.widget->WantedSize().x - kSmallGap, room.width * 0.4f);
    Caption(caption, CutLeft(room, std::min(wanted, left), kSmallGap), TextLook::Caption);
    Put(fact, room);
}

/// Its own picture, else the icon that its name speaks of.
void Placer::PlaceIconOf(Part& fact, Rect place) {
    Part* picture = FirstShown(fact.guests, &Part::IsPicture);
    picture ? PlacePicture(*picture, place) : Icon(fact.naming.icon, place);
}

// A drop-down says by itself what it is.
void Placer::PlaceControl(Part& control, Rect place) {
    const Parts content = ContentOf(control);
    Part* text = FirstShown(content, &Part::IsText);
    const std::string caption = CaptionOf(control.object.name);
    // Three cases take the whole place with no caption beside them: a drop-down, a control with no
    // words to show, and one higher than 68, twice the icon size.
    if (control.As<DropDown>() || (caption.empty() && !text) || place.height > 2 * kIconSize)
        return PutControl(control, place);

    const float words = Text::Measure(caption, TextStyle::Of(TextLook::Sentence)).x + 20;
    // The control gets what the words leave, but no less than half, up to kControlWidth. In a
    // place of 400, words of 150 leave it 250, while words of 300 still leave it 200.
    float width = std::min(kControlWidth, std::max(place.width - words, place.width / 2));
    // An input field has no upper limit: in a place of 600 with words of 120 it gets 470.
    if (control.As<InputField>()) width = std::max(place.width - words - 10, place.width / 2);
    if (control.As<Toggle>()) width = std::min(std::max(control.widget->WantedSize().x, 48.f), place.width);
    // The caption's text is handed on so that PutControl doesn't count it among the pieces and
    // place it inside the control.
    PutControl(control, CutRight(place, width, kSmallGap), text);
    CutLeft(place, 10);
    if (!text) return Caption(caption, place, TextLook::Sentence);
    const Scope scope(*this, control);
    Put(*text, place);
    DressText(*text, TextUse::OfControl);
}

/// One that is made of several widgets shares its width among them.
void Placer::PutControl(Part& control, Rect place, const Part* captionText) {
    Put(control, place);
    // Without a role the control is a single widget and is done once it is put.
    if (!control.role) return;
    Parts pieces = ContentOf(control);
    std::erase(pieces, captionText);
    const float width = ShareOf(place.width, pieces.size(), 4);
    for (Part* piece : pieces) PlaceInLine(*piece, CutLeft(place, width, 4), false);
}

void Placer::PlaceCounter(Part& counter, Rect place, bool isChip) {
    Put(counter, place);
    counter.isWhole = counter.hasGround = true;
    const Scope scope(*this, counter);
    DressButton(counter, "");
    Surface(isChip ? "chip" : "chip_light", place);
    const Parts content = ContentWithIcons(counter);
    Rect room = Borders{isChip ? 0.f : 6.f, 0, 6, 0}.Inside(place);
    // On a chip the icon's room is a square as high as the chip; in a row it is 34 wide.
    const Rect icon = CutLeft(room, isChip ? place.height : kIconSize, 2);
    Part* picture = FirstShown(content, &Part::IsPicture);
    picture ? PlacePicture(*picture, icon) : Icon(counter.naming.icon, icon);
    // PlacePicture dresses the picture by its own icon name, this call by the counter's. It also
    // reaches a picture without a widget, for which PlacePicture returns before dressing.
    if (picture) DressIcon(*picture, counter.naming.icon);
    if (Part* more = FirstShown(content, &Part::IsButton))
        PlaceButton(*more, Centered(CutRight(room, 30), {30, 31}), "round_honey", "plus");
    CutRight(room, 6);
    if (!isChip) Caption(CaptionOf(counter.object.name), CutLeft(room, room.width / 2), TextLook::Caption);
    if (Part* number = FirstShown(content, &Part::IsText)) {
        Put(*number, room);
        DressText(*number, isChip ? TextUse::OnChip : TextUse::FactValue);
    }
}

void Placer::PlaceGauge(Part& gauge, Rect place) {
    const std::string& icon = gauge.naming.icon.empty() ? _subjectIcon : gauge.naming.icon;
    // A strip no higher than the bar itself has no room for an icon, so the gauge then takes its
    // full width.
    if (!icon.empty() && place.height > kGaugeThickness) Icon(icon, CutLeft(place, place.height + 4, kSmallGap));
    place = Centered(place, {place.width, kGaugeThickness});
    Put(gauge, place);
    PlaceOnGauge(gauge, place);
}

void Placer::PlaceOnGauge(Part& gauge, Rect place) {
    if (Part* text = FirstShown(ContentOf(gauge), &Part::IsText)) {
        Put(*text, place);
        DressText(*text, TextUse::OnGauge);
    }
}

void Placer::PlaceStepper(const Stepper& stepper, Rect place) {
    // The block is 300 wide: a field of 168 and, on each side, a button of 56 with a gap of 10.
    // Once both buttons are cut off, the field's width is left for the amount.
    Rect room = Centered(place, {kStepField.x + 2 * (kStepButton.x + 10), kStepField.y});
    for (const bool isMinus : {true, false}) {
        Part& part = isMinus ? *stepper.minus : *stepper.plus;
        Suggest(*part.As<Button>(), &Button::hasCaption, false);
        const Rect square = isMinus ? CutLeft(room, kStepButton.x, 10) : CutRight(room, kStepButton.x, 10);
        PlaceButton(part, square, "button_lilac", isMinus ? "minus" : "plus");
    }
    if (stepper.amount->IsText()) Surface("input", room);
    // The icon's square is as high as the field, 54, and the inset of 10 on each side brings it
    // down to 34, the usual icon size.
    if (!stepper.amount->guests.empty()) PlaceIconOf(*stepper.amount, Inset(CutLeft(room, room.height), 10));
    Put(*stepper.amount, stepper.amount->IsText() ? Inset(room, 6) : room);
    DressText(*stepper.amount, TextUse::Amount);
}

/// A ground fills the glass; the others stand on the stage, and without any the icon of the window's subject does.
void Placer::PlaceStage(const Parts& pictures, Rect place) {
    // A copy, since the ground is taken out of the list below and the caller's list must stay
    // whole.
    Parts figures = pictures;
    const auto ground =
        std::ranges::find_if(figures, [](const Part* one) { return one->widget && one->naming.Has(Word::Ground); });
    Part* glass = _owner;
    _owner->ornaments.push_back({Ornament::Kind::Stage, "", place});
    if (ground != figures.end()) {
        glass = *ground;
        figures.erase(ground);
        Put(*glass, Inset(place, 2));
        if (Image* image = glass->As<Image>()) Suggest(*image, &Image::keepsForm, false);
    }
    glass->ornaments.push_back({Ornament::Kind::Surface, "pane", place});
    // A ground with a picture of its own is enough. In other cases without figures the subject's
    // icon is drawn.
    if (glass != _owner && figures.empty() && HasPicture(glass)) return;

    const size_t count = std::max(figures.size(), size_t(1));
    // Figures are square. For one figure in a wide place 200 high, the side is 136 and the feet
    // are 166 down, so its top is 30 below the place's top. Many figures shrink to share the
    // width.
    const float side = std::min(place.height * 0.68f, ShareOf(place.width - 2 * kGap, count, kSmallGap));
    const float feet = place.y + place.height * 0.83f, length = LengthOf(count, side, kSmallGap);
    Rect room{place.Center().x - length / 2, feet - side, length, side};
    const std::string icon = _subjectIcon.empty() ? "dragon" : _subjectIcon;
    if (figures.empty()) Surface("shadow", Around({room.Center().x, feet - side * 0.07f}, {side * 0.8f, side * 0.28f}));
    if (figures.empty()) Icon(icon, room);
    for (Part* figure : figures) {
        DressIcon(*figure, icon);
        PlacePicture(*figure, CutLeft(room, side, kSmallGap));
        // Figures that come after the ground by index need no lift.
        if (glass != _owner && figure->index < glass->index) Lift(*figure, _survey.Top(), 0);
    }
}

// A figure has no rectangle: its feet stand at its object's place.
void Placer::PlacePicture(Part& picture, Rect place) {
    if (!picture.widget) return Put(picture, {place.Center().x, place.y + place.height * 0.94f, 0, 0});
    if (RawImage* raw = picture.As<RawImage>()) Suggest(*raw, &RawImage::keepsForm, true);
    DressIcon(picture, picture.naming.icon);
    Put(picture, place);
}

void Placer::PlaceSideButton(Part& button, Rect place) {
    PlaceButton(button, place, "round_cream", button.naming.icon);
}

void Placer::PlaceButton(Part& button, Rect place, std::string_view look, std::string_view icon) {
    // The order matters: PlaceInButton works from the place set here and the look set by
    // DressButton.
    Put(button, place);
    DressButton(button, look, icon);
    PlaceInButton(button);
}

void Placer::PlaceInButton(Part& part) {
    Button& button = *part.As<Button>();
    part.isWhole = true;
    const Parts content = ContentWithIcons(part);
    if (content.empty()) return;
    Parts prices;
    Part* caption = nullptr;
    for (Part* one : content) {
        if (!one->isShown || !one->IsText()) continue;
        // The first shown text that is no price becomes the caption. All later ones join the
        // prices, even if IsPrice denies them, so no shown text is dropped.
        caption || IsPrice(*one, part) ? prices.push_back(one) : void(caption = one);
    }
    const Scope scope(*this, part);
    // Two lines need a height of at least 56, twice 21 plus 14. In a lower button the price shares
    // the line with the caption.
    const bool hasTwoLines = !prices.empty() && part.place->height >= 2 * kSecondLine + 14;
    if (!button.IsGiven(&button.secondLine)) button.secondLine = hasTwoLines ? kSecondLine : 0;
    // The button's own caption is wanted if no text serves as one and the prices leave a line
    // free. A lone price gives false at a height of 50 and true at 60. Without texts the value
    // stays as it was.
    if (!button.IsGiven(&button.hasCaption) && std::ranges::any_of(content, &Part::IsText))
        button.hasCaption = !caption && (prices.empty() || hasTwoLines);

    Rect room = button.look.empty() ? *part.place : Surfaces::ShapeOf(button.look).pad.Inside(*part.place);
    Part* picture = FirstShown(content, &Part::IsPicture);
    if (hasTwoLines) {
        PlacePrice(prices, picture, CutBottom(room, kSecondLine));
    } else if (!prices.empty()) {
        PlacePrice(prices, picture, CutRight(room, caption ? room.width / 2 : room.width));
    } else if (picture) {
        // A picture fills the button unless the button writes a caption from its words on a
        // "button_" look; then it keeps to a strip at the left, at most 34 wide.
        const bool isAlone =
            !caption && (!button.hasCaption || part.naming.words.empty() || !button.look.starts_with("button_"));
        PlacePicture(*picture, isAlone ? room : CutLeft(room, std::min(room.height, kIconSize)));
    }
    if (!caption) return;
    Put(*caption, room);
    DressText(*caption, button.look == "button_cream" ? TextUse::OnPaperButton : TextUse::OnButton);
}

void Placer::PlacePrice(const Parts& texts, Part* picture, Rect place) {
    // Needs at least one text, as the first one names the icon. PlaceInButton calls this only with
    // prices in hand.
    const bool hasIcon = picture || !texts[0]->naming.icon.empty();
    float length = 0;
    for (const Part* text : texts) DressText(*text, TextUse::Price), length += text->widget->WantedSize().x + 4;
    // Texts too long for the place are narrowed by one common share. With a width of 100, a lead
    // of 26 for the icon and texts of 148 in all, the share is 0.5. Texts that fit keep a share of
    // 1 and stand centered with the icon.
    const float lead = hasIcon ? kPriceIcon + 2 : 0, share = std::clamp((place.width - lead) / length, 0.f, 1.f);
    Rect room = Around(place.Center(), {lead + length * share, std::max(place.height, kPriceIcon + 4)});
    const Rect icon = CutLeft(room, lead);
    if (picture) DressIcon(*picture, texts[0]->naming.icon);
    picture ? PlacePicture(*picture, Inset(icon, 1)) : Icon(texts[0]->naming.icon, Inset(icon, 1));
    for (Part* text : texts) Put(*text, CutLeft(room, (text->widget->WantedSize().x + 4) * share));
}

}  // namespace detail::layout
