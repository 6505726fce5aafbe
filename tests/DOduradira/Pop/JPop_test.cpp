/*
 * Covers popups opened by kind from the PopupDepth table, those that are built into a screen, and
 * the raiser that lifts a text field above the keyboard. BerryPop serves as the popup in nearly
 * all of it, both from its template and placed in the screen by hand. The back key goes to one
 * receiver at a time, and many tests press it repeatedly to see who comes next. A popup ignores
 * closing for its first half second, so the scripts advance 0.6 before they press.
 */
#include <algorithm>

#include "client/DOduradira/Pop/JPopReview.h"
#include "client/DOduradira/Pop/MobileKeyboardRaiser.h"
#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/game/kit/JScreenCapture.h"
#include "engine/content/Content.h"
#include "engine/draw/Draw.h"
#include "tests/DOduradira/Pop/PopTest.h"
#include "tests/support/HeardLog.h"

/// Asks for a number of berries.
class BerryPop : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::BuyPopup;
    struct Question {
        int32_t most = 0;
    };
    using Answer = int32_t;
    using CompGUIPop::ignoreBack, CompGUIPop::destroyOnBack, CompGUIPop::termsOnBack;

    // Keeps the question and the callback until a click on the button, which answers with the
    // largest number allowed.
    void Show(Question question, Callback<Answer> onAnswer) { _most = question.most, _onAnswer = onAnswer; }
    // Counts openings, which shows that being shown again does not open the popup a second time.
    void Open() override { ++opened; }

    int opened = 0;

private:
    void OnClickAll() { _onAnswer(_most); }

    int32_t _most = 0;
    Callback<Answer> _onAnswer;

    FIELDS(BerryPop);
    ACTIONS(BerryPop, OnClickAll);
};
COMPONENT(BerryPop);

class JPopTest : public PopTest {
protected:
    JPopTest() {
        // Setting has no row and QRCode names a prefab that does not exist, so both must fail to
        // open. Mail shares BerryPop with BuyPopup but lies lower, at depth 0 against 2.
        UseTables({{"PopupDepth",
                    "id\tPrefab\tDepth\nBuyPopup\tBerryPop\t2\nMail\tBerryPop\t0\nQRCode\tNoSuchPop\t0\n"
                    "InputKeyBoardPopup\tMobileKeyboardRaiser\t3\n"}});
        Content::Put("templates/BerryPop.txt", "BerryPop : MeantSo\n  faults = NameAsCaption");
    }

    Ref<BerryPop> PopInScreen() { return BuildObject("BerryPop", screen)->GetComponent<BerryPop>(); }
    // Gives a field that holds its text from the start, so the raiser has something to copy and
    // count.
    Ref<InputField> FieldInScreen(const std::string& text) {
        return BuildObject("name : InputField\n  size = 300 54\n  text = " + text, screen)->GetComponent<InputField>();
    }
};

TEST_F(JPopTest, OpensByTheTableAndClosesTheOldestOfAKind) {
    HeardLog log;
    EXPECT_FALSE(Pop().ShowPopup(JPopupEnum::Setting));
    EXPECT_FALSE(Pop().ShowPopup(JPopupEnum::QRCode));
    EXPECT_THAT(log.Take(), testing::ElementsAre(testing::HasSubstr("Setting"), testing::HasSubstr("NoSuchPop")));
    EXPECT_FALSE(Pop().IsOpenPopup());

    const auto older = ShowPopup<BerryPop>(), newer = ShowPopup<BerryPop>();
    const auto mail = Pop().ShowPopup(JPopupEnum::Mail);
    EXPECT_GT(Canvas::TopOf(older->Object())->order, Canvas::TopOf(mail->Object())->order);
    // Two of this kind are open, and the older one goes.
    Pop().ClosePopup(JPopupEnum::BuyPopup);
    Step();
    EXPECT_FALSE(older);
    EXPECT_EQ(Pop().GetOpenPopup(JPopupEnum::BuyPopup), newer);
    EXPECT_FALSE(Pop().IsOpenPopup<JPopReview>());

    // The kinds in the list are spared, so newer goes and mail stays.
    Pop().ClosePopupAll({JPopupEnum::Mail});
    Step();
    EXPECT_TRUE(mail && !newer);
    // One destroyed from outside must not count as open any longer.
    DestroyNow(mail->Object());
    EXPECT_FALSE(Pop().IsOpenPopup());
}

TEST_F(JPopTest, CloseButtonAndBackKeyWaitHalfASecondAlsoInAGameThatStandsStill) {
    for (const float speed : {1.f, 0.f}) {
        Time::SetSpeed(speed);
        for (const char* script : {"click closeBtn", "back"}) {
            Do("advance 2");  // nobody is in haste any more
            const auto pop = ShowPopup<BerryPop>();
            pop->OnClose.Add(Note("closed"));
            // The first press comes 0.3 after opening and is ignored. The second comes at 0.6 and
            // works, also at speed 0, as real time is counted.
            Do(std::string("advance 0.3\n") + script + "\nadvance 0.3");
            ASSERT_TRUE(pop) << script << " at speed " << speed;
            Do(script);
            EXPECT_FALSE(pop) << script << " at speed " << speed;
            EXPECT_EQ(Noted(), Notes{"closed"});
        }
    }
}

