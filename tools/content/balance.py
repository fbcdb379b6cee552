"""The balance report: people of several speeds play all levels of a restaurant in the real game, with the upgrades that a
player could own by then. The aims below say what the slope from slow hands to quick ones shall be like. A table and a chart
show each level. A table for all restaurants is kept as assets/restaurants/balance.txt."""
from collections import defaultdict
from concurrent.futures import ThreadPoolExecutor
from dataclasses import dataclass
from statistics import mean

from chart import Chart
from files import write
from package import packages, read_restaurant
from play import AT_ONCE, NIMBLE, QUICK, SLOW, coins_of_a_win, games
from players import Player, all_upgrades, total_price, up_to_the_key
from tables import Difficulty

PARTS = ((1, 10), (11, 30), (31, 40))  # of a restaurant's levels
LAST = PARTS[-1][1]


@dataclass(frozen=True)
class Person:
    tap: float  # seconds, on average
    wins: tuple  # the least and the most of the tries, in percent: in the whole restaurant, or in each of its parts
    help: str = ""

    def __str__(self):
        return f"{self.tap} s a tap{self.help and ' with ' + self.help}"


FILM, BOOSTERS = "a film", "four boosters"
HELP = {"": {}, FILM: {"film": True}, BOOSTERS: {"boosters": [0, 1, 2, 3]}}
QUICK_ONE = Person(QUICK, ((92, 100), (88, 100), (82, 100)))
SLOW_ONE = Person(SLOW, ((60, 100), (45, 90), (33, 80)))
OTHERS = (Person(NIMBLE, ((95, 100),)), Person(0.5, ((95, 100),)), Person(1.0, ((65, 97),)),
          Person(SLOW, ((55, 97),), FILM), Person(SLOW, ((70, 100),), BOOSTERS), Person(1.5, ((10, 75),)),
          Person(1.5, ((50, 100),), BOOSTERS))


@dataclass
class Level:
    """What people made of a level's three sub-levels."""
    number: int
    hard: bool
    won: dict  # by person, each try; in the last ten also by "no" and "all" upgrades, which the slow one plays with
    seconds: float
    upgrades: int  # that the player owned
    earned: int  # coins, from the restaurant's first level to the end of this one


def wins(levels, who):
    """The share of the tries, in percent."""
    return 100 * mean(won for level in levels for won in level.won.get(who, ()))


def measure(restaurant):
    player = Player(restaurant)
    upgrades = {"no": dict.fromkeys(restaurant.items, 0), "all": all_upgrades(restaurant)}

    def tries(game, row):
        played = {person: game.play(row, player.steps, person.tap, **HELP[person.help])
                  for person in (QUICK_ONE, SLOW_ONE, *OTHERS)}
        if row.GlobleLevel in restaurant.levels[-10:] and not restaurant.is_event:
            played |= {name: game.play(row, steps, SLOW) for name, steps in upgrades.items()}
        return played

    with games(restaurant) as each_sub_level:
        for number in restaurant.levels:
            three, owned = each_sub_level(number, tries), sum(player.steps.values())
            needed = three[:up_to_the_key(restaurant, number)]
            player.earn(sum(coins_of_a_win(played[QUICK_ONE]) for played in needed), number)
            won = {who: [outcome["won"] for played in three for outcome in played.get(who, ())] for who in set().union(*three)}
            yield Level(number, restaurant.rows[number, 1].difficulty is Difficulty.HARD, won,
                        mean(outcome["seconds"] for played in three for outcome in played[QUICK_ONE]), owned, player.earned)


def aims(levels, price, sells_upgrades):
    """What the slope shall be like, as (aim, percent as measured, the least that will do, the most)."""
    for person in (QUICK_ONE, SLOW_ONE):
        for (first, last), (least, most) in zip(PARTS, person.wins):
            yield f"{person} wins levels {first} to {last}", wins(levels[first - 1:last], person), least, most
    for person in OTHERS:
        yield f"{person} wins", wins(levels, person), *person.wins[0]
    hard, others = ([level for level in levels[10:] if level.hard is marked] for marked in (True, False))
    yield (f"of the hard levels {SLOW_ONE} wins that share of what the others let win",
           100 * wins(hard, SLOW_ONE) / wins(others, SLOW_ONE), 20, 110)
    if not sells_upgrades:
        return
    yield f"{SLOW_ONE} wins the last ten levels without upgrades", wins(levels[-10:], "no"), 0, 50
    yield f"{SLOW_ONE} wins them with every upgrade", wins(levels[-10:], "all"), 50, 100
    yield "coins pay for two thirds of the upgrades", 100 * levels[-1].earned / price, 55, 75


