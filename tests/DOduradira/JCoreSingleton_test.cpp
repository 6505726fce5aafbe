/*
 * Follows a JCoreSingleton through its life: creation from a template, clearing, destruction from
 * outside and a failed creation. Lighthouse counts its set-ups and can refuse to be cleared.
 */
#include "client/DOduradira/JCoreSingleton.h"

#include "engine/content/Content.h"
#include "tests/support/WorldTest.h"

namespace {

class Lighthouse : public JCoreSingleton<Lighthouse> {
public:
    bool DontClearOnReset() const override { return isEternal; }

    int32_t setUps = 0, height = 0;
    bool isEternal = false;

private:
    // Counts a set-up only if Instance() already returns this object, so a count of 1 proves both
    // that and a single call.
    void OnCreated() override { setUps += Instance() == Ref<Lighthouse>(this); }
    FIELDS(Lighthouse, height);
};
COMPONENT(Lighthouse);

using Singleton = WorldTest;

TEST_F(Singleton, IsMadeOnceFromItsTemplateBelowTheRoot) {
    Content::Put("templates/Lighthouse_Prefab.txt", "Lighthouse\n  height = 30");
    const Ref<Lighthouse> first = Lighthouse::Create();
    EXPECT_EQ(Lighthouse::Create(), first);
    EXPECT_EQ(std::pair(first->setUps, first->height), std::pair(1, 30));
    EXPECT_EQ(first->Object().Parent()->name, "JCoreSingleton");
}

TEST_F(Singleton, ANewOneOutlivesTheEndOfTheClearedOne) {
    const Ref<Lighthouse> old = Lighthouse::Create();
    // Clearing frees the place at once, but the old object lasts until the frame is stepped. Its
    // end must not take the young one along.
    old->Clear();
    EXPECT_TRUE(Lighthouse::IsNull() && old && !old->IsRunning());
    const Ref<Lighthouse> young = Lighthouse::Create();
    // Makes DontClearOnReset() true, so the Clear() that follows leaves it in place.
    young->isEternal = true;
    young->Clear();
    Step();
    EXPECT_FALSE(old);
    EXPECT_TRUE(young && Lighthouse::Instance() == young);
}

TEST_F(Singleton, OneDestroyedFromOutsideIsNotMadeAgain) {
    DestroyNow(Lighthouse::Create()->Object());
    // Create() stays empty until DestroyImmediate() lets go of the destroyed one.
    EXPECT_FALSE(Lighthouse::Create());
    Lighthouse::DestroyImmediate();
    EXPECT_TRUE(Lighthouse::Create());
}

TEST_F(Singleton, AWrongTemplateFailsAndALaterCallTriesAgain) {
    // Lighthouse has no field named width, so the template is refused.
    Content::Put("templates/Lighthouse_Prefab.txt", "Lighthouse\n  width = 3");
    EXPECT_THROW(Lighthouse::Create(), TemplateError);
    Content::Reset();
    EXPECT_TRUE(Lighthouse::Create());
}

}  // namespace
