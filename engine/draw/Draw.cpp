/*
 * Turns drawing calls into commands in the current list, which is that of the screen or, while a
 * picture is painted, that of the painting. The screen's list goes to the display when the frame
 * is shown, and into the framebuffer when its pixels are read. The commands of a painting or a
 * capture become the recipe of a new bitmap, which runs at once if a window is open and else when
 * it is needed. BeginFrame empties the screen's list, so it comes before the drawing of a frame.
 */
#include "engine/draw/Draw.h"

#include <optional>
#include <utility>

#include "engine/draw/Bitmaps.h"
#include "engine/draw/Crew.h"
#include "engine/draw/Display.h"
#include "engine/draw/Filters.h"
#include "engine/draw/Memo.h"
#include "engine/draw/PictureFile.h"
#include "engine/draw/Png.h"
#include "engine/draw/Text.h"
#include "engine/draw/Window.h"

using namespace detail;

namespace {

struct Screen {
    Framebuffer framebuffer{1280, 720};
    // Whole reads the framebuffer, so that member must stand before this one.
    DrawList list{Whole()};
    std::optional<Rect> safeArea;
    Picture white;

    Box Whole() const { return framebuffer.Contents().Whole(); }
} screen;

DrawList* list = &screen.list;  // or that of a painting
Memo<Picture, 2> loaded;

/// Leads what is drawn into a list of its own while it lives.
struct Painting {
    DrawList own;
    // Keeps the list that was current, so that a painting within a painting returns to the right
    // one.
    DrawList* before = std::exchange(list, &own);

    ~Painting() { list = before; }
};

/// A window will need the pixels anyway, and who loads ahead wants the work done now.
Picture FinishedForWindow(const Picture& picture) {
    if (Window::IsOpen()) Bitmaps::Use(picture)->Finish();
    return picture;
}

/// As it would be on a screen of another size.
Command Scaled(Command command, Vector2 factor) {
    const Box bounds = command.bounds;
    // Rounded outwards, so that no touched pixel is lost: at half size, 3 to 5 becomes 1.5 to 2.5
    // and so 1 to 3.
    command.bounds = {Floor(float(bounds.left) * factor.x), Floor(float(bounds.top) * factor.y),
                      Ceil(float(bounds.right) * factor.x), Ceil(float(bounds.bottom) * factor.y)};
    if (command.kind == Command::Kind::Copy) command.kind = Command::Kind::Quad;
    command.origin = command.origin * factor;
    command.across = command.across * factor;
    command.down = command.down * factor;
    return command;
}

Bitmap::Recipe RecipeOf(std::vector<Command> commands) {
    std::vector<std::shared_ptr<Bitmap>> sources;
    for (const Command& command : commands) {
        // A command holds a bare pointer. The shared ones keep its bitmap alive as long as the
        // recipe, even if the picture is freed first.
        if (command.bitmap) sources.push_back(command.bitmap->shared_from_this());
    }
    return [painted = std::move(commands), sources = std::move(sources)](Bitmap& bitmap) {
        detail::Fill(bitmap, painted, std::array{bitmap.Whole()}, 0);
    };
}

Picture PictureOf(std::vector<Command> commands, int32_t width, int32_t height) {
    return FinishedForWindow(Bitmaps::Add(width, height, RecipeOf(std::move(commands))));
}

}  // namespace

void detail::ResizeScreen(int32_t width, int32_t height) {
    screen.framebuffer = {width, height};
    // Comes after the new framebuffer, since Whole asks that for its size.
    screen.list.Clear(screen.Whole());
    screen.safeArea.reset();
}

std::span<const Command> detail::CommandsOfFrame() { return screen.list.Commands(); }

