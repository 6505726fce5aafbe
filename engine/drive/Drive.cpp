#include "engine/drive/Drive.h"

#include <algorithm>
#include <functional>

#include <fmt/core.h>

#include "engine/device/Application.h"
#include "engine/device/Files.h"
#include "engine/device/ManualClock.h"
#include "engine/device/Outside.h"
#include "engine/draw/Draw.h"
#include "engine/drive/Frames.h"
#include "engine/drive/Hand.h"
#include "engine/drive/Inspection.h"
#include "engine/drive/Shown.h"
#include "engine/input/Input.h"
#include "engine/templates/Scene.h"
#include "engine/templates/Wires.h"
#include "engine/values/Strings.h"

namespace {

/// What is left of a line, and what it prints.
struct Line {
    World& world;
    std::string_view rest;
    std::string printed;

    std::string_view Word() {
        if (rest.empty()) throw DriveError("the line ends too early");
        const std::string_view word = rest.substr(0, rest.find(' '));
        rest = Trim(rest.substr(word.size()));
        return word;
    }

    bool Takes(std::string_view word) {
        if (rest.substr(0, rest.find(' ')) != word) return false;
        Word();
        return true;
    }

    std::string_view Rest() { return std::exchange(rest, {}); }

    template <class T> T Value() {
        const std::string_view word = Word();
        T value{};
        if (!ParseValue(word, value)) throw DriveError(fmt::format("{} is no {}", word, kType<T>.Name()));
        return value;
    }

    double Seconds() {
        const auto seconds = Value<double>();
        if (!(seconds >= 0 && seconds < 1e9)) throw DriveError("that is no length of time");
        return seconds;
    }

    /// A frame runs first, so that the object has been drawn where it now is.
    Ref<GameObject> ObjectToTouch() {
        ScriptedFrames::Next(world);
        return ShownAt(Word());
    }
};

/// Reads a state, and gives what throws DriveError unless it is so, which says how things are instead.
std::function<void()> State(Line& line) {
    if (line.Takes("scene")) {
        return [wanted = line.Word()] {
            if (wanted != Scene::Name()) throw DriveError(fmt::format("the scene is \"{}\"", Scene::Name()));
        };
    }
    if (line.Takes("no")) {
        return [place = line.Word()] {
            const auto found = AllShownAt(place);
            if (!found.empty()) throw DriveError(found[0]->Path() + " is shown");
        };
    }
    const std::string_view place = line.Word();
    if (line.rest.empty()) {
        return [=] {
            if (AllShownAt(place).empty()) throw DriveError(fmt::format("{} is not shown", place));
        };
    }
    const size_t dot = place.find('.', place.rfind('/') + 1);
    const std::string_view sign = line.Word();
    if (dot == std::string_view::npos || (sign != "=" && sign != "~")) throw DriveError("write PATH.FIELD = VALUE");
    return [=, wanted = ReplaceAll(line.Rest(), "\\n", "\n")] {
        const std::string_view path = place.substr(0, dot), field = place.substr(dot + 1);
        const auto isMet = [&](const Ref<GameObject>& object) {
            const std::string value = ValueOf(*object, field);
            return sign == "=" ? value == wanted : value.find(wanted) != std::string::npos;
        };
        if (std::ranges::any_of(AllShownAt(path), isMet)) return;  // one of several messages is enough
        throw DriveError(fmt::format("{} is \"{}\"", place, ValueOf(*ShownAt(path), field)));
    };
}

void Wait(Line& line) {
    const double longest = line.Takes("within") ? line.Seconds() : ScriptedFrames::kLongestWait;
    const std::function<void()> expect = State(line);
    std::string present;
    const auto isSo = [&] {
        try {
            expect();
            return true;
        } catch (const DriveError& error) {
            present = error.what();
            return false;
        }
    };
    if (line.rest.empty() && !ScriptedFrames::Until(line.world, isSo, longest))
        throw DriveError(fmt::format("after {} seconds {}", longest, present));
}

void Advance(Line& line) {
    const double seconds = line.Seconds();
    const auto frames = std::max<int64_t>(std::llround(seconds / ScriptedFrames::kSeconds), 1);
    for (int64_t frame = 0; frame < frames; ++frame) ScriptedFrames::Next(line.world, seconds / double(frames));
}

void SetTime(Line& line) {
    auto* clock = dynamic_cast<ManualClock*>(&Outside<ClockSource>());
    DateTime time;
    if (!clock) throw DriveError("this clock can't be set");
    if (!DateTime::Parse(line.Rest(), time)) throw DriveError("write a time such as 2030-01-31 19:00");
    clock->Set(time.WithKind(DateTimeKind::Utc));
}

void Call(Line& line) {
    static constexpr detail::EventShape kCarriesNothing{};
    const Ref<GameObject> object = ShownAt(line.Word());
    const std::string action(line.Word());
    const detail::templates::ActionWire wire({"call", 1}, action, std::string(line.Rest()), kCarriesNothing, 0);
    wire.CheckBelow(*object, nullptr);
    wire.Call(*object, {});
}

void SavePicture(Line& line) {
    const std::string path(line.Rest());
    const Inspection inspection;
    ScriptedFrames::Next(line.world);
    Files::CreateFolderOf(path);
    if (!Draw::Save(path)) throw DriveError("can't write " + path);
    const std::vector<std::string> findings = inspection.Findings();
    if (!findings.empty())
        throw DriveError("the picture has faults, unless they are MeantSo:\n" + Join(findings, "\n"));
}

void Inspect(Line& line) {
    const Inspection inspection;
    ScriptedFrames::Next(line.world);
    for (const std::string& finding : inspection.Findings()) line.printed += finding + '\n';
}

void Swipe(Line& line) {
    std::vector<Hand::Way> ways;
    do {
        const Vector2 from{line.Value<float>(), line.Value<float>()};
        ways.push_back({from, {line.Value<float>(), line.Value<float>()}});
    } while (!line.rest.empty() && ways.size() < 2);
    Hand::Swipe(line.world, ways);
}

template <class Fed> void Feed(Line& line, Fed fed) {
    Input::Feed(fed);
    Hand::Settle(line.world);
}

void Type(Line& line) {
    if (!Input::PresentTypist()) throw DriveError("no field is selected");
    Feed(line, line.Rest());
}

void Help(Line& line);

struct Command {
    std::string_view form, meaning;
    void (*run)(Line& line);

