/*
 * Turns a plan into bands, which each carry a height and a function that places them later.
 * Heights are worked out first, at the width given, so that they can be summed and stretched
 * before anything is put; labels are therefore dressed while the bands are made. The functions
 * refer to the plan and its sections instead of copying them, so the plan has to live until the
 * bands are laid. Some methods settle the order of the content for one setting, others add one
 * kind of it.
 */
#include "engine/draw/Text.h"
#include "engine/layout/Dress.h"
#include "engine/layout/Placer.h"
#include "engine/widgets/DropDown.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Stack.h"

namespace detail::layout {

namespace {

constexpr float kRowHeight = 46, kTallInputHeight = 120, kGaugeHeight = 36, kHeadingHeight = 34, kStepperHeight = 54;
constexpr float kStripHeight = 48, kLineHeight = 90, kLowestList = 180, kSideStageHeight = 180;
constexpr float kSmallestSlot = 76, kLargestSlot = 112, kLonePicture = 96;
constexpr float kNarrowestColumn = 340;
constexpr float kMostLines = 4;
constexpr size_t kMostListsAbreast = 3;

bool IsTall(const Part* row) {
    const InputField* input = row->As<InputField>();
    return input && input->lines != Lines::One;
}

float WidthInStrip(const Part& row) {
    if (row.As<DropDown>()) return 240;
    const float caption = Text::Measure(CaptionOf(row.object.name), TextStyle::Of(TextLook::Sentence)).x;
    if (row.kind == Kind::Control)
        return caption + 30 + (row.widget ? std::max(row.widget->WantedSize().x, 60.f) : kControlWidth);
    if (row.kind != Kind::Fact) return 180;
    // Dressed before it is measured, because the look sets the width. A caption of 60 and a value
    // of 45 need 175, which is rounded up to 192; the value can grow to 62 before the width jumps.
    DressText(row, TextUse::FactValue);
    // In steps, so that a number that counts does not shake its neighbours.
    return std::ceil((caption + row.widget->WantedSize().x + 70) / 24) * 24;
}

}  // namespace

Placer::Bands Placer::BandsOf(Plan& plan, float width, float stageHeight) {
    Bands bands;
    if (stageHeight > 0)
        bands.push_back({stageHeight, [&](Rect place) { PlaceStage(plan.mainPictures, place); }, kGap});
    for (const Section& section : plan.sections) AddSection(bands, section, width, plan);
    AddStepper(bands, plan);
    // Each sentence makes a band of its own, so a single band beside a sentence must be that
    // sentence; it may then fill the whole room. Lists are left out, as their height follows the
    // content.
    if (bands.size() == 1 && plan.setting != Setting::List && !plan.sections[0].sentences.empty())
        bands[0].grows = true;
    return bands;
}

Placer::Bands Placer::BandsAboveLists(Plan& plan, float width) {
    Bands bands;
    const Section& section = plan.sections[0];
    // With a side panel these parts go to BandsOfSidePanel, so adding them here too would place
    // them twice.
    if (!plan.HasSidePanel()) {
        if (!section.rows.empty() || !plan.sideButtons.empty())
            bands.push_back({kStripHeight, [&](Rect place) { PlaceStrip(plan, place); }, kSmallGap + 2});
        AddSentences(bands, section.sentences, width, plan.setting);
        AddSlots(bands, section.pictures, width, kSmallestSlot);
        AddGauges(bands, section.gauges);
        AddStepper(bands, plan);
    }
    for (const Parts& slots : section.slots) AddSlots(bands, slots, width, kLargestSlot);
    AddLines(bands, section.lines, width);
    AddLists(bands, plan);
    return bands;
}

Placer::Bands Placer::BandsOfSidePanel(Plan& plan, float width) {
    Bands bands;
    const Section& section = plan.sections[0];
    if (!plan.mainPictures.empty())
        bands.push_back({kSideStageHeight, [&](Rect place) { PlaceStage(plan.mainPictures, place); }});
    AddSlots(bands, section.pictures, width, kLonePicture);
    // Passing Area rather than the plan's own setting holds the sentences here to four lines at
    // the most.
    AddSentences(bands, section.sentences, width, Setting::Area);
    AddGauges(bands, section.gauges);
    AddRows(bands, section.rows, 1);
    AddStepper(bands, plan);
    return bands;
}

Placer::Bands Placer::BandsInList(Plan& plan, float width) {
    Bands bands = BandsOf(plan, width, plan.mainPictures.empty() ? 0 : kSideStageHeight);
    for (const TabRow& row : plan.tabRows) AddTabs(bands, row);
    AddLists(bands, plan);
    if (!plan.actions.empty()) bands.push_back({kFooterHeight, [&](Rect place) { PlaceFooter(plan.actions, place); }});
    return bands;
}

void Placer::AddSection(Bands& bands, const Section& section, float width, const Plan& plan) {
    if (section.container && !section.IsEmpty()) {
        const auto placeHeading = [&](Rect place) {
            const std::string heading = CaptionOf(section.container->object.name);
            const float length = Text::Measure(heading, TextStyle::Of(TextLook::Value)).x;
            // CutLeft takes the caption's length off the place, so the rule must come after it to
            // fill just the rest.
            Caption(heading, CutLeft(place, length, kColumnGap), TextLook::Value);
            Surface("rule", Centered(place, {place.width, 12}));
        };
        bands.push_back({kHeadingHeight, placeHeading});
    }
    AddSlots(bands, section.pictures, width, kLonePicture);
    AddSentences(bands, section.sentences, width, plan.setting);
    AddGauges(bands, section.gauges);
    AddRows(bands, section.rows, width >= 2 * kNarrowestColumn + kGap ? 2 : 1);
    for (const Parts& slots : section.slots) AddSlots(bands, slots, width, kLargestSlot);
    AddLines(bands, section.lines, width);
}

void Placer::AddSentences(Bands& bands, const Parts& sentences, float width, Setting setting) {
    for (Part* sentence : sentences) {
        const TextUse use = setting == Setting::List ? TextUse::LongText : TextUse::Sentence;
        DressText(*sentence, sentence->kind == Kind::Title ? TextUse::Heading : use);
        const Label& label = *sentence->As<Label>();
        const float wanted = label.WantedSize(std::max(width, 1.f)).y;
        // Outside a list the text is held to four lines: with lines of 20 a text that wants 130
        // gets 80, and 86 with the margin below. A list can scroll, so there it gets its 136.
        const float height =
            setting == Setting::List ? wanted : std::min(wanted, kMostLines * Text::LineHeight(label.Style()));
        bands.push_back({std::ceil(height) + 6, [this, sentence](Rect place) { Put(*sentence, place); }});
    }
}

void Placer::AddGauges(Bands& bands, const Parts& gauges) {
    for (Part* gauge : gauges)
        bands.push_back({kGaugeHeight, [this, gauge](Rect place) { PlaceGauge(*gauge, place); }});
}

void Placer::AddRows(Bands& bands, const Parts& rows, size_t columns) {
    for (size_t i = 0; i < rows.size();) {
        Part* left = rows[i++];
        // A tall input stands alone. In two columns the rows A, B, tall C and D give the bands A
        // with B, C, and D, where C and D take the full width.
        Part* right = columns > 1 && i < rows.size() && !IsTall(left) && !IsTall(rows[i]) ? rows[i++] : nullptr;
        const auto placeBoth = [this, left, right](Rect place) {
            if (right) PlaceRow(*right, CutRight(place, ShareOf(place.width, 2, kGap), kGap));
            PlaceRow(*left, place);
        };
        bands.push_back({IsTall(left) ? kTallInputHeight : kRowHeight, placeBoth});
    }
}

void Placer::AddSlots(Bands& bands, const Parts& slots, float width, float largest) {
    if (slots.empty()) return;
    const size_t most = std::max(size_t((width + kSmallGap) / (kSmallestSlot + kSmallGap)), size_t(1));
    // Slots are spread evenly instead of filling lines one by one: seven slots with room for five
    // make two lines of at most four, so 4 and 3 rather than 5 and 2.
    const size_t lines = (slots.size() + most - 1) / most, perLine = (slots.size() + lines - 1) / lines;
    const float side = std::floor(std::min(ShareOf(width, perLine, kSmallGap), largest));
    for (size_t first = 0; first < slots.size(); first += perLine) {
        // The span points into the caller's list, which must live as long as the band.
        const std::span line = std::span(slots).subspan(first, std::min(perLine, slots.size() - first));
        const auto placeLine = [this, line, side](Rect place) {
            // A shorter last line is centred, too, as its length counts its own slots only.
            Rect room = Centered(place, {LengthOf(line.size(), side, kSmallGap), side});
            for (Part* slot : line) {
                const Rect square = CutLeft(room, side, kSmallGap);
                slot->IsPicture() ? PlacePicture(*slot, square) : PlaceTile(*slot, square);
            }
        };
        bands.push_back({side, placeLine});
    }
    bands.back().gapAfter = kGap;
}

void Placer::AddLines(Bands& bands, const Parts& lines, float width) {
    for (Part* line : lines) {
        if (const Ref<Stack> stack = line->object.GetComponent<Stack>()) {
            bands.push_back({stack->WantedSize(width).y, [this, line](Rect place) { Put(*line, place); }});
        } else if (line->kind != Kind::Elements) {
            // A group without cells gets no band and is not put.
            bands.push_back({kLineHeight, [this, line](Rect place) { PlaceLine(*line, place); }});
        } else if (const Parts cells = CellsOf(*line); !cells.empty()) {
            // A height of 0 tells GridFor that no view cuts the cells. Cells and grid are copied
            // into the function below because they end with this block.
            const Grid grid = GridFor(*cells[0], {width, 0}, false);
            const auto placeCells = [this, line, cells, grid](Rect place) {
                Put(*line, place), PlaceGrid(cells, grid, place);
            };
            bands.push_back({grid.HeightOf(cells.size()), placeCells});
        }
    }
}

void Placer::AddLists(Bands& bands, const Plan& plan) {
    // Five lists give a band of three and one of two.
    for (size_t first = 0; first < plan.lists.size(); first += kMostListsAbreast) {
        const std::span lists =
            std::span(plan.lists).subspan(first, std::min(kMostListsAbreast, plan.lists.size() - first));
        // The text for emptiness belongs to the first list only. PlaceList must come before
        // PlaceEmptyText, which reads the list's place.
        const auto placeLists = [this, lists, emptyText = first == 0 ? plan.emptyText : nullptr](Rect room) {
            const float width = ShareOf(room.width, lists.size(), kColumnGap);
            for (Part* list : lists) PlaceList(*list, CutLeft(room, width, kColumnGap));
            if (emptyText) PlaceEmptyText(*emptyText, *lists[0]);
        };
        // 180 is the least height; the band may grow, as a list can scroll within whatever it
        // gets.
        bands.push_back({kLowestList, placeLists, kGap, true});
    }
}

void Placer::AddStepper(Bands& bands, const Plan& plan) {
    if (plan.stepper) bands.push_back({kStepperHeight + kGap, [&](Rect place) { PlaceStepper(*plan.stepper, place); }});
}

void Placer::PlaceStrip(const Plan& plan, Rect place) {
    Rect buttons = CutRight(place, LengthOf(plan.sideButtons.size(), kStripHeight, kSmallGap),
                            plan.sideButtons.empty() ? 0 : kGap);
    for (Part* button : plan.sideButtons) PlaceSideButton(*button, CutLeft(buttons, kStripHeight, kSmallGap));

    const Parts& rows = plan.sections[0].rows;
    float wanted = 0;
    for (const Part* row : rows) wanted += WidthInStrip(*row);
    // Rows keep the width they want unless the strip is too short: with 480 left beside the gaps
    // and 600 wanted each is scaled by 0.8, so that longer rows stay longer. They are not
    // stretched.
    const float share = std::min(ShareOf(place.width, rows.size(), kSmallGap + 2) * float(rows.size()) / wanted, 1.f);
    for (Part* row : rows) PlaceRow(*row, CutLeft(place, WidthInStrip(*row) * share, kSmallGap + 2));
}

}  // namespace detail::layout
