#include "engine/draw/Window.h"

#include <SDL.h>
#include <gmock/gmock.h>

#include "engine/device/Application.h"
#include "engine/draw/Display.h"
#include "engine/draw/Draw.h"
#include "engine/draw/Png.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Surfaces.h"
#include "tests/engine/draw/Colors.h"

namespace {

using Kind = WindowEvent::Kind;

/// A window that lies in SDL's memory.
class WindowTest : public testing::Test {
protected:
    WindowTest() {
        SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "dummy", SDL_HINT_OVERRIDE);
        Draw::Open(400, 200, "Test");
        Events();
    }
    ~WindowTest() override {
        Draw::Close();
        SDL_ClearHints();
    }

    static SDL_Window* Handle() {
        for (uint32_t id = 1; id < 100; ++id) {
            if (SDL_Window* handle = SDL_GetWindowFromID(id)) return handle;
        }
        return nullptr;
    }
    static Pixels Shown() { return detail::TakePixels(SDL_DuplicateSurface(SDL_GetWindowSurface(Handle()))); }

    static std::vector<WindowEvent> Events(std::vector<SDL_Event> sent = {}) {
        for (SDL_Event& event : sent) SDL_PushEvent(&event);
        std::vector<WindowEvent> events;
        while (const std::optional<WindowEvent> event = Window::NextEvent()) events.push_back(*event);
        return events;
    }

    static void Frame(float x) {
        Draw::BeginFrame();
        Draw::Copy(Surfaces::Load("card", 300, 150), {9, 9, 300, 150});
        Draw::Clip({0, 0, 400, 90});
        Draw::Quad(Draw::Load("icon/gem", 64), {{x, 50}, {x - 64, 50}, {}, {x, 114}}, kRed.Faded(0.8f), 0.5f);
        Draw::Unclip();
        Draw::Fill({x, 100, 50, 80}, kBlue.Faded(0.5f));
    }
};

TEST_F(WindowTest, ShowsThePixelsThatAreRead) {
    ASSERT_TRUE(Window::IsOpen());
    for (const float x : {100.f, 200.f, 380.f}) {
        Frame(x);
        if (x == 200) Draw::Read();  // takes the changes that the window has not seen yet
        Draw::Show();
        const Pixels shown = Shown();
        EXPECT_EQ(shown, Draw::Read()) << x;
    }

    SDL_SetWindowSize(Handle(), 501, 300);
    EXPECT_THAT(Events(), testing::Contains(testing::Field(&WindowEvent::kind, Kind::Resized)));
    EXPECT_EQ(Draw::SafeArea(), (Rect{0, 0, 501, 300}));
    Frame(380);
    Draw::Show();
    const Pixels shown = Shown();
    EXPECT_EQ(shown, Draw::Read());
}

TEST_F(WindowTest, ARendererDrawsWhatTheLoopsDraw) {
    Frame(100);
    detail::Renderer(SDL_CreateSoftwareRenderer(SDL_GetWindowSurface(Handle()))).Render(detail::CommandsOfFrame());

    const Pixels rendered = Shown(), filled = Draw::Read();
    int64_t differing = 0;
    for (size_t i = 0; i < filled.colors.size(); ++i) differing += Distance(rendered.colors[i], filled.colors[i]) > 12;
    EXPECT_LT(differing, 250) << "Only the edges within the gem may differ.";
}

TEST_F(WindowTest, TheSystemWarnsOfLowMemoryAndHearsWhetherTheScreenMaySleep) {
    Tracked owner;
    int warnings = 0;
    Application::LowMemory().Add(&owner, [&] { ++warnings; });
    Events({{.type = SDL_APP_LOWMEMORY}});
    EXPECT_EQ(warnings, 1);

    for (const bool maySleep : {true, false}) {
        Application::Settings().mayScreenSleep = maySleep;
        Draw::Show();
        EXPECT_EQ(SDL_IsScreenSaverEnabled() == SDL_TRUE, maySleep);
    }
}

TEST_F(WindowTest, FingersGetTheLowestFreeNumbers) {
    const auto finger = [](uint32_t type, SDL_FingerID id) {
        return SDL_Event{.tfinger = {.type = type, .fingerId = id, .x = 0.25f, .y = 0.5f}};
    };
    const std::vector events =
        Events({finger(SDL_FINGERDOWN, 70), finger(SDL_FINGERDOWN, 9), finger(SDL_FINGERUP, 70),
                finger(SDL_FINGERMOTION, 70), finger(SDL_FINGERMOTION, 9), finger(SDL_FINGERDOWN, 5)});

    std::vector<int32_t> numbers;
    for (const WindowEvent& event : events) numbers.push_back(event.finger);
    ASSERT_THAT(numbers, testing::ElementsAre(0, 1, 0, 1, 0));
    EXPECT_EQ(events[0].place, (Vector2{100, 100}));
}

}  // namespace
