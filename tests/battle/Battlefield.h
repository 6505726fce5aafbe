#pragma once

#include "client/battle/actors/Ally.h"
#include "client/battle/actors/CompActor.h"

/// Dragons and foes of the real content, who fight each other without a mode: everybody attacks as soon as he is alive.
/// It needs a World, and brings the services of a fight and the real tables.
class Battlefield : public Tracked {
public:
    static constexpr double kForEver = 1e12;  // hit points

    struct Troop {
        std::string_view character;
        int32_t count = 1;
        double hp = 1000, attack = 100;
    };

    /// `isSeen`: by the camera of the game.
    explicit Battlefield(uint64_t seed, bool isSeen = false);

    /// Onto its side of the field, in columns.
    void Muster(const Troop& troop);
    /// So many times 23 dragons against 12 monsters and their king, who hardly pause, and of whom nobody falls.
    void MusterCrowd(int32_t times);
    /// Whoever is armed by now throws five shots in place of one.
    static void FanOutShots();

    /// Where all members stand and what is left of them, as one number.
    uint64_t Trace() const;

    Ref<GameObject> stage;  // what there is one of in a battle
    Ally good, evil;

private:
    void OnAlive(CompActor& actor) { actor.Play_Weapon(); }
};
