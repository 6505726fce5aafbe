#include <cstdlib>

#include "client/DOduradira/Services/JTouchInput.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/net/records/AssetInfo.h"
#include "client/ui/framework/CompGUIPop.h"
#include "engine/content/Content.h"
#include "engine/draw/Draw.h"
#include "tests/game/tutorial/Pupil.h"
#include "tests/wander/Wanderer.h"

namespace {

using testing::HasSubstr;
using testing::IsEmpty;

double Setting(const char* name, double otherwise) {
    const char* text = std::getenv(name);
    return text ? std::strtod(text, nullptr) : otherwise;
}

/// For as long as `./test --wander` says, or else for some steps.
template <class Walk> struct Timed : Walk {
    using Walk::Walk;

    void WanderFor(size_t usualSteps) {
        constexpr double kStepsPerMinute = 60;  // of a hasty player; so a seed goes equally far on any machine
        const auto told = size_t(Setting("WANDER_MINUTES", 0) * kStepsPerMinute);
        this->Wander([&](size_t steps) { return steps < (told ? told : usualSteps); });
        EXPECT_THAT(this->Findings(), IsEmpty());
        if (told && !this->HasFailure()) std::puts(this->Story().c_str());
    }
};

struct Wandering : Timed<Wanderer> {
    Wandering() : Timed(uint64_t(Setting("WANDER_SEED", 1))) {}
};

TEST_F(Wandering, FindsNoFault) { WanderFor(120); }

/// A newcomer without a plan. Whatever he has done, his lessons go on.
struct WanderingNewcomer : Timed<Pupil<Wanderer>> {
    WanderingNewcomer() : Timed(uint64_t(Setting("WANDER_SEED", 1)), NewPlayer::Newcomer) {}
};

TEST_F(WanderingNewcomer, IsNeverStuckInALesson) {
    WanderFor(150);
    for (const char* room : {ContentId::Social, ContentId::DailyBoss, ContentId::DealBoss, ContentId::DragonLeague})
        OpenContent(room);  // or he would have to fight on until the next lesson
    JKernel::Instance()->ResetAll();
    Do("wait scene EmptyScene\nadvance 0.5");
    PassTitle();
    Do("load GameMain\nadvance 3");
    LearnUpTo(TutorialManager::GetTutorialTableIdx() + 1);
    if (HasFatalFailure()) Draw::Save(Content::InProject("build/pictures/wander/stuck.png"));
}

enum class Trap { Error, Hold, Cage, Gift, Ruin };
NAMES(Trap, Error, Hold, Cage, Gift, Ruin);

/// A button over all the game that does what no button should.
class Pitfall : public Component {
public:
    static inline Trap trap;
    static inline bool isSprung;

private:
    void OnClickSpring() {
        isSprung = true;
        if (trap == Trap::Error) Log::Error("The bridge is out");
        if (trap == Trap::Hold) JTouchInput::Instance()->Add_DisallowUIInputLabel("Pitfall");
        if (trap == Trap::Cage) BuildObject("cage : CompGUIPop, ByHand\n  ignoreBack = true", Object());
        if (trap == Trap::Gift) {
            auto& assets = ChangePlayerData().Get<SubPlayerData_Asset>();
            assets.UpdateAsset(std::vector<AssetMoneyInfo>{{AssetId::Asset_BraveStone, 1234567}});
        }
        if (trap == Trap::Ruin) {
            const volatile int32_t* floor = new int32_t(1);
            delete floor;
            _depth = *floor;
        }
    }

    int32_t _depth = 0;
    FIELDS(Pitfall);
    ACTIONS(Pitfall, OnClickSpring);
};
COMPONENT(Pitfall);

struct Trapped : Wanderer {
    Trapped() : Wanderer(3) {}

    void EnterGame() override {
        Wanderer::EnterGame();
        BuildObject("Pitfall : Canvas\n  order = 900\n  springButton\n    size = 1280 720");
    }
    void WanderInto(Trap trap) {
        Pitfall::trap = trap;
        Pitfall::isSprung = false;
        Wander([](size_t steps) { return !Pitfall::isSprung && steps < 1000; });
    }
};

struct TrappedBy : Trapped, testing::WithParamInterface<std::pair<Trap, const char*>> {};

TEST_P(TrappedBy, SaysSo) {
    const auto& [trap, finding] = GetParam();
    WanderInto(trap);
    EXPECT_THAT(Findings(), testing::Contains(HasSubstr(finding)));
}

INSTANTIATE_TEST_SUITE_P(Wanderer, TrappedBy,
                         testing::Values(std::pair(Trap::Error, "The log says: The bridge is out"),
                                         std::pair(Trap::Hold, "Input stays held by Pitfall"),
                                         std::pair(Trap::Cage, "cage has no way out"),
                                         std::pair(Trap::Gift, "Asset_BraveStone: he has 1234567")),
                         [](const auto& one) { return std::string(NameOf(one.param.first)); });

TEST_F(Trapped, TellsHisWayAlsoWhenTheGameDies) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    EXPECT_DEATH(WanderInto(Trap::Ruin), "heap-use-after-free.*To wander there again.*Screens met");
}

}  // namespace
