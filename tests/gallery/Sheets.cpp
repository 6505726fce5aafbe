// Exhibits that show all there is of one kind. They ask the content, so they miss nothing that is added to it.

#include "engine/Effect.h"
#include "engine/Figure.h"
#include "engine/Widgets.h"
#include "engine/content/Content.h"
#include "engine/values/Strings.h"

namespace {

/// The second words of the lines that begin with this one.
std::vector<std::string> NamesIn(std::string_view path, std::string_view keyword) {
    std::vector<std::string> names;
    const std::string text = Content::Read(path).value();
    for (const std::string_view line : Split(text, "\n")) {
        const auto words = Split(line, " ");
        // The first word must match as a whole, and a line without a second word is skipped: "clip
        // idle" gives "idle" for the keyword "clip".
        if (words.size() > 1 && words[0] == keyword) names.emplace_back(words[1]);
    }
    return names;
}

// Divides the room into equal cells, filled row by row. The rows are rounded up: 23 things in 10
// columns need (23 + 9) / 10 = 3 rows, and index 12 lands in column 2 of row 1, both counted from
// 0. Neither count nor columns may be 0.
Rect CellOf(size_t index, size_t count, size_t columns, Vector2 room) {
    const Vector2 cell{room.x / float(columns), room.y / float((count + columns - 1) / columns)};
    return {cell.x * float(index % columns), cell.y * float(index / columns), cell.x, cell.y};
}

/// Every picture of a folder over its name.
class PictureSheet : public Widget {
public:
    std::string folder;
    int32_t columns = 10;

    // Lists the folder once, so drawing needs no look at the content. A folder set after waking
    // has no effect on the names. Each name ends before the first dot: "fire.png" becomes "fire".
    void OnAwake() override {
        for (const std::string& file : Content::List("pictures/" + folder))
            _names.push_back(file.substr(0, file.find('.')));
    }

    void Draw(const Pen& pen) override {
        for (size_t i = 0; i < _names.size(); ++i) {
            // The border of 24 keeps the picture clear of its name, which is drawn into the last
            // 24 units of the cell's height.
            const Rect cell = CellOf(i, _names.size(), size_t(columns), pen.size),
                       place = Borders{8, 4, 8, 24}.Inside(cell);
            if (folder == "icon") {
                pen.Icon(_names[i], place);
            } else {
                // A surface with cuts can fill the whole place. One without them is fitted by its
                // own size instead.
                const SurfaceShape shape = Surfaces::ShapeOf(_names[i]);
                pen.Surface(_names[i], shape.cut == Borders{} ? Pen::Fitted(shape.size, place) : place);
            }
            pen.Text(_names[i], TextStyle::Of(TextLook::Caption), {cell.x, cell.y + cell.height - 24, cell.width, 22});
        }
    }

    FIELDS(PictureSheet, folder, columns);

private:
    std::vector<std::string> _names;
};
COMPONENT(PictureSheet);

/// A row of figures, and a button for each clip.
class ClipSheet : public Component {
public:
    // Makes one button for each clip in the content by copying clipButton, and then plays a first
    // clip so that label and figures agree from the start.
    void OnStart() override {
        for (const std::string& clip : NamesIn("clips/figure.txt", "clip")) {
            const Ref<GameObject> button = Instantiate(clipButton->Object(), clipButton->Object().Parent());
            button->name = clip;
            button->SetActive(true);
            // The clip's name is copied into the action, because the list of names is gone once
            // the loop ends.
            button->GetComponent<Button>()->onClick.Add(this, [this, clip] { Play(clip); });
        }
        Play("idle");
    }

private:
    void Play(const std::string& clip) {
        playing->text = clip;
        for (const Ref<Figure>& figure : figures) figure->Play(clip);
    }

    std::vector<Ref<Figure>> figures;
    Ref<Button> clipButton;
    Ref<Label> playing;

    FIELDS(ClipSheet, figures, clipButton, playing);
};
COMPONENT(ClipSheet);

/// Every effect, again and again.
class EffectSheet : public Component {
public:
    // Makes a stand for each effect and lays them out in six columns over this object's own size.
    void OnStart() override {
        const std::vector<std::string> names = NamesIn("fx/effects.txt", "effect");
        for (size_t i = 0; i < names.size(); ++i) {
            const Ref<GameObject> copy = Instantiate(stand, Object());
            // The object and its label get the same name. The search includes inactive objects
            // because the copy is activated only at the end, when its effect and place are set.
            copy->name = copy->GetComponentInChildren<Label>(Search::AlsoInactive)->text = names[i];
            copy->GetComponentInChildren<Effect>(Search::AlsoInactive)->effect = names[i];
            SetPlaceInParent(*copy, Borders{4, 4, 4, 4}.Inside(CellOf(i, names.size(), 6, Object().Size())));
            copy->SetActive(true);
        }
    }

private:
    Ref<GameObject> stand;

    FIELDS(EffectSheet, stand);
};
COMPONENT(EffectSheet);

}  // namespace
