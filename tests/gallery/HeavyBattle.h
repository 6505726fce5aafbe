#pragma once

#include "engine/Component.h"
#include "engine/values/Random.h"

class Camera;
class Figure;
class Follow;
class Gauge;
class Sprite;

/// The most that a battle shows at once: 85 dragons against 50 foes and a boss, of whom nobody falls.
class HeavyBattle : public Component {
public:
    int32_t shotCount = 70;    // that can be in the air
    int32_t numberCount = 40;  // more would hide the battle: the oldest gives way

    void OnStart() override;

private:
    /// Stands in columns within a part of the view.
    struct Troop {
        std::vector<const char*> figures;
        int32_t count, columns;
        Rect area;
        float scale;  // negative for foes
        int32_t lifeBarEvery;
    };

    struct Fighter {
        Ref<Figure> figure;
        Ref<Gauge> life;
        bool isFoe;
    };

    template <class T> const T& OneOf(const std::vector<T>& all) {
        return all[_random.NextInt(0, int32_t(all.size()))];
    }
    void Muster(const Troop& troop);
    Fighter& Enlist(const char* figure, Vector2 inView, float scale);
    Routine CR_Fight(Fighter fighter);
    Routine CR_Shoot(Vector3 from, Fighter target);
    void TakeHit(const Fighter& target);
    void ShowNumber(const Fighter& target);

    Ref<Camera> eye;
    Ref<Figure> fighter;  // these four are the originals
    Ref<Sprite> shot;
    Ref<Follow> lifeBar, number;
    Ref<Gauge> bossLife;

    Random _random{1};
    std::vector<Fighter> _dragons, _foes;
    std::vector<Ref<Sprite>> _freeShots;
    std::vector<Ref<Follow>> _numbers;
    size_t _numbersShown = 0;

    FIELDS(HeavyBattle, shotCount, numberCount, eye, fighter, shot, lifeBar, number, bossLife);
};