PlacedPicture detail::PictureOfFrame(size_t first, size_t end) {
    const std::span<const Command> drawn = CommandsOfFrame().first(end).subspan(first);
    Box around;
    for (const Command& command : drawn) around = around | command.bounds;
    if (around.IsEmpty()) return {};
    const Vector2 corner{float(around.left), float(around.top)};
    std::vector<Command> moved(drawn.begin(), drawn.end());
    for (Command& command : moved) {
        // With the corner at 100, 40, a command from 110, 50 goes to 10, 10. The edges across and
        // down are directions and stay as they are.
        command.bounds = command.bounds.Moved(-around.left, -around.top);
        command.origin = command.origin - corner;
    }
    return {Bitmaps::LetExpire(PictureOf(std::move(moved), around.Width(), around.Height())),
            {corner.x, corner.y, float(around.Width()), float(around.Height())}};
}

void Draw::Open(int32_t width, int32_t height, const char* windowTitle) {
    Display::Close();
    ResizeScreen(width, height);
    if (windowTitle) Display::Open(screen.Whole().Width(), screen.Whole().Height(), windowTitle);
}

void Draw::Close() {
    Display::Close();
    screen = {};
    // Handles still kept from earlier loading find nothing after this, so Load makes those
    // pictures again.
    Bitmaps::FreeAll();
    Crew::SetSize(0);
    Text::SetLanguage({});
    Text::SetNumberUnits({});
}

Vector2 Draw::ScreenSize() { return {float(screen.Whole().Width()), float(screen.Whole().Height())}; }

Rect Draw::SafeArea() { return screen.safeArea.value_or(Rect{0, 0, ScreenSize().x, ScreenSize().y}); }

void Draw::SetSafeArea(Rect area) { screen.safeArea = area; }

void Draw::BeginFrame() {
    // The list goes first, as its commands point to bitmaps that Bitmaps::BeginFrame may destroy.
    screen.list.Clear(screen.Whole());
    Bitmaps::BeginFrame();
}

void Draw::Show() { Display::Show(screen.list.Commands(), screen.framebuffer); }

Picture Draw::Load(std::string_view name, int32_t width, int32_t height) {
    if (name.empty() || width < 0 || height < 0 || (width == 0 && height == 0)) return {};
    // The key has the sizes as asked for, a 0 included, so asking again in the same way finds the
    // same entry.
    Picture& picture = loaded.At(name, {Bits(width), Bits(height)});
    // Use also marks the picture as needed in this frame, so that loading it in each frame keeps
    // it from expiring.
    if (Bitmaps::Use(picture)) return picture;
    const std::shared_ptr<const PictureFile> file = PictureFile::Find(name);
    const Vector2 size = file->NaturalSize();
    if (width == 0) width = Round(float(height) * size.x / size.y);
    // Width 100 and a natural size of 64 x 32 give 100 * 32 / 64 = 50.
    if (height == 0) height = Round(float(width) * size.y / size.x);
    picture = Bitmaps::LetExpire(Bitmaps::Add(width, height, [file](Bitmap& bitmap) { file->Render(bitmap); }));
    return FinishedForWindow(picture);
}

void Draw::FreeUnused() { Bitmaps::FreeUnused(); }

bool Draw::Has(std::string_view name) { return PictureFile::Exists(name); }

Vector2 Draw::NaturalSize(std::string_view name) {
    return name.empty() ? Vector2{} : PictureFile::Find(name)->NaturalSize();
}

Picture Draw::Paint(int32_t width, int32_t height, const std::function<void()>& paint) {
    if (width <= 0 || height <= 0) return {};
    // The bitmap is made only to learn its cut size, so that the list is clipped to what the
    // picture will have.
    Painting painting{DrawList(Bitmap(width, height).Whole())};
    paint();
    const std::span<const Command> commands = painting.own.Commands();
    return PictureOf({commands.begin(), commands.end()}, width, height);
}

Picture Draw::Make(const Pixels& pixels) {
    const Box whole{0, 0, pixels.width, pixels.height};
    if (whole.IsEmpty() || whole.Area() != std::ssize(pixels.colors)) return {};
    // Holds the pixels by reference, so the recipe must run before this method returns; Finish
    // below sees to it.
    const Picture picture = Bitmaps::Add(pixels.width, pixels.height, [&](Bitmap& bitmap) { bitmap.Write(pixels); });
    Bitmaps::Use(picture)->Finish();
    return picture;
}

