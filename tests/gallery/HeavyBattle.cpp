/*
 * Fills a scene with two armies and lets them fire at each other without end. OnStart first
 * enlists everyone and makes the pools of shots and numbers, and only then starts a CR_Fight for
 * each fighter, since these routines copy their fighter and keep a reference to the opposing list.
 * An attack takes a shot from the pool, CR_Shoot flies it and gives it back, and TakeHit then
 * flashes the target, changes its gauge and shows a number. Places, figures and delays come from
 * one generator, so another order of draws gives another battle.
 */
#include "tests/gallery/HeavyBattle.h"

#include "engine/Effect.h"
#include "engine/Figure.h"
#include "engine/View.h"
#include "engine/Widgets.h"

COMPONENT(HeavyBattle);

namespace {

constexpr std::pair<const char*, Color> kShots[] = {{"fx/flame", Color::Hex(0xff8a3c)},
                                                    {"fx/drop", Color::Hex(0x63bdec)},
                                                    {"fx/leaf", Color::Hex(0x79c55b)},
                                                    {"fx/star", Color::Hex(0xb196ea)}};
constexpr int32_t kAttackersAtOnce = 50;
constexpr float kShotSpeed = 20;  // metres a second

template <class T> Ref<T> CopyOf(const Ref<T>& original) {
    return Instantiate(original->Object(), original->Object().Parent())->template GetComponent<T>();
}

// The offset for a share of the figure's scaled height, in metres. It reads the current scale, so
// Enlist has to set that before anyone asks.
Vector3 AboveFeet(const Figure& figure, float share) {
    return {0, share * figure.Height() * figure.Object().Scale().y / Sight::kUnitsPerMetre, 0};
}

}  // namespace

void HeavyBattle::OnStart() {
    Muster({{"dragon-fire-hatchling", "dragon-water-hatchling", "dragon-tree-hatchling", "dragon-neutral-hatchling",
             "dragon-storm-adult", "dragon-fire-young", "dragon-water-young", "dragon-tree-young"},
            73,
            8,
            {0.01f, 0.17f, 0.27f, 0.3f},
            0.27f,
            0});
    Muster({{"dragon-fire-caldera-adult", "dragon-water-pearl-adult", "dragon-tree-old-moss-adult",
             "dragon-neutral-everdawn-adult", "dragon-neutral-nocturne-adult", "dragon-water-barnaby-adult",
             "dragon-fire-pip-adult"},
            12,
            4,
            {0.28f, 0.15f, 0.22f, 0.32f},
            0.36f,
            1});
    Muster({{"slime-water", "mushroom-tree", "ghost-neutral", "imp-fire", "bat-night", "crab-water", "slime-fire",
             "knight-water", "mushroom-night", "golem-storm", "treant-tree"},
            50,
            8,
            {0.55f, 0.16f, 0.39f, 0.3f},
            -0.3f,
            3});
    Enlist("boss-frog-king", {0.79f, 0.48f}, -0.8f).life = bossLife;

    // The kinds take turns, so 70 shots are 18 flames, 18 drops, 17 leaves and 17 stars.
    for (int32_t i = 0; i < shotCount; ++i) {
        const Ref<Sprite> made = _freeShots.emplace_back(CopyOf(shot));
        std::tie(made->picture, made->color) = kShots[i % std::size(kShots)];
    }
    for (int32_t i = 0; i < numberCount; ++i) _numbers.push_back(CopyOf(number));
    for (const Fighter& dragon : _dragons) StartRoutine(CR_Fight(dragon));
    for (const Fighter& foe : _foes) StartRoutine(CR_Fight(foe));
}

void HeavyBattle::Muster(const Troop& troop) {
    // Rounds up: 50 foes in 8 columns need (50 + 7) / 8 = 7 rows.
    const int32_t rows = (troop.count + troop.columns - 1) / troop.columns;
    for (int32_t i = 0; i < troop.count; ++i) {
        // The middle of the cell, moved by at most 0.35 of a cell, so nobody's feet leave their
        // own cell. With 8 columns, number 9 starts from (1.5, 1.5).
        const Vector2 cell =
            Vector2{float(i % troop.columns) + 0.5f, float(i / troop.columns) + 0.5f} + _random.InUnitCircle() * 0.35f;
        const Vector2 share{cell.x / float(troop.columns), cell.y / float(rows)};
        // The reference points into a list that the next Enlist may reallocate, so it is good for
        // this round only.
        Fighter& made = Enlist(OneOf(troop.figures), troop.area.Corner() + troop.area.Size() * share, troop.scale);
        // 0 gives nobody a bar and must be ruled out before the remainder is taken. With 3,
        // numbers 0, 3, 6 and so on get one.
        if (troop.lifeBarEvery == 0 || i % troop.lifeBarEvery != 0) continue;

        const Ref<Follow> bar = CopyOf(lifeBar);
        bar->target = made.figure->Object();
        bar->away = AboveFeet(*made.figure, 1.1f);
        bar->Object().SetActive(true);
        made.life = bar->GetComponent<Gauge>();
        if (made.isFoe) made.life->color = "berry";
    }
}

