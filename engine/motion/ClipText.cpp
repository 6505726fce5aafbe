/*
 * Reads the text of clips into tables and computes poses from their tracks. Parse hands each line
 * to a ClipReader, which remembers the clip that track and event lines belong to; when a line is
 * refused, that clip is dropped. Later, Clip::PoseAt finds a part by its key, asks Track::At for
 * the value of each track, and lays these over the resting pose. Pose::Mix blends two poses.
 */
#include "engine/motion/ClipText.h"

#include <algorithm>

#include <fmt/format.h>

#include "engine/math/Scalars.h"
#include "engine/motion/WordLine.h"

namespace detail {
namespace {

constexpr std::pair<std::string_view, float Pose::*> kChannels[] = {{"x", &Pose::x},       {"y", &Pose::y},
                                                                    {"turn", &Pose::turn}, {"wide", &Pose::wide},
                                                                    {"tall", &Pose::tall}, {"alpha", &Pose::alpha}};

constexpr std::string_view kMarks = "/<>^";

// Leads from 0 to 1 with each mark. Halfway, / gives 0.5, < gives 0.25, > gives 0.75, and ^
// overshoots to 1.0875 before it settles; no mark gives a smooth start and stop.
float Reached(char mark, float t) {
    switch (mark) {
        case '/': return t;
        case '<': return t * t;
        case '>': return 1 - (1 - t) * (1 - t);
        case '^': return 1 + (t - 1) * (t - 1) * (2.7f * (t - 1) + 1.7f);
        default: return t * t * (3 - 2 * t);
    }
}

// "0.5:10<" is the value 10 at second 0.5. The mark shapes the way to this key, not from it. A key
// may share the second of the one before, which makes a jump.
Track::Key ReadKey(std::string_view word, float earliest) {
    const size_t colon = word.find(':');
    if (colon == word.npos) WordLine::Refuse(fmt::format("a key reads second:value, not \"{}\"", word));
    std::string_view value = word.substr(colon + 1);
    const char mark = kMarks.find(word.back()) != kMarks.npos ? word.back() : 0;
    if (mark) value.remove_suffix(1);
    return {WordLine::NumberOf(word.substr(0, colon), "the key's second", earliest),
            WordLine::NumberOf(value, "the key's value"), mark};
}

Track ReadTrack(WordLine& line, std::string_view part) {
    const std::string_view name = line.Word("the channel");
    const auto* channel = std::ranges::find(kChannels, name, [](const auto& row) { return row.first; });
    if (channel == std::end(kChannels)) {
        WordLine::Refuse(fmt::format("a channel is x, y, turn, wide, tall or alpha, not \"{}\"", name));
    }
    // Weighted channels are scaled by the class's motion; alpha and these three parts take their
    // values as written.
    Track track{channel->second, name != "alpha" && part != "root" && part != "eyes" && part != "shut"};
    do {
        track.keys.push_back(ReadKey(line.Word("a key"), track.keys.empty() ? 0 : track.keys.back().second));
    } while (!line.IsAtEnd());
    return track;
}

class ClipReader {
public:
    ClipText text;

    void Read(WordLine& line) {
        const std::string_view first = line.Word("a word");
        // Forgotten before the line is read, so that a broken header neither drops the clip above
        // it nor lets later lines add to it.
        if (first == "clip" || first == "weight" || first == "when") _clip = nullptr;
        if (first == "clip") return BeginClip(line);
        if (first == "weight") return ReadWeight(line);
        if (first == "when") return ReadSwitch(line);
        if (!_clip) WordLine::Refuse(fmt::format("\"{}\" stands in no clip", first));
        first == "event" ? ReadEvent(line) : AddTrack(first, ReadTrack(line, first));
    }

