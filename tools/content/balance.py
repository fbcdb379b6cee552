"""The balance report: quick, steady and slow cooks play all levels of a restaurant in the real game, with the upgrades
that a player could own by then. The aims below say what the curve shall be like; how they are met is kept in the
package, as balance.txt. A table and a chart show each level."""
import re
from dataclasses import dataclass
from statistics import mean

from chart import Chart
from files import write
from package import folder_of, packages
from play import QUICK, SLOW, STEADY, Player, coins_of_a_win, games, total_price, up_to_the_key
from tables import Difficulty, Rule, write_table

PARTS = ((1, 10), (11, 30), (31, 40))  # of a restaurant's levels
# The least and the most of its tries, in percent, that a cook of so many seconds a tap wins in each part.
CURVE = {QUICK: ((98, 100), (95, 100), (90, 100)),
         STEADY: ((90, 100), (60, 85), (40, 70)),
         SLOW: ((70, 100), (25, 100), (15, 100))}
TRIES = {QUICK: 2, STEADY: 3, SLOW: 2}  # at each sub-level
BOOSTED_TRIES = 20  # at most, until one is won


@dataclass
class Level:
    """What cooks made of a level's three sub-levels. All shares are of 1."""
    number: int
    hard: bool
    wins: dict  # by seconds a tap, and for the steady cook also "bare" of upgrades and "boosted"
    seconds: float
    upgrades: int  # that the player owned
    earned: int  # coins, from the restaurant's first level to the end of this one


def with_boosters(game, row, steps, tap):
    """The tries up to the first that is won."""
    outcomes = []
    while len(outcomes) < BOOSTED_TRIES and not (outcomes and outcomes[-1]["won"]):
        outcomes += game.play(row, steps, tap, luck=len(outcomes), boosters=True)
    return outcomes