    std::string_view Name() const { return form.substr(0, form.find(' ')); }
};

// clang-format off
constexpr Command kCommands[] = {
    {"advance SECONDS", "runs frames", Advance},
    {"expect STATE", "scene NAME, PATH, no PATH, PATH.FIELD = VALUE or PATH.FIELD ~ PART", [](Line& line) { State(line)(); }},
    {"wait [within SECONDS] STATE", "runs frames until it is so, for a minute at most", Wait},
    {"click PATH", "any ending of a path that only one shown object has; tabs[1] picks one",
     [](Line& line) { Hand::Hold(line.world, *line.ObjectToTouch()); }},
    {"hold PATH SECONDS", "a long click",
     [](Line& line) { const auto object = line.ObjectToTouch(); Hand::Hold(line.world, *object, line.Seconds()); }},
    {"drag PATH X Y", "by so many units, y up",
     [](Line& line) { const auto object = line.ObjectToTouch(); Hand::Drag(line.world, *object, {line.Value<float>(), line.Value<float>()}); }},
    {"tap X Y", "units from the left bottom",
     [](Line& line) { Hand::Tap(line.world, {line.Value<float>(), line.Value<float>()}); }},
    {"swipe X Y TOX TOY [X Y TOX TOY]", "the same, with a way; a second one is another finger's, at once", Swipe},
    {"text WORDS", "into the selected field", Type},
    {"key NAME", "Enter, Erase, Left …", [](Line& line) { Feed(line, line.Value<Key>()); }},
    {"back", "the back key", [](Line& line) { Feed(line, Key::Back); }},
    {"call PATH ACTION [VALUES]", "the nearest such action upwards, as a template's arrow would", Call},
    {"load SCENE", "in place of the present one",
     [](Line& line) { Scene::Load(std::string(line.Word())), ScriptedFrames::Next(line.world); }},
    {"time DATE", "sets the device's clock, in UTC", SetTime},
    {"background SECONDS", "the game is put away, and comes back",
     [](Line& line) { ScriptedFrames::PassInBackground(line.world, line.Seconds()); }},
    {"lowmemory", "the system's warning", [](Line&) { Application::LowMemory().RaiseGuarded(); }},
    {"tree [PATH]", "prints what is shown",
     [](Line& line) { line.printed = TreeOf(line.rest.empty() ? ObjectTree::Top() : *ShownAt(line.Word())); }},
    {"picture FILE", "saves the next frame as PNG, and fails for what a player would call a fault", SavePicture},
    {"inspect", "prints such faults of the next frame", Inspect},
    {"help", "prints this", Help},
};
// clang-format on

void Help(Line& line) {
    for (const Command& command : kCommands) line.printed += fmt::format("{:<36}{}\n", command.form, command.meaning);
}

/// A "#" with a space behind it, at the start or after a space; "#ff8800" is a value.
std::string_view WithoutComment(std::string_view line) {
    return line.starts_with('#') ? "" : Trim(line.substr(0, line.find(" # ")));
}

}  // namespace

std::string Drive(World& world, std::string_view text) {
    Line line{world, WithoutComment(Trim(text))};
    if (line.rest.empty()) return "";
    const std::string_view name = line.Word();
    const auto command = std::ranges::find(kCommands, name, &Command::Name);
    if (command == std::end(kCommands)) throw DriveError(fmt::format("there is no command {}: try help", name));
    try {
        command->run(line);
    } catch (const std::exception& error) {
        throw DriveError(error.what());
    }
    if (!line.rest.empty()) throw DriveError(fmt::format("\"{}\" is too much: write {}", line.rest, command->form));
    return line.printed;
}

std::string DriveScript(World& world, std::string_view script, std::string_view name) {
    std::string printed;
    int number = 0;
    for (const std::string_view line : Split(script, "\n")) {
        ++number;
        try {
            printed += Drive(world, line);
        } catch (const DriveError& error) {
            if (!printed.empty()) printed.insert(0, "\nUntil then it printed:\n");
            throw DriveError(fmt::format("{}:{}: {}: {}{}", name, number, Trim(line), error.what(), printed));
        }
    }
    return printed;
}