Picture Draw::Decode(std::string_view bytes) { return Make(DecodePngOrJpeg(bytes)); }

Picture Draw::Capture(int32_t width, int32_t height, std::function<Pixels(Pixels seen)> develop) {
    const Vector2 whole = ScreenSize(), factor{float(width) / whole.x, float(height) / whole.y};
    std::vector<Command> small;
    for (const Command& command : CommandsOfFrame()) small.push_back(Scaled(command, factor));
    auto recipe = [draw = RecipeOf(std::move(small)), develop = std::move(develop)](Bitmap& bitmap) {
        draw(bitmap);
        bitmap.Write(develop(bitmap.Read(bitmap.Whole())));
    };
    return FinishedForWindow(Bitmaps::Add(width, height, std::move(recipe)));
}

void Draw::Free(const Picture& picture) { Bitmaps::Free(picture); }

void Draw::Copy(const Picture& picture, Rect place, Rgba color) { list->Copy(picture, place, color); }

void Draw::Quad(const Picture& picture, const Vector2 (&corners)[4], Rgba color, float flash) {
    // The third corner is not read. From (0, 0), (10, 0), (12, 5), (2, 5) come across (10, 0) and
    // down (2, 5), which imply (12, 5).
    list->Quad(picture, corners[0], corners[1] - corners[0], corners[3] - corners[0], color, Rgba::Byte(flash));
}

void Draw::Fill(Rect place, Rgba color) { list->Fill(place, color); }

void Draw::Fill(const Vector2 (&corners)[4], Rgba color) {
    // Asked each time, since the handle means nothing at first and again after Close.
    if (!screen.white) screen.white = Make({1, 1, {Rgba{}}});
    Quad(screen.white, corners, color);
}

void Draw::Text(std::string_view text, const TextStyle& style, Vector2 place, Rgba color) {
    Text(text, style, {place.x, place.y, 0, 0}, Align::Center, Fit::None, color);
}

void Draw::Text(std::string_view text, const TextStyle& style, Rect box, Align align, Fit fit, Rgba color) {
    const auto [picture, place] = Text::Set(text, style, box.Size(), align, fit);
    Copy(picture, {box.x + place.x, box.y + place.y, place.width, place.height}, color);
}

void Draw::Clip(Rect place) { list->Clip(place); }

void Draw::Unclip() { list->Unclip(); }

void DrawOutsideClip(const std::function<void()>& draw) { list->DrawOutsideClip(draw); }

// The grey flag belongs to the current list, so a Greying must end while the same list is current
// as when it began.
Greying::Greying(bool isGrey) : _wasGrey(list->SetGrey(isGrey)) {}

Greying::~Greying() { list->SetGrey(_wasGrey); }

Pixels Draw::Read() {
    Filling::Changes();
    return screen.framebuffer.Contents().Read(screen.Whole());
}

Pixels Draw::Read(const Picture& picture) {
    Bitmap* bitmap = Bitmaps::Use(picture);
    // The recipe may not have run yet, so Finish comes before the reading.
    return bitmap ? bitmap->Finish().Read(PartOf(picture) & bitmap->Whole()) : Pixels{};
}

bool Draw::Save(const std::string& path) { return SavePng(Read(), path); }

bool Draw::Save(const Picture& picture, const std::string& path) { return SavePng(Read(picture), path); }

int64_t Filling::Changes() {
    int64_t pixels = 0;
    for (const Box box : screen.framebuffer.Update(screen.list.Commands())) pixels += box.Area();
    // The framebuffer now holds changes that the window has not got, so the next frame has to be
    // shown whole.
    if (pixels > 0) Display::Invalidate();
    return pixels;
}

void Filling::Whole() {
    screen.framebuffer.Forget();
    Changes();
}

void Filling::SetThreads(int32_t count) { Crew::SetSize(count); }
