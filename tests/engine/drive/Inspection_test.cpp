/*
 * Builds small screens from text on a test canvas, sends the command "inspect" to the world and
 * compares the findings, which come back as one string. The fixture's Inspect puts a case inside a
 * room that fills the canvas and destroys the room before it answers, so the cases of one test do
 * not see each other. One test expects a certain finding for each screen; its counterpart expects
 * an empty string for screens that come close to one. The last two cover objects destroyed in the
 * same frame, and the picture command, which throws when there is a finding.
 */
#include "engine/drive/Inspection.h"

#include "engine/content/Content.h"
#include "engine/drive/Drive.h"
#include "engine/layout/AutoLayout.h"
#include "engine/templates/Templates.h"
#include "tests/support/CanvasTest.h"
#include "tests/support/HeardLog.h"
#include "tests/support/TemporaryFolder.h"

namespace {

using testing::HasSubstr;

/// A place for a model.
class InspectedStage : public Component, public HasLayoutRole {
public:
    LayoutRole RoleInLayout() const override { return LayoutRole::Stage; }
    FIELDS(InspectedStage);
};
COMPONENT(InspectedStage);

class InspectionTest : public CanvasTest {
protected:
    // The lines must be indented by at least two spaces to become children of the room. `top` is
    // the room's own first line, to which the anchors that fill the canvas and the picture behind
    // all else are added.
    std::string Inspect(const std::string& lines, const std::string& top = "room : Image") {
        const Ref<GameObject> room = BuildObject(
            top + "\n  anchors = 0 0 1 1\n  Image.picture = bg/plain\n  Image.keepsForm = false\n" + lines, canvas);
        const std::string findings = Drive(world, "inspect");
        // No Step comes between two cases, so the room has to go at once, before the next one is
        // built in the same canvas.
        DestroyNow(room);
        return findings;
    }
};

TEST_F(InspectionTest, NamesEachKindOfFault) {
    // Finds no text for any caption, so btnFeedNow, which states none either, is left with "Feed
    // Now", words made from its name.
    AutoLayout::captionSource = [](std::string_view) { return std::string(); };
    const HeardLog missingPictures;
    // In the third case the icon ends at 100 + 40 = 140 and the left-aligned text starts at 137,
    // so they touch. Of the two round buttons the second starts at x = 112 and covers 8 of the
    // first one's 20 units, which leaves a strip 12 wide for a finger.
    const std::pair<const char*, const char*> cases[] = {
        {"  a : Label\n    text = Seven dragons\n    at = 100 100 200 40\n  b : Label\n    text = Nine eggs\n"
         "    at = 130 105 200 40\n",
         "room/a: the words of Canvas/room/b lie on it"},
        {"  a : Button\n    caption = Go\n    at = 100 100 200 60\n  b : Image\n    picture = ui/card\n"
         "    at = 180 90 300 80\n",
         "room/a: Canvas/room/b lies on it"},
        {"  a : Image\n    picture = icon/gold\n    at = 100 100 40 40\n  b : Label\n    text = 300\n"
         "    align = Left\n    at = 137 100 100 40\n",
         "room/b: Canvas/room/a touches \"300\""},
        {"  a : Label\n    text = Far more words than this place has room for\n    at = 100 100 90 24\n",
         "room/a: \"Far more words than this place has room for\" has no room in 90 x 24"},
        {"  a : Button\n    caption = Go\n    at = 1200 100 200 60\n", "room/a: it reaches beyond the screen"},
        {"  a : Label\n    text = Str_Word_Gem\n    at = 100 100 200 40\n", "no text for a player"},
        {"  a : Label\n    text = \"{0} of {1}\"\n    at = 100 100 200 40\n", "no text for a player"},
        {"  btnFeedNow : Button\n    at = 100 100 200 60\n", "\"Feed Now\" is the name of an object"},
        {"  a : Image\n    picture = icon/unheard\n    at = 100 100 60 60\n", "there is no picture icon/unheard"},
        {"  a : InspectedStage\n", "room/a: no model stands on it"},
        {"  a : ScrollView x2\n    at = 100 100 200 90 | 400 100 200 90\n    row : Image\n      at = 0 0 90 300\n",
         "room/a: it scrolls, and so does"},
        {"  a : Label\n    text = Hardly there\n    color = #f4f4f4\n    at = 100 100 200 40\n",
         "told from its ground"},
        {"  a : Button x2\n    look = round_cream\n    at = 100 100 20 20 | 112 86 48 48\n", "a finger can hardly hit"},
        {"  a : Button\n    caption = Go\n    at = 100 100 200 60\n  cover : Image\n    picture = bg/plain\n"
         "    keepsForm = false\n    anchors = 0 0 1 1\n",
         "room/a: Canvas/room/cover hides it, and lets touches through"},
        {"  page : AutoLayout\n    arranges = false\n    lost : Label\n      text = Where am I?\n",
         "page/lost: it has no place"},
    };
    // A screen may have other findings too; the expected one only has to be among them.
    for (const auto& [lines, finding] : cases) EXPECT_THAT(Inspect(lines), HasSubstr(finding)) << lines;
}

TEST_F(InspectionTest, SaysNothingOfWhatIsHiddenSoundOrMeantSo) {
    // Near misses of the cases above: the text beside the icon now starts at 144, 4 units clear of
    // it, and the nine rows of 30 make 270 in a list 90 high, where scrolling brings them into
    // view. Two labels in one place pass because they stand under MeantSo.
    const char* cases[] = {
        "  a : Label\n    text = Behind\n    at = 100 100 200 40\n  page : Image\n    picture = ui/card\n"
        "    at = 0 0 900 600\n    b : Label\n      text = Before\n      at = 110 105 200 40\n",
        "  buy : Button\n    caption = Buy\n    at = 100 100 200 72\n    secondLine = 24\n    price : Label\n"
        "      text = 300\n      look = Number\n      at = 20 38 160 24\n",
        "  list : ScrollView\n    at = 100 100 300 90\n    row : Label x9\n      text = A line of it\n"
        "      at = 0 0 280 30 | 0 30 280 30 | 0 60 280 30 | 0 90 280 30 | 0 120 280 30 | 0 150 280 30 | 0 180 280 30 "
        "| "
        "0 210 280 30 | 0 240 280 30\n",
        "  plus : Button\n    look = round_honey\n    at = 100 100 30 31\n",
        "  go : Button\n    caption = Go\n    at = 100 100 200 60\n"
        "  whole : Button\n    look = \"\"\n    hasCaption = false\n    catchesTouch = true\n    anchors = 0 0 1 1\n",
        "  a : Image\n    picture = icon/gold\n    at = 100 100 40 40\n  b : Label\n    text = 300\n    align = Left\n"
        "    at = 144 100 100 40\n",
        "  a : Label\n    text = 18:17:12\n    letterSize = 16\n    at = 100 100 52 40\n",
        "  sparks : MeantSo\n    a : Label x2\n      text = 82,400\n      at = 100 100 200 40\n",
    };
    for (const char* lines : cases) EXPECT_EQ(Inspect(lines), "") << lines;
}

TEST_F(InspectionTest, LeavesOutWhatThatFrameHasEnded) {
    const Ref<GameObject> room = BuildObject(
        "room : ScrollView\n  at = 100 100 200 90\n  row : Label\n    text = Str_Word_Gem\n    at = 0 0 90 300",
        canvas);
    Step();
    // The row's text would be a finding if the room still counted. No Step follows, so the command
    // runs in the very frame of the destruction.
    Destroy(room);
    EXPECT_EQ(Drive(world, "inspect"), "");
}

TEST_F(InspectionTest, AFindingFailsThePictureThatShowsIt) {
    const TemporaryFolder folder;
    const std::string save = "picture " + folder.Path() + "/a.png";
    // Succeeds on the empty canvas first, so that the throw below can only come from the label and
    // not from the path.
    Drive(world, save);
    BuildObject("a : Label\n  text = Str_Word_Gem\n  at = 100 100 200 40", canvas);
    EXPECT_THAT([&] { Drive(world, save); }, testing::ThrowsMessage<DriveError>(HasSubstr("Str_Word_Gem")));
}

}  // namespace
