#pragma once

#include "client/battle/actors/Ally.h"
#include "client/battle/actors/CompActor.h"

/// Dragons and foes who fight each other without a mode, with the real classes and figures. The services must run: see
/// Services. Everybody attacks as soon as he is alive.
class Battlefield : public Tracked {
public:
    /// For who has no kernel: the tables of the fighters, and the services that a fight needs.
    static void PrepareServices();

    struct Troop {
        std::string_view character;  // "ember", "brook", "common_09", "slime" or "king"
        int32_t count = 1;
        double hp = 1000, attack = 100;
    };

    struct Options {
        bool isSeen = false;  // by the camera of the game
        bool isBusy = false;  // everybody throws three flames at once
    };

    explicit Battlefield(uint64_t seed, Options options = {false, false});
    ~Battlefield();

    /// Onto its side of the field, in columns.
    void Muster(const Troop& troop);

    /// Where all members stand and what is left of them, as one number.
    uint64_t Trace() const;

    Ally good, evil;

private:
    void OnAlive(CompActor& actor) { actor.Play_Weapon(); }

    Ref<GameObject> _field;
};