def bring_within_reach(row, outcomes):
    """The target comes down to what the better tries made; a rule that none of them kept goes."""
    amounts = sorted(outcome["amount"] for outcome in outcomes if not outcome["brokeRule"])
    if amounts:
        row.targetValue = max(1, min(row.targetValue - 1, amounts[len(amounts) * 3 // 4]))
    else:
        row.SpecialConstraint = Rule.NONE


def measure(restaurant, mend):
    player = Player(restaurant)

    def tries(game, row):
        # Whoever can't win a key has nowhere to go.
        weakest = SLOW if row.SubLevel <= up_to_the_key(restaurant, row.GlobleLevel) else STEADY
        boosted = with_boosters(game, row, player.steps, weakest)
        while mend and not boosted[-1]["won"]:  # without its rule the target may still be too high
            bring_within_reach(row, boosted)
            boosted = with_boosters(game, row, player.steps, weakest)
        played = {tap: game.play(row, player.steps, tap, times) for tap, times in TRIES.items()}
        played["boosted"] = boosted[-1:]
        if row.GlobleLevel in restaurant.levels[-10:] and not restaurant.is_event:
            played["bare"] = game.play(row, dict.fromkeys(player.steps, 0), STEADY)
        return played

    with games(restaurant) as each_sub_level:
        for number in restaurant.levels:
            three, upgrades = each_sub_level(number, tries), sum(player.steps.values())
            needed = three[:up_to_the_key(restaurant, number)]
            player.earn(sum(coins_of_a_win(played[STEADY]) for played in needed), number)
            wins = {cook: mean(outcome["won"] for played in three for outcome in played[cook]) for cook in three[0]}
            yield Level(number, restaurant.rows[number, 1].difficulty is Difficulty.HARD, wins,
                        mean(outcome["seconds"] for played in three for outcome in played[STEADY]), upgrades,
                        player.earned)


def aims(levels, price, sells_upgrades):
    """What the curve shall be like, as (aim, percent as measured, the least that will do, the most)."""
    def wins(cook, part):
        return 100 * mean(level.wins[cook] for level in part)

    for tap, wanted in CURVE.items():
        for (first, last), (least, most) in zip(PARTS, wanted):
            yield f"{tap} s a tap wins levels {first} to {last}", wins(tap, levels[first - 1:last]), least, most
    later = levels[10:]
    rested = [level for before, level in zip(levels, levels[1:]) if before.hard]
    yield "1.0 s wins the levels after the hard ones", wins(STEADY, rested), 80, 100
    hard, others = ([level for level in later if level.hard is marked] for marked in (True, False))
    yield "1.0 s wins hard levels less often than the others", 100 * wins(STEADY, hard) / wins(STEADY, others), 10, 90
    yield "with boosters 1.3 s can win every key, 1.0 s every sub-level", wins("boosted", levels), 100, 100
    if not sells_upgrades:
        return
    yield "1.0 s without upgrades wins the last ten", wins("bare", levels[-10:]), 0, 30
    yield "coins pay for two thirds of the upgrades", 100 * levels[-1].earned / price, 60, 73


def report(restaurant, folder, mend=False):
    """With `mend`, a sub-level that can't be won even with boosters is made easier on the way."""
    levels, price = list(measure(restaurant, mend)), total_price(restaurant.items)
    if mend:
        write_table(restaurant.folder / "levels.csv", restaurant.rows.values())
    lines = [f"{'fine  ' if least <= round(value) <= most else 'MISSED'} {value:3.0f} %  {aim} ({least} to {most})\n"
             for aim, value, least, most in aims(levels, price, not restaurant.is_event)]
    write(restaurant.folder / "balance.txt", "".join(lines))
    table = ["      wins at 0.7 s  1.0 s  1.3 s a tap  seconds  upgrades  coins"]
    for level in levels:
        quick, steady, slow = (f"{level.wins[tap]:.0%}" for tap in CURVE)
        table.append(f"level {level.number:4} {quick:>8} {steady:>6} {slow:>6} {level.seconds:14.0f} {level.upgrades:9} "
                     f"{level.earned:6}")
    file = folder / f"restaurant{restaurant.number}"
    write(file.with_suffix(".txt"), "\n".join(table) + f"\nall upgrades cost {price}\n")
    write(file.with_suffix(".svg"), draw(restaurant, levels, price))
    print(f"Restaurant {restaurant.number}\n{''.join(lines)}Each level: {file}.txt and .svg")


def survey(assets):
    """The lowest and the highest figure of each aim among the reports that are kept, and who misses it."""
    figures = {}
    for number in packages(assets):
        file = folder_of(assets, number) / "balance.txt"
        if not file.exists():
            print(f"Restaurant {number} has no report: tools/balance {number}")
            continue
        for verdict, value, aim in re.findall(r"(\w+) +(\d+) %  (.*)", file.read_text()):
            figures.setdefault(aim, []).append((int(value), number, verdict))
    for aim, found in figures.items():
        missed = ", ".join(f"{number} ({value} %)" for value, number, verdict in found if verdict == "MISSED")
        print(f"{min(found)[0]:3} to {max(found)[0]:3} %  {aim}{missed and ': missed by '}{missed}")


def draw(restaurant, levels, price):
    def over(value):
        return [(level.number, value(level)) for level in levels]

    chart = Chart(f"Restaurant {restaurant.number}", restaurant.levels)
    panel = chart.panel("Wins", 1, "{:.0%}")
    for tap, colour in ((QUICK, "#2a9d8f"), (STEADY, "#e76f51"), (SLOW, "#7b5ea7")):
        panel.line(over(lambda level: level.wins[tap]), f"{tap} s a tap", colour)
    panel = chart.panel("Seconds a level takes", max(level.seconds for level in levels), "{:.0f}")
    panel.line(over(lambda level: level.seconds), "played", "#e76f51")
    panel = chart.panel("Coins", max(price, levels[-1].earned), "{:,.0f}")
    panel.band(price * 2 / 3, price, "the last third of all upgrades")
    panel.line(over(lambda level: level.earned), "earned", "#e76f51")
    return chart.svg()