def report(restaurant, folder):
    levels, price = list(measure(restaurant)), total_price(restaurant.items)
    lines = [f"{'fine  ' if least <= round(value) <= most else 'MISSED'} {value:3.0f} %  {aim} ({least} to {most})\n"
             for aim, value, least, most in aims(levels, price, not restaurant.is_event)]
    table = [f"      wins at {QUICK} s  {SLOW} s a tap  seconds  upgrades  coins"]
    for level in levels:
        quick, slow = (f"{wins([level], person):.0f} %" for person in (QUICK_ONE, SLOW_ONE))
        table.append(f"level {level.number:4} {quick:>8} {slow:>6} {level.seconds:14.0f} {level.upgrades:9} {level.earned:6}")
    file = folder / f"restaurant{restaurant.number}"
    write(file.with_suffix(".txt"), "\n".join(table) + f"\nall upgrades cost {price}\n")
    write(file.with_suffix(".svg"), draw(restaurant, levels, price))
    print(f"Restaurant {restaurant.number}\n{''.join(lines)}Each level: {file}.txt and .svg")


def play_all(restaurant):
    """What people make of each sub-level with what a thrifty player owns, as {(level of the restaurant, is hard, person): [won]}.
    The quick one and the slow one play them all, two of the others take their turns."""
    player, found = Player(restaurant), defaultdict(list)

    def tries(game, row):
        level, hard = row.GlobleLevel + 1 - restaurant.levels[0], row.difficulty is Difficulty.HARD

        def play(who, steps, tap, **more):
            outcome, = game.play(row, steps, tap, **more)
            found[level, hard, who].append(outcome["won"])

        turn = row.GlobleLevel * 3 + row.SubLevel
        for person in (QUICK_ONE, SLOW_ONE, OTHERS[turn % len(OTHERS)], OTHERS[(turn + 3) % len(OTHERS)]):
            play(person, player.counted_on(row.GlobleLevel), person.tap, **HELP[person.help])
        if level > LAST - 10 and not restaurant.is_event:
            play("none", dict.fromkeys(restaurant.items, 0), SLOW)
            play("all", all_upgrades(restaurant), SLOW)

    with games(restaurant, 1) as each_sub_level:
        for level in restaurant.levels:
            each_sub_level(level, tries)
            player.just_win(level)
    return found


def survey(assets):
    with ThreadPoolExecutor(AT_ONCE) as hands:
        found = list(hands.map(lambda number: play_all(read_restaurant(assets, number)), packages(assets)))
    people = sorted((QUICK_ONE, SLOW_ONE, *OTHERS), key=lambda person: (person.tap, person.help != "", person.help))

    def share(who, holds):
        won = [won for restaurant in found for (level, hard, player), tries in restaurant.items()
               if player is who and holds(level, hard) for won in tries]
        return f"{100 * mean(won):.0f} ({len(won)})"

    def line(name, holds):
        return f"{name:15}" + "".join(f"{share(person, holds):>{max(len(str(person)), 10) + 2}}" for person in people)

    table = ["Wins in a hundred (of so many tries)", " " * 15 + "".join(f"  {person!s:>10}" for person in people)]
    table += [line(f"levels {first} to {last}", lambda level, _: first <= level <= last) for first, last in PARTS]
    table += [line("the hard ones", lambda _, hard: hard), line("the last one", lambda level, _: level == LAST)]
    upgrades = (f"{share(who, lambda level, _: level > LAST - 10)} with {name}" for who, name in
                (("none", "no upgrade"), (SLOW_ONE, "those that the goals have paid for"), ("all", "every upgrade")))
    table += [f"The last ten at {SLOW_ONE}: {', '.join(upgrades)}"]
    write(assets / "restaurants/balance.txt", "\n".join(table) + "\n")
    print(*table, sep="\n")


def draw(restaurant, levels, price):
    def over(value):
        return [(level.number, value(level)) for level in levels]

    chart = Chart(f"Restaurant {restaurant.number}", restaurant.levels)
    panel = chart.panel("Wins", 100, "{:.0f} %")
    for person, colour in ((QUICK_ONE, "#2a9d8f"), (SLOW_ONE, "#7b5ea7")):
        panel.line(over(lambda level: wins([level], person)), str(person), colour)
    panel = chart.panel("Seconds a level takes", max(level.seconds for level in levels), "{:.0f}")
    panel.line(over(lambda level: level.seconds), "played", "#e76f51")
    panel = chart.panel("Coins", max(price, levels[-1].earned), "{:,.0f}")
    panel.band(price * 2 / 3, price, "the last third of all upgrades")
    panel.line(over(lambda level: level.earned), "earned", "#e76f51")
    return chart.svg()