    void DropClip() {
        // Moving leaves _clip null, so further lines of a broken clip are refused as well. The
        // local pointer keeps the name alive during the erasing.
        if (const std::shared_ptr<Clip> broken = std::move(_clip)) text.clips.erase(broken->name);
    }

private:
    void BeginClip(WordLine& line) {
        _clip = std::make_shared<Clip>();
        _clip->name = line.Word("the clip's name");
        _clip->length = line.Number("the clip's length", 0);
        _clip->loops = line.Skip("loop");
        if (_clip->loops && _clip->length == 0) WordLine::Refuse("a loop needs a length");
        if (!_clip->loops && line.Skip("then")) _clip->then = line.Word("the clip that follows");
        // The map shares the clip, so lines read later still fill it. A later clip of the same
        // name replaces an earlier one.
        text.clips[_clip->name] = _clip;
        if (text.firstClip.empty()) text.firstClip = _clip->name;
    }

    void ReadWeight(WordLine& line) {
        const std::string name(line.Word("the class"));
        text.weights[name] = {line.Number("the factor of time", 0.01f, 100),
                              line.Number("the factor of motion", 0, 100)};
    }

    void ReadSwitch(WordLine& line) {
        const std::string parameter(line.Word("the parameter"));
        ClipText::Switch change;
        if (line.Skip("from")) change.least = line.Number("the least value");
        change.on = line.Word("the clip");
        if (!line.IsAtEnd()) change.off = line.Word("the clip");
        text.switches[parameter] = std::move(change);
    }

    void ReadEvent(WordLine& line) {
        std::vector<Clip::Cue>& events = _clip->events;
        if (events.size() == Clip::kMostEvents) WordLine::Refuse("a clip has at most 64 events");
        const float second = line.Number("the event's second", 0, _clip->length);
        // Inserted after those of the same second, so these keep their written order and ClipRun
        // can walk the list from front to back.
        const auto place = std::ranges::upper_bound(events, second, {}, &Clip::Cue::second);
        events.insert(place, {second, std::string(line.Word("the event's name"))});
    }

    void AddTrack(std::string_view name, Track track) {
        std::vector<Clip::Part>& parts = _clip->parts;
        auto part = std::ranges::find(parts, name, &Clip::Part::name);
        // The insertion may move the parts, so the iterator has to be taken anew.
        if (part == parts.end()) part = parts.insert(part, {PartKey::Of(name), std::string(name)});
        part->tracks.push_back(std::move(track));
    }

    std::shared_ptr<Clip> _clip;  // whose lines these are
};

}  // namespace

Pose Pose::Mix(const Pose& from, const Pose& to, float share) {
    Pose mixed = to;
    // From alpha 0 to alpha 1 at share 0.5, alpha is 0.5 but all else is wholly that of the second
    // pose.
    const float shareOfShape = from.alpha <= 0 ? 1 : to.alpha <= 0 ? 0 : share;
    for (const auto& [name, channel] : kChannels) {
        mixed.*channel = LerpUnclamped(from.*channel, to.*channel, channel == &Pose::alpha ? share : shareOfShape);
    }
    return mixed;
}

float Track::At(float second) const {
    // The first key after this moment. Of several keys on one second the last therefore counts,
    // and the division below never meets a span of zero. Outside the keys, the first or last value
    // holds.
    const auto next = std::ranges::find_if(keys, [second](const Key& key) { return key.second > second; });
    if (next == keys.begin()) return next->value;
    const Key& last = next[-1];
    if (next == keys.end()) return last.value;
    return LerpUnclamped(last.value, next->value,
                         Reached(next->mark, (second - last.second) / (next->second - last.second)));
}

Pose Clip::PoseAt(PartKey key, float second, float motion, Pose rest) const {
    const auto part = std::ranges::find(parts, key, &Part::key);
    if (part == parts.end()) return rest;
    for (const Track& track : part->tracks) {
        float& value = rest.*track.channel;
        // The motion scales the way from the resting value: from 0 to 10 at motion 1.5 gives 15,
        // hence no clamping.
        value = track.isWeighted ? LerpUnclamped(value, track.At(second), motion) : track.At(second);
    }
    return rest;
}

ClipText ClipText::Parse(std::string_view text, std::string_view path) {
    ClipReader reader;
    WordLine::ReadAll(text, path, [&](WordLine& line) { reader.Read(line); }, [&] { reader.DropClip(); });
    return std::move(reader.text);
}

}  // namespace detail
