#!/usr/bin/python3
"""The battle's formulas, and the player whom fights are measured against. Run it to see the curves as numbers."""
from collections import namedtuple

from sheet import by_id, design

ROLES, GRADES, PAR = by_id("roles"), by_id("grades"), design("par")

STAR_GAIN = 1.25  # of damage and health, from one star to the next
CRITICAL_CHANCE, CRITICAL_DAMAGE = 0.05, 1.5
ATTACK_CLIP = 0.76  # seconds, after which a dragon's wait for its next blow begins
HANDICAP = 0.97  # what the campaign leaves of the damage of a dragon whose level keeps up

Fighter = namedtuple("Fighter", "damage defense hp seconds_per_blow")
FOES = {"small": Fighter(20, 0, 35, 2), "big": Fighter(40, 10, 105, 2.5), "boss": Fighter(100, 20, 1000, 2)}


def growth(level):
    """What a level makes of damage and health."""
    return level**0.4 * (1 + level * 0.003) / max((30 - level) / 10, 1)


def level_cost(level):
    return level**0.9 * (level * 0.234 + 500)


def through(defense):
    return 100 / (100 + defense)


def gold_per_second(stage):
    """It keeps up with the levels that a night shall buy, whose price goes on rising. The game multiplies it in single
    precision, which keeps halves exact: a tenth would cost each gift a coin."""
    return round(20 * stage**0.62 * (1 + (stage / 250)**2)) / 2


def par(stage, column):
    """Between the lines of the sheet it rises evenly, and so it goes on after the last."""
    before, after = next((pair for pair in zip(PAR, PAR[1:]) if stage <= pair[1].stage), PAR[-2:])
    share = (stage - before.stage) / (after.stage - before.stage)
    return getattr(before, column) + share * (getattr(after, column) - getattr(before, column))


def par_dragon(stage):
    """The average of the four roles."""
    def mean(stat):
        return sum(getattr(role, stat) for role in ROLES.values()) / len(ROLES)

    might = growth(stage) * par(stage, "strength") * STAR_GAIN**(par(stage, "stars") - 1) * par(stage, "bonus")
    return Fighter(mean("damage") * might, mean("defense"), mean("hp") * might, 1 / mean("speed"))


def damage_per_second(dragon, clip=0):
    return dragon.damage * (1 + CRITICAL_CHANCE * (CRITICAL_DAMAGE - 1)) / (dragon.seconds_per_blow + clip)


def in_battle(dragon):
    return damage_per_second(dragon, ATTACK_CLIP)


def team_power(stage):
    dragon = par_dragon(stage)
    return round(par(stage, "dragons") * (damage_per_second(dragon) * (dragon.hp / through(dragon.defense))**0.5)**0.5)


def armour(stage):
    """What to add to the defence of all foes there. The farther a player comes, the more piercing is worth to him."""
    return round(min(stage, 240) / 3)


def boss_rates(stage, seconds, extra_defense=0):
    """What to add to a boss's health and damage, as shares, so that the team of that stage needs so many seconds for
    it, and has lost a third of its health by then."""
    dragon, boss, dragons = par_dragon(stage), FOES["boss"], par(stage, "dragons")
    hp = dragons * in_battle(dragon) * through(boss.defense + extra_defense) * HANDICAP * seconds
    blow = dragons * dragon.hp / 3 / (seconds / boss.seconds_per_blow) / through(dragon.defense)
    return round(hp / (boss.hp * growth(stage)) - 1, 2), round(blow / (boss.damage * growth(stage)) - 1, 2)


def main():
    print("stage  team power  boss health  boss s  5 levels behind  small foe s  gold/s  level cost  team level in min")
    for stage in (1, 2, 3, 5, 10, 15, 20, 30, 45, 60, 90, 120, 180, 240):
        seconds, cost = par(stage, "seconds"), level_cost(stage)
        health = FOES["boss"].hp * growth(stage) * (1 + boss_rates(stage, seconds)[0])
        lagging = max(stage - 5, 1)
        behind = seconds * growth(stage) / growth(lagging) / HANDICAP**max(stage - lagging - 1, 0)
        small = seconds * FOES["small"].hp / FOES["boss"].hp * through(FOES["boss"].defense)
        minutes = par(stage, "dragons") * cost / gold_per_second(stage) / 60
        print(f"{stage:5} {team_power(stage):11,} {health:12,.0f} {seconds:7.0f} {behind:16.0f} {small:12.1f} "
              f"{gold_per_second(stage):7} {cost:11,.0f} {minutes:18.1f}")


if __name__ == "__main__":
    main()