TEST_F(JPopTest, BackKeyTakesWindowThenInputThenTheTopPopup) {
    const auto inScreen = PopInScreen(), lower = ShowPopup<BerryPop>(), top = ShowPopup<BerryPop>();
    top->OnClose.Add(Note("top"));
    Pop().PopInput({.onClose = Note("input")});
    Pop().PopWindow({.onConfirm = Note("window")});
    // Each press is taken by one receiver: the window first, then the input, then the newest
    // popup.
    for (int i = 0; i < 3; ++i) Do("advance 0.6\nback");
    EXPECT_EQ(Noted(), (Notes{"window", "input", "top"}));

    // The popup stays and also keeps the key from the one in the screen below.
    lower->ignoreBack = true;
    Do("back");
    EXPECT_TRUE(lower && inScreen->IsRunning());
}

TEST_F(JPopTest, BackKeyPassesTheKeyboardRaiserBy) {
    const auto inScreen = PopInScreen(), popup = ShowPopup<BerryPop>();
    Pop().ShowInputKeyBoardPop(FieldInScreen("field"), 30);
    // The raiser opened last, yet the key goes past it to the popup, then to the one in the
    // screen, while the raiser stays.
    Do("advance 0.6\nback");
    EXPECT_TRUE(!popup && inScreen->IsRunning());
    Do("back");
    EXPECT_FALSE(inScreen->IsRunning());
    EXPECT_TRUE(Pop().IsOpenPopup<MobileKeyboardRaiser>());
}

TEST_F(JPopTest, LockAndTermsHoldTheBackKeyButNotTheButton) {
    const auto pop = ShowPopup<BerryPop>();
    // The lock is global and not tied to this popup, so it must be taken off again before the
    // terms are tried.
    CompGUIPop::LockBackButton();
    Do("advance 0.6\nback");
    CompGUIPop::UnlockBackButton();
    ASSERT_TRUE(pop && pop->IsBackKeyEnable());
    // Refuses the back key. The close button does not ask the terms.
    pop->termsOnBack = [] { return false; };
    Do("back");
    Photograph("table-popup");
    Do("click closeBtn");
    EXPECT_FALSE(pop);
}

TEST_F(JPopTest, PopupsInAScreenHideOrGoOnTheBackKey) {
    const auto first = PopInScreen(), second = PopInScreen();
    // This one is destroyed by the back key, while first is just switched off and can be shown
    // again.
    second->destroyOnBack = true;
    Do("advance 0.6\nback");
    EXPECT_TRUE(!second && first->IsRunning());
    Do("back");
    EXPECT_FALSE(CompGUIPop::IsActivePop());
    Show(first);
    Do("back");
    EXPECT_FALSE(first->IsRunning()) << "it keeps its first opening's time";
    EXPECT_EQ(first->opened, 1);

    Show(first);
    const auto third = PopInScreen(), fourth = PopInScreen();
    // Switches off the newest one, and DeactiveAll() below the rest.
    CompGUIPop::DeactiveLast();
    EXPECT_TRUE(third->IsRunning() && !fourth->IsRunning());
    CompGUIPop::DeactiveAll();
    EXPECT_FALSE(CompGUIPop::IsActivePop());
}

TEST_F(JPopTest, OpensOverABlurredPictureOfWhatWasThere) {
    Do("advance 0.5");
    // Worked out before a popup is open, so it shows the bare screen that the blurred background
    // should resemble.
    const Pixels before = JScreenCapture::Blur(JScreenCapture::Resize(Draw::Read(), 200, 100), 4, 2);
    const auto older = ShowPopup<BerryPop>();
    Do("advance 0.5");
    // The second popup's background must not contain this one, though it is still being drawn.
    Pop().ClosePopup(older);  // still fades away while the next one opens
    const auto pop = ShowPopup<BerryPop>();
    Do("advance 0.5");
    const Pixels behind = Draw::Read(ShownAt("JBlur")->GetComponent<RawImage>()->picture);
    int32_t farthest = 0;
    // Compares the green channel pixel by pixel and keeps the largest difference. A background
    // with fewer pixels than expected makes at() throw.
    for (size_t i = 0; i < before.colors.size(); ++i)
        farthest = std::max(farthest, std::abs(behind.colors.at(i).g - before.colors[i].g));
    EXPECT_LT(farthest, 20);
    Pop().ClosePopup(pop);
    Do("advance 0.1\nexpect no JBlur");
}

