/*
 * Draws the same two characters under different languages and compares the pixels, to show that
 * the language decides their shapes.
 */
#include "client/game/kit/JFont.h"

#include "client/game/settings/UserSettings.h"
#include "engine/draw/Draw.h"
#include "engine/draw/Text.h"
#include "tests/support/WorldTest.h"

namespace {

using JFontTest = WorldTest;

TEST_F(JFontTest, ChineseLettersAreWrittenInTheHandOfThePlayersLanguage) {
    const auto writtenIn = [](eLanguage language) {
        UserSettings::languageType.SetValue(language);
        // The font is made anew after the language is set, so that it starts from the new choice.
        JFont::DestroyImmediate();
        JFont::Create();
        return Draw::Read(Text::Set("直骨", {.size = 40}, {100, 60}, Align::Center, Fit::None).picture);
    };
    const Pixels japanese = writtenIn(eLanguage::Japanese), chinese = writtenIn(eLanguage::ChineseSimplified);
    EXPECT_FALSE(japanese == chinese);
    EXPECT_TRUE(writtenIn(eLanguage::Thai) == chinese);
}

}  // namespace
