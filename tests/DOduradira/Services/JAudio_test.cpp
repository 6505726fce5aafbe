/*
 * Plays music and effects from a small sound table and looks at the sound sources themselves to
 * see what is heard. Music has one source of its own, BGMSource, which fades from one piece to the
 * next; effects get channels that are added when needed and used again. The volume of a source is
 * that of its table row, in percent, times the master volume of the setting.
 */
#include "client/DOduradira/Services/JAudio.h"

#include "engine/canvas/Canvas.h"
#include "engine/content/Content.h"
#include "engine/device/Preferences.h"
#include "engine/sound/SoundSource.h"
#include "engine/templates/Templates.h"
#include "tests/Game.h"

namespace {

class GameAudio : public GameTest {
protected:
    // These are the ids of the table rows below. The first two are music, type 0, the others
    // effects, type 1; no file is put in place for kLost.
    static constexpr int32_t kTitle = 5, kBattle = 6, kRoar = 7, kClick = 8, kLost = 9;

    GameAudio() {
        StartServices();
        for (const char* file : {"roar.wav", "click.wav"}) {
            Content::Put(std::string("sounds/") + file, *Content::Read("sounds/1000.ogg"));  // long enough to be caught
        }
        UseTables({{"Sound",
                    "id\ttype\tfileName\tvolume\tdelay\n5\t0\t1000\t80\t0\n6\t0\t1001\t50\t0\n"
                    "7\t1\troar\t50\t0.2\n8\t1\tclick\t100\t0\n9\t1\tlost\t100\t0\n"}});
        audio = JAudio::Instance();
        music = audio->Object().Find("BGMSource")->GetComponent<SoundSource>();
    }

    std::vector<Ref<SoundSource>> Effects() const {
        auto playing = audio->Object().GetComponentsInChildren<SoundSource>();
        // Leaves out the music and idle channels, so the size of the result is the number of
        // effects heard now.
        std::erase_if(playing, [&](const auto& source) { return source == music || !source->IsPlaying(); });
        return playing;
    }

    void ExpectMusic(std::string_view file, float volume) const {
        EXPECT_TRUE(music->IsPlaying() && music->loop);
        EXPECT_EQ(music->clip.Name(), file);
        EXPECT_NEAR(music->volume, volume, 0.04);
    }

    Ref<JAudio> audio;
    Ref<SoundSource> music;
};

TEST_F(GameAudio, MusicFadesOverAndIsNotBegunTwice) {
    audio->PlayBGM(kTitle);
    // An id of type 1 is no music, so the title goes on.
    audio->PlayBGM(kRoar);
    ExpectMusic("1000.ogg", 0.8f);
    audio->PlayBGM(kBattle);
    Advance(0.24);
    // After 0.24 seconds the old piece is at about half of its 0.8, and the new one has not begun.
    ExpectMusic("1000.ogg", 0.4f);
    Advance(1);
    ExpectMusic("1001.ogg", 0.5f);
    audio->StopBGM();
    audio->PlayBGM(kBattle);
    Advance(1.2);
    // Asking for the piece that is just fading out does not bring it back: it stays on the source
    // at volume 0.
    ExpectMusic("1001.ogg", 0);
}

TEST_F(GameAudio, AWindowIsHeardWhenItOpensAndCloses) {
    const Ref<GameObject> window = BuildObject("screen : Canvas\n  window : AutoLayout\n    ok : Button")->Child(0);
    const auto heard = [&] {
        Step(2);
        std::vector<std::string> names;
        for (const auto& source : Effects()) names.emplace_back(source->clip.Name());
        return names;
    };
    EXPECT_THAT(heard(), testing::ElementsAre("1400.wav"));
    window->SetActive(false);
    EXPECT_THAT(heard(), testing::UnorderedElementsAre("1400.wav", "1401.wav"));
    window->SetActive(true);  // which takes the place of the one that has closed
    EXPECT_THAT(heard(), testing::ElementsAre("1400.wav", "1400.wav"));
}

TEST_F(GameAudio, MusicFollowsTheSettingWhichIsStored) {
    audio->Apply_JAudioSetting({.master_BGM_On = false});
    audio->PlayBGM(kTitle);
    EXPECT_FALSE(music->IsPlaying());
    audio->Apply_JAudioSetting({.master_BGM_Volume = 0.5f});
    // The setting is replaced as a whole, so master_BGM_On is back at its default and the title
    // asked for meanwhile begins, at 0.8 x 0.5 = 0.4.
    ExpectMusic("1000.ogg", 0.4f);
    EXPECT_THAT(Preferences::GetString("AudioSetting"), testing::HasSubstr(R"("master_BGM_Volume":0.5)"));

    audio->PlayBGM(kBattle);
    audio->Apply_JAudioSetting({.master_BGM_On = false});
    Advance(2);
    EXPECT_EQ(music->volume, 0) << "switched off during a change";
}

TEST_F(GameAudio, AnEffectWaitsInGameTimeAndMayOutliveItsTable) {
    audio->Apply_JAudioSetting({.master_Effect_Volume = 0.5f});
    audio->PlaySFX(kRoar, 0.5f);
    // The delay of the row and that of the call add up to 0.2 + 0.5 = 0.7 seconds. At 0.68 the
    // effect still waits, the second at speed 0 does not count, and 0.04 more bring it to 0.72.
    Advance(0.68);
    Time::SetSpeed(0);
    Advance(1);
    EXPECT_THAT(Effects(), testing::IsEmpty());
    JTableManager::Clear();
    audio->PlaySFX(kClick);
    Time::SetSpeed(1);
    Advance(0.04);
    // The roar took what it needs from the table when it was asked for; the click came after the
    // table had gone and stays silent. The volume is 0.5 x 0.5 = 0.25.
    ASSERT_EQ(Effects().size(), 1);
    EXPECT_FLOAT_EQ(Effects()[0]->volume, 0.25f);
}

TEST_F(GameAudio, EffectsGetAsManyChannelsAsTheyNeedAndStopByFile) {
    // None of these sounds: one has no file, one is music and one has no row.
    for (const int32_t silent : {kLost, kTitle, 404}) audio->PlaySFX(silent);
    for (int i = 0; i < 10; ++i) audio->PlaySFX(kClick, 0, true);
    audio->PlaySFX("roar.wav");
    audio->MuteSFX = true;
    audio->PlaySFX(kClick);
    audio->MuteSFX = false;
    audio->Apply_JAudioSetting({.master_Effect_On = false});
    audio->PlaySFX(kClick);
    // Ten clicks and the roar. Muting and switching off keep new effects away but do not stop
    // those that play.
    EXPECT_EQ(Effects().size(), 11);

    audio->StopSFX(kRoar);
    EXPECT_EQ(Effects().size(), 10);
    audio->Stop();
    audio->Apply_JAudioSetting({});
    audio->PlaySFX(kClick);
    ASSERT_EQ(Effects().size(), 1);
    EXPECT_FALSE(Effects()[0]->loop);
    // The music source and eleven channels: the last click took a channel that was free again, and
    // must not inherit its looping.
    EXPECT_EQ(audio->Object().ChildCount(), 12);
}

}  // namespace
