/*
 * Parses a figure's text into parts, measures them, and paints their pictures into one atlas for
 * each scale asked for. The text is read twice, first to make the parts and then to link them to
 * their parents; a broken line or a lack of parts gives a replacement figure. Measure comes after
 * the linking and before PicturesFor, which divides by the reach. Atlases are kept in the rig and
 * freed with it, or earlier when they go unused.
 */
#include "engine/motion/Rig.h"

#include <algorithm>
#include <numeric>

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/draw/Draw.h"
#include "engine/draw/IconFor.h"
#include "engine/motion/MotionTexts.h"
#include "engine/motion/WordLine.h"
#include "engine/objects/Time.h"
#include "engine/values/Numbers.h"
#include "engine/view/Visual.h"

namespace detail {
namespace {

constexpr float kCopyDelay = 0.13f;
constexpr float kLeastPixelsPerUnit = 0.2f, kMostPixelsOfReach = 1024;
constexpr int kFramesKept = 3600;

class RigReader {
public:
    RigReader(Rig& rig, const std::string& folder) : _rig(rig), _folder(folder) {}

    void Read(WordLine& line) {
        if (line.Skip("weight")) {
            _rig.weight = line.Word("the class");
        } else if (line.Skip("size")) {
            _rig.size = line.Number("the size", 0.01f, 100);
        } else if (line.Skip("part")) {
            ReadPart(line);
        } else {
            WordLine::Refuse(fmt::format("a line begins with weight, size or part, not \"{}\"", line.Peek()));
        }
    }

    /// In a second reading, since a parent may stand later.
    void Link(WordLine& line) {
        if (line.Skip("part")) {
            // The name is sure to be found, because this reading runs only if the first one passed
            // without a broken line.
            const int32_t child = *_rig.Find(line.Word("the part's name"));
            _rig.parts[child].parent = ParentOf(child, line.Word("the parent"));
        }
        while (!line.IsAtEnd()) line.Word("the rest");
    }

private:
    void ReadPart(WordLine& line) {
        if (_rig.parts.size() == Rig::kMostParts) WordLine::Refuse("a figure has at most 96 parts");
        Rig::Part part{.name = std::string(line.Word("the part's name"))};
        // "root" stands for no parent in ParentOf, and Find gives the first part of a name, so
        // neither may be taken twice.
        if (part.name == "root" || _rig.Find(part.name))
            WordLine::Refuse(fmt::format("{} is there already", part.name));
        const size_t dot = part.name.find('.');
        // A copy follows the tracks of the name before the dot. "arm.3" gets the key of "arm" and
        // a delay of 0.13 * (3 - 1) = 0.26 seconds; without a dot the whole name is the key.
        part.key = PartKey::Of(part.name.substr(0, dot));
        if (dot != part.name.npos) {
            part.delay = kCopyDelay * (WordLine::NumberOf(part.name.substr(dot + 1), "a copy's number", 1, 99) - 1);
        }
        part.picture = fmt::format("{}/{}.svg", _folder, part.name);
        // Passed over here and resolved by Link, when all parts are known.
        line.Word("the parent");
        part.pivot = {line.Number("the pivot's x"), line.Number("the pivot's y")};
        part.place = {line.Number("left"), line.Number("top"), line.Number("width", 1), line.Number("height", 1)};
        part.isHidden = line.Skip("hidden");
        _rig.parts.push_back(std::move(part));
    }

    int32_t ParentOf(int32_t child, std::string_view name) const {
        if (name == "root") return Rig::kRoot;
        const std::optional<int32_t> parent = _rig.Find(name);
        if (!parent) WordLine::Refuse(fmt::format("there is no part {}", name));
        // Walks up from the future parent; meeting the child would close a ring. If a hangs on b
        // already, hanging b on a goes from a to b and is refused. The links made before are free
        // of rings, so the walk ends.
        for (int32_t above = *parent; above != Rig::kRoot; above = _rig.parts[above].parent) {
            if (above == child) WordLine::Refuse(fmt::format("{} hangs on itself", name));
        }
        return *parent;
    }