TEST_F(JPopTest, AskGivesTheAnswerOrNone) {
    const auto ask = [this]() -> Routine {
        const auto berries = co_await Ask<BerryPop>({.most = 12});
        // Without an answer the result is empty, which is noted as "none".
        Note(berries ? std::to_string(*berries) : "none")();
    };
    for (const char* script : {"click allButton", "click closeBtn", "back"}) {
        Pop().StartRoutine(ask);
        Do(std::string("advance 0.6\n") + script + "\nadvance 0.1\nexpect no BerryPop");
    }
    // With no row the popup cannot open. Ask must then come back with nothing at once, as the
    // fourth note is expected without a further step.
    UseTables({{"PopupDepth", "id\tPrefab\tDepth\n"}});
    Pop().StartRoutine(ask);
    EXPECT_EQ(Noted(), (Notes{"12", "none", "none", "none"}));
}

TEST_F(JPopTest, RaiserLiftsACopyOfTheTextAndCountsItsBytes) {
    const auto field = FieldInScreen("Drache");
    Pop().ShowInputKeyBoardPop(field, 8);
    // Bytes are counted, not letters: "Drache" has 6 and ä takes 2 in UTF-8, which makes 8 of 8.
    Do("click Meadow/name\ntext ä\nadvance 1\nexpect inputText.text = Dracheä\nexpect inputTextByte.text = 8/8 Byte");
    const auto panel = ShownAt("rootToMove");
    const auto count = ShownAt("inputTextByte")->GetComponent<Label>();
    // The panel rises by two thirds of the height of 720 and 20 more: 480 + 20 = 500.
    EXPECT_NEAR(panel->GetLayout().offset.y, 720 * 2 / 3 + 20, 0.5);
    EXPECT_EQ(count->color, Color{});
    // The ninth byte goes over the limit of 8 and turns the count red. At exactly 8 it still had
    // its usual colour.
    Do("text n");
    EXPECT_GT(count->color.r, 2 * count->color.g);
    Photograph("keyboard-raiser");
    const auto covered = FieldInScreen("covered");
    covered->Object().SetLayout({.offset = {0, 100}, .size = {300, 54}});
    // Falls where the raiser lies over the field, so the tap must not select what is underneath.
    Do("advance 0.1\ntap 640 460");
    EXPECT_FALSE(covered->IsSelected());
    // The raiser does not count as an active popup, which fits with the back key passing it by.
    EXPECT_FALSE(CompGUIPop::IsActivePop());

    Do("key Enter\nadvance 1");
    EXPECT_FALSE(field->IsSelected());
    EXPECT_NEAR(panel->GetLayout().offset.y, 0, 0.5);
}

TEST_F(JPopTest, RaiserKeepsTheKeyboardUpForTheNextField) {
    const auto outer = FieldInScreen("outer"), inner = FieldInScreen("inner");
    Pop().ShowInputKeyBoardPop(outer, 30);
    outer->Select();
    Do("advance 1");
    // Comes while outer is being edited. The raiser changes over to inner, whose text with the "!"
    // has 6 bytes.
    Pop().ShowInputKeyBoardPop(inner, 10);
    Do("advance 1\ntext !\nexpect inputText.text = inner!\nexpect inputTextByte.text = 6/10 Byte");
    Pop().CloseInputKeyBoardPop();
    // Typed without a new click, so the keyboard must have gone back to outer by itself.
    Do("advance 1\ntext ?\nexpect inputText.text = outer?");
}

TEST_F(JPopTest, RaiserServesTheInnermostFieldAndGoesWithTheLast) {
    const auto outer = FieldInScreen("outer"), inner = FieldInScreen("inner"), tab = FieldInScreen("tab");
    Pop().ShowInputKeyBoardPop(outer, 30);
    Pop().ShowInputKeyBoardPop(inner, 10);
    Pop().GetInputKeyBoardPop(tab, 5, JPop::InputKeyKeyBoardPopIndex::ClanMakeName);
    // Asks for inner under the index that tab already has, and tab is still the one served, with 3
    // of 5 bytes.
    Pop().GetInputKeyBoardPop(inner, 10, JPop::InputKeyKeyBoardPopIndex::ClanMakeName);
    Do("expect inputTextByte.text = 3/5 Byte");
    Pop().CloseInputKeyBoardPop();
    // One close leads from tab straight to outer, with 5 of 30 bytes, so tab had taken the place
    // of inner.
    Do("expect inputTextByte.text = 5/30 Byte");

    Pop().CloseInputKeyBoardPop();
    Pop().ShowInputKeyBoardPop(inner, 10);  // in the frame in which the first raiser goes
    Do("advance 0.1\nexpect inputText.text = inner");
    Pop().CloseInputKeyBoardPop();
    // One close more than there are fields left, which must do no harm.
    Pop().CloseInputKeyBoardPop();
    EXPECT_FALSE(Pop().IsOpenPopup());
}
