#include "client/DOduradira/Services/JPoolObject.h"
#include "client/game/motion/JTransNormalTime.h"
#include "client/reserve/framework/CompGUIPrefabInstantiator.h"
#include "client/reserve/framework/CompWorldPositionToCanvas.h"
#include "client/reserve/motion/JTrans_Cruise.h"
#include "engine/view/Camera.h"

namespace {

/// A card with a title, on which one small component shows what it does.
class PlayableStand : public Component {
    FIELDS(PlayableStand);
};
COMPONENT(PlayableStand);

/// Asks the instantiator of its object for one copy.
class CopyStand : public Component {
public:
    void OnStart() override { GetComponent<CompGUIPrefabInstantiator>()->Instantiate(); }

    FIELDS(CopyStand);
};
COMPONENT(CopyStand);

/// Sends its recruits off one after the other, and throws a spark and a coin again and again.
class MoverCamp : public Component {
public:
    void OnStart() override { StartRoutine(CR_Recruit()), StartRoutine(CR_Throw()); }

private:
    Routine CR_Recruit() {
        for (const Ref<JPoolObject> one : recruit) {
            onRecruit.Raise(one);
            co_await Seconds(0.5);
        }
    }

    Routine CR_Throw() {
        for (const Vector3 chest = coin->Object().Position();;) {
            spark->Stop();
            spark->GetComponent<JTransNormalTime>()->Play();
            coin->Object().SetPosition(chest);
            coin->Init(purse, eye, {this, [this] { purse->GetComponent<JTransNormalTime>()->Play(); }}, false);
            co_await Seconds(2.5);
        }
    }

    Ref<Camera> eye;
    std::vector<Ref<JPoolObject>> recruit;
    Event<Ref<JPoolObject>> onRecruit;
    Ref<JTrans_Cruise> spark;
    Ref<CompTween_WorldPositon_Canvas> coin;
    Ref<GameObject> purse;

    FIELDS(MoverCamp, eye, recruit, onRecruit, spark, coin, purse);
};
COMPONENT(MoverCamp);

}  // namespace
