#include "engine/values/Random.h"
#include "engine/widgets/Nameplate.h"
#include "tests/support/Allocations.h"
#include "tests/support/CanvasTest.h"

namespace {

/// A screen with every widget in every look.
class AllWidgetsTest : public CanvasTest {
protected:
    void SetUp() override {
        Put<Image>("ground", {-30, -30, 1340, 780})->picture = "ui/panel";
        PutButtons();
        PutControls();
        PutFields();
        PutLabels();
        PutImages();
        PutLists();
        Advance(0.5);
    }

    void PutButtons() {
        for (float x = 16; const std::string look : {"honey", "leaf", "berry", "sky", "lilac", "cream", "off"}) {
            const Ref<Button> button = Put<Button>(look, {x, 14, 168, 58});
            look == "off" ? void(button->interactable = false) : void(button->look = "button_" + look);
            const Ref<Button> other = Instantiate(button->Object(), canvas)->GetComponent<Button>();
            SetPlaceInParent(other->Object(), {x, 78, 168, 58});
            other->icon = "ad";
            x += 176;
        }
        for (float x = 16; const auto& [look, icon] : {std::pair{"round_berry", "close"}, {"round_cream", "help"}}) {
            const Ref<Button> button = Put<Button>("round", {std::exchange(x, x + 68), 146, 60, 62});
            button->look = look, button->icon = icon;
        }
    }

    void PutControls() {
        Put<Toggle>("on", {236, 152, 68, 48})->Set(true);
        Put<Toggle>("off", {318, 152, 68, 48});
        Put<Toggle>("fixed", {400, 152, 68, 48})->interactable = false;
        Put<Slider>("slider", {490, 152, 230, 48})->Set(0.35f);
        const Ref<Gauge> gauge = Put<Gauge>("gauge", {984, 146, 276, 32});
        gauge->value = 0.62f, gauge->text = "620 / 1,000";
        Put<Gauge>("little", {984, 186, 130, 20})->value = 0.001f;
    }

    void PutFields() {
        Put<DropDown>("deck", {16, 220, 240, 48})->options = {"Deck 1", "Deck 2", "Deck 3"};
        Put<InputField>("empty", {520, 220, 240, 48})->hint = "Type here";
        const Ref<InputField> name = Put<InputField>("name", {772, 220, 240, 48});
        name->text = "Marigold of the floating isle";
        name->Select();
        const Ref<InputField> letter = Put<InputField>("letter", {1024, 220, 240, 110});
        letter->lines = Lines::Many;
        letter->text = "Dear <b>keeper</b>,\nyour egg has hatched at last.";
    }

    void PutLabels() {
        const Ref<Stack> row = Put<Stack>("looks", {16, 282, 990, 44});
        row->isRow = true, row->fitsContent = false, row->gap = 30;
        for (const auto& [name, number] : NamesOf(TextLook{}).Members()) {
            const Ref<Label> label = Put<Label>("look", {}, row->Object());
            label->text = name, label->look = TextLook(number);
        }
        const Ref<Label> tag = Put<Label>("tag", {560, 354, 120, 22});
        tag->text = "Post", tag->look = TextLook::Label, tag->Object().AddComponent<Nameplate>();
        Put<Label>("markup", {16, 340, 300, 60})->text = "<color=red>Fire</color> beats <size=28>Tree</size> & 3 < 4";
        Put<Label>("cut", {330, 340, 200, 50})->text =
            "Whatever still does not fit is cut in the end, and nobody minds";
    }

    void PutImages() {
        for (float x = 16;
             const char* picture : {"ui/frame_epic", "ui/slot", "icon/dragon", "icon/sword", "icon/gem"}) {
            Put<Image>(picture, {std::exchange(x, x + 100), 618, 92, 92})->picture = picture;
        }
        canvas->FindBelow("icon/sword")->SetLocalRotation(Quaternion::Euler({0, 0, 60}));
        const Ref<Image> clock = canvas->FindBelow("ui/frame_epic")->GetComponent<Image>();
        clock->fillFrom = FillFrom::Round, clock->fill = 0.6f;
    }

    void PutLists() {
        for (float x = 530; const int32_t count : {0, 8}) {
            const Ref<CellList> list = Put<CellList>("list", {std::exchange(x, x + 360), 414, 350, 292});
            list->look = "panel", list->padding = 10, list->emptyText = "No letters today";
            const Ref<Button> row = Put<Button>("row", {0, 0, 0, 52}, list->Object());
            row->look = "card";
            list->Show(row->Object(), count, [](GameObject& cell, int32_t index) {
                cell.GetComponent<Button>()->caption = "Row " + std::to_string(index + 1);
            });
        }
    }

    void ChangeSomething(Random& random) {
        const auto widgets = canvas->GetComponentsInChildren<Widget>(Search::AlsoInactive);
        const Ref<Widget> widget = widgets[size_t(random.NextInt(0, int32_t(widgets.size())))];
        GameObject& object = widget->Object();
        const Vector2 place{random.NextFloat(0, 1280), random.NextFloat(0, 720)};
        switch (random.NextInt(0, 9)) {
            case 0: return object.SetActive(!object.IsActive());
            case 1: return object.SetLocalPosition({random.NextFloat(-40, 40), random.NextFloat(-40, 40), 0});
            case 2: return object.SetLocalScale(Vector3::kOne * random.NextFloat(-0.5f, 1.5f));
            case 3: return object.SetLocalRotation(Quaternion::Euler({0, 0, random.NextFloat(0, 360)}));
            case 4: return object.SetSiblingIndex(random.NextInt(1, 50));
            case 5: object.AddComponent<CanvasGroup>()->alpha = random.NextFloat(); return;
            case 6:
                return SetPlaceInParent(object,
                                        {place.x, place.y, random.NextFloat(-10, 200), random.NextFloat(-10, 90)});
            case 7: return Input::Feed({0, TouchPhase(random.NextInt(0, 4)), place});
        }
        if (const Ref<Label> label = widget.As<Label>()) label->text = std::to_string(random.NextBits());
        if (const Ref<Gauge> gauge = widget.As<Gauge>()) gauge->value = random.NextFloat(-1, 2);
    }
};

class CountingArranger : public Component, public Arranger {
public:
    int count = 0;
    void Arrange() override { ++count; }
    FIELDS(CountingArranger);
};
COMPONENT(CountingArranger);

}  // namespace

TEST_F(AllWidgetsTest, SteadyFramesAllocateNothingLayOutNothingAndFillNothing) {
    InputField::Selected()->Deselect();
    const Ref<CountingArranger> arranger = canvas->AddComponent<CountingArranger>();
    Step();
    Filling::Changes();

    EXPECT_EQ(CountAllocations([&] { Step(10); }), 0);
    EXPECT_EQ(arranger->count, 1);
    EXPECT_EQ(Filling::Changes(), 0);
}

TEST_F(AllWidgetsTest, WidgetsChangedAtRandomGiveThePixelsOfAWholeFill) {
    Random random(11);
    for (int round = 0; round < 60; ++round) {
        for (int32_t changes = random.NextInt(1, 6); changes > 0; --changes) ChangeSomething(random);
        Step();
        const Pixels patched = Draw::Read();
        Filling::Whole();
        ASSERT_TRUE(patched == Draw::Read()) << "round " << round;
    }
}