HeavyBattle::Fighter& HeavyBattle::Enlist(const char* figure, Vector2 inView, float scale) {
    const Ref<Figure> made = CopyOf(fighter);
    const Ray ray = eye->ToRay(inView);
    made->figure = figure;
    // Stands the figure where the line of sight meets the plane, so inView must be a place at
    // which it does.
    made->Object().SetPosition(ray.PointAt(*ray.DistanceTo(Plane())));
    // A negative scale mirrors the figure to face the other way, while its height stays positive.
    made->Object().SetLocalScale({scale, std::abs(scale), 1});
    made->Object().SetActive(true);
    made->Play("idle", {.from = _random.NextFloat()});
    return (scale < 0 ? _foes : _dragons).emplace_back(Fighter{made, nullptr, scale < 0});
}

Routine HeavyBattle::CR_Fight(Fighter self) {
    const std::vector<Fighter>& opponents = self.isFoe ? _dragons : _foes;
    while (true) {
        co_await Seconds(_random.NextFloat(0.2f, 4));
        // An attack that doesn't get as far as its hit fires nothing, and the fighter waits anew.
        if (!co_await self.figure->Play("attack").Until("hit")) continue;
        const Vector3 mouth = self.figure->Object().Position() + AboveFeet(*self.figure, 0.6f);
        // 70 / 50 gives one shot an attack, 100 / 50 would give two, and fewer than 50 still give
        // one. CR_Shoot takes from the pool without asking, so it is checked before each shot.
        for (int32_t i = 0; i < std::max(1, shotCount / kAttackersAtOnce) && !_freeShots.empty(); ++i) {
            StartRoutine(CR_Shoot(mouth, OneOf(opponents)));
        }
    }
}

Routine HeavyBattle::CR_Shoot(Vector3 from, Fighter target) {
    const Ref<Sprite> flying = _freeShots.back();
    _freeShots.pop_back();
    const Vector3 goal = target.figure->Object().Position() + AboveFeet(*target.figure, 0.5f);
    flying->turn = target.isFoe ? -90 : 90;
    flying->Object().SetPosition(from);
    flying->Object().SetActive(true);
    // The time follows from the distance, so all shots are equally fast: 10 metres take 0.5
    // seconds.
    co_await MoveTo(flying->Object(), goal, (goal - from).Length() / kShotSpeed, {.ease = Ease::Linear});
    flying->Object().SetActive(false);
    _freeShots.push_back(flying);
    TakeHit(target);
}

void HeavyBattle::TakeHit(const Fighter& target) {
    Figure& figure = *target.figure;
    figure.Flash();
    // Only an idle figure flinches. An attack under way goes on, or its shot would be lost.
    if (figure.Clip() == "idle") figure.Play("hit");
    ShowEffect("hit", figure.Object(), {.scale = 0.35f, .offset = AboveFeet(figure, 0.5f)});
    // Takes a tenth, but fills the gauge again from 0.2 down: 0.5 becomes 0.4, and 0.15 becomes 1.
    if (target.life) Tween(target.life, &Gauge::value, target.life->value > 0.2f ? target.life->value - 0.1f : 1, 0.2f);
    ShowNumber(target);
}

void HeavyBattle::ShowNumber(const Fighter& target) {
    // Goes round the labels, so with 40 of them the 41st number takes over the first label. There
    // must be at least one.
    const Ref<Follow> shown = _numbers[_numbersShown++ % _numbers.size()];
    const Ref<Label> label = shown->GetComponent<Label>();
    const bool isCritical = target.isFoe && _random.NextInt(0, 6) == 0;
    label->text = std::to_string(100 + 29 * _random.NextInt(0, 30));
    label->look = isCritical ? TextLook::Critical : TextLook::Damage;
    label->letterSize = target.isFoe ? 0 : 17;
    label->color = target.isFoe ? Color() : Color::Hex(0xffb0bc);
    shown->target = target.figure->Object();
    shown->away = AboveFeet(*target.figure, 0.8f);
    // The last use left the label shifted and transparent, so shift and color start afresh. The
    // fade waits 0.4 seconds and takes 0.2, ending together with the rise of 0.6.
    shown->shift = {};
    shown->Object().SetActive(true);
    Tween(shown, &Follow::shift, {0, 36}, 0.6f);
    Tween(label, &Label::color, {label->color.r, label->color.g, label->color.b, 0}, 0.2f, {.delay = 0.4f});
}