    Rig& _rig;
    const std::string& _folder;
};

/// Gives each piece its place in a whole that is about square, and answers the size of that.
Picture PackInRows(std::span<Picture> pieces) {
    Picture whole;
    std::vector<Picture*> highestFirst;
    double area = 0;
    for (Picture& piece : pieces) {
        highestFirst.push_back(&piece);
        area += piece.width * piece.height;
        // At least as wide as the widest piece, so that each fits in a row. Pieces of 3x3, 4x2 and
        // 2x1 have an area of 19, which gives a width of 5; their tops become 0, 3 and 5, and the
        // whole is 5 by 6.
        whole.width = std::max({whole.width, piece.width, CeilToInt(std::sqrt(area))});
    }
    // Sorts pointers, so the pieces themselves stay in the order of the figure's parts, on which
    // MakeAtlas relies.
    std::ranges::sort(highestFirst, std::greater(), &Picture::height);
    int32_t left = 0, top = 0;
    for (Picture* piece : highestFirst) {
        // The first piece of a row is its highest, so the height of the whole so far is where the
        // next row can begin.
        if (left + piece->width > whole.width) left = 0, top = whole.height;
        piece->left = std::exchange(left, left + piece->width);
        piece->top = top;
        whole.height = std::max(whole.height, top + piece->height);
    }
    return whole;
}

}  // namespace

Rig Rig::Parse(std::string_view text, const std::string& folder) {
    const std::string path = folder + "/figure.txt";
    Rig rig;
    RigReader reader(rig, folder);
    bool isBroken = false;
    const auto onBroken = [&] { isBroken = true; };
    WordLine::ReadAll(text, path, [&](WordLine& line) { reader.Read(line); }, onBroken);
    if (!isBroken) WordLine::ReadAll(text, path, [&](WordLine& line) { reader.Link(line); }, onBroken);
    if (!isBroken && rig.parts.empty()) Log::Error(path + ":1: a figure needs a part");
    if (isBroken || rig.parts.empty()) return Replacement(folder);
    rig.Measure();
    return rig;
}

Rig Rig::Replacement(std::string_view name) {
    const std::string icon = FirstIconFor(name);
    Rig rig;
    rig.parts.push_back({.name = "body",
                         .picture = "icon/" + (icon.empty() ? "egg" : icon),
                         .key = PartKey::Of("body"),
                         .place = {-45, -88, 90, 90}});
    rig.Measure();
    return rig;
}

Rig::~Rig() {
    // A rig that was moved from has an empty list, so no atlas is freed twice.
    for (const Atlas& atlas : _atlases) Draw::Free(atlas.whole);
}

void Rig::Measure() {
    // Counts the steps up to the root. It ends because ParentOf lets no ring arise.
    const auto depthOf = [this](int32_t part) {
        int depth = 0;
        for (; part != kRoot; part = parts[part].parent) ++depth;
        return depth;
    };
    parentsFirst.resize(parts.size());
    std::iota(parentsFirst.begin(), parentsFirst.end(), 0);
    // A part is always one deeper than its parent and so comes after it. The order among parts of
    // equal depth is not fixed.
    std::ranges::sort(parentsFirst, {}, depthOf);

    for (const Part& part : parts) {
        height = std::max(height, -part.place.y);
        // Distance of the centre from the origin plus half the diagonal, which covers every
        // corner. The replacement's body spans -45 to 45 and -88 to 2: its height is 88 and its
        // reach 43 + 63.6, about 106.6.
        reach = std::max(reach, part.place.Center().Length() + part.place.Size().Length() / 2);
    }
    // Without a body, one of the parts that hang on the root counts. There must be at least one
    // part, which Parse and Replacement see to.
    footWidth = parts[Find("body").value_or(parentsFirst.front())].place.width;
}

std::optional<int32_t> Rig::Find(std::string_view part) const {
    const auto found = std::ranges::find(parts, part, &Part::name);
    return found != parts.end() ? std::optional(int32_t(found - parts.begin())) : std::nullopt;
}

std::span<const Picture> Rig::PicturesFor(float pixelsPerUnit) const {
    // The upper limit wins over the lower one. At a reach of 106.6 it is about 9.6 pixels per
    // unit, so 20 would be cut to that before it becomes a step.
    const float step =
        Visual::SizeStep(std::min(kMostPixelsOfReach / reach, std::max(kLeastPixelsPerUnit, pixelsPerUnit)));
    for (Atlas& atlas : _atlases) {
        // The steps are compared exactly, which works because MakeAtlas stores the very value it
        // was given. An atlas without a picture is passed over and painted anew.
        if (atlas.pixelsPerUnit != step || !atlas.whole) continue;
        atlas.lastFrame = Time::Frame();
        return atlas.parts;
    }
    // Cleans up before the new atlas is added, since this may also erase from the list of this
    // rig.
    MotionTexts::FreeUnusedAtlases();
    return _atlases.emplace_back(MakeAtlas(step)).parts;
}

Rig::Atlas Rig::MakeAtlas(float pixelsPerUnit) const {
    Atlas atlas{pixelsPerUnit};
    for (const Part& part : parts) {
        atlas.parts.push_back(
            {CeilToInt(part.place.width * pixelsPerUnit), CeilToInt(part.place.height * pixelsPerUnit)});
    }
    const Picture whole = PackInRows(atlas.parts);
    atlas.whole = Draw::Paint(whole.width, whole.height, [&] {
        for (size_t i = 0; i < parts.size(); ++i) {
            const Picture& piece = atlas.parts[i];
            Draw::Copy(Draw::Load(parts[i].picture, piece.width, piece.height),
                       {float(piece.left), float(piece.top), float(piece.width), float(piece.height)});
        }
    });
    // Up to here a piece held only its size and place, which the painting reads; now it becomes
    // that section of the painted whole.
    for (Picture& piece : atlas.parts) piece = atlas.whole.Part(piece.left, piece.top, piece.width, piece.height);
    return atlas;
}

void Rig::FreeUnusedAtlases() const {
    for (const Atlas& atlas : _atlases) {
        // 3600 frames are one minute at 60 frames a second. The erasing below counts on a freed
        // picture testing as false.
        if (Time::Frame() - atlas.lastFrame > kFramesKept) Draw::Free(atlas.whole);
    }
    std::erase_if(_atlases, [](const Atlas& atlas) { return !atlas.whole; });
}

}  // namespace detail
