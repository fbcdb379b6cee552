"""The balance report: quick, steady and slow cooks play all levels of a restaurant in the real game, with the upgrades
that a player could own by then. A table and a chart show how often they win, how much is left over and what they earn;
the aims below say what the curve shall be like."""
from dataclasses import dataclass
from statistics import mean

from chart import Chart
from package import read_restaurant
from play import NEW_PLAYERS_COINS, QUICK, SLOW, STEADY, Game, Player, coins_of_a_win, go
from tables import SUB_LEVELS

COOKS = {"quick": {"tap": QUICK}, "steady": {"tap": STEADY}, "slow": {"tap": SLOW},
         "boosted": {"boosters": True, "times": 5}}


@dataclass
class Level:
    """What cooks made of a level's three sub-levels. All shares are of 1."""
    number: int
    wins: dict  # by cook: how many of its tries it won
    worst: float  # the same of the quick cook at the sub-level that it won least often
    seconds: float
    left: float  # of time or customers, when the steady cook reached the target
    upgrades: int  # that the player owned
    earned: int  # coins, from the restaurant's first level to the end of this one


def measure(restaurant, game):
    player = Player(restaurant.items, NEW_PLAYERS_COINS if restaurant.number == 1 else 0)
    bare = dict.fromkeys(restaurant.items, 0)
    for number in restaurant.levels:
        places = [(number, sub) for sub in SUB_LEVELS]
        goes = {(cook, place): go(place, player.steps, **habits) for cook, habits in COOKS.items() for place in places}
        goes |= {("bare", place): go(place, bare, times=5) for place in places}
        played = dict(zip(goes, game.play(goes.values())))

        def average(cook, what, places=places):
            return mean(outcome[what] for place in places for outcome in played[cook, place])

        upgrades = sum(player.steps.values())
        key = next(sub for sub in SUB_LEVELS if restaurant.rows[number, sub].Key)
        player.earn(sum(coins_of_a_win(played["steady", place]) for place in places[:key]), number)
        yield Level(number, {cook: average(cook, "won") for cook in (*COOKS, "bare")},
                    min(average("quick", "won", [place]) for place in places), average("steady", "seconds"),
                    average("steady", "left"), upgrades, player.earned)


def aims(levels, price):
    """What the curve shall be like, as (aim, what it is, whether that will do)."""
    def wins(cook, part):
        return mean(level.wins[cook] for level in part)

    def share(aim, value, low, high=1.0):
        return aim, f"{value:.0%}", low <= round(value, 2) <= high

    def seconds(aim, value, low, high):
        return aim, f"{value:.0f} s", low <= value <= high

    first, later, last = levels[:10], levels[10:], levels[-10:]
    yield share("0.7 s a tap wins 95 % of the first ten levels", wins("steady", first), 0.95)
    yield share("and 75 to 90 % of the later ones", wins("steady", later), 0.75, 0.9)
    yield share("1.2 s a tap wins most of the first ten levels", wins("slow", first), 0.6)
    yield share("and few of the last ten", wins("slow", last), 0, 0.2)
    yield share("0.45 s a tap wins each sub-level four times in five", min(level.worst for level in levels), 0.8)
    yield share("without upgrades the last ten are lost", wins("bare", last), 0, 0.2)
    yield share("boosters win the later ones", wins("boosted", later), 0.9)
    yield share("coins pay for two thirds of the upgrades", levels[-1].earned / price, 0.6, 0.73)
    if levels[0].number == 1:
        yield seconds("the game's first level takes a minute", levels[0].seconds, 45, 75)
    yield seconds("later ones take two to three", mean(level.seconds for level in later), 110, 180)


def report(assets, number, folder):
    restaurant = read_restaurant(assets, number)
    with Game(assets) as game:
        levels = list(measure(restaurant, game))
    price = sum(sum(item.Price) for item in restaurant.items.values())
    print(f"Restaurant {restaurant.number}\n"
          "        wins at 0.45 s  0.7 s  1.2 s a tap   0.7 s without upgrades, with boosters   seconds  left over"
          "  upgrades  coins")
    for level in levels:
        quick, steady, slow, boosted, bare = (f"{level.wins[cook]:.0%}" for cook in (*COOKS, "bare"))
        print(f"level {level.number:3} {quick:>12} {steady:>6} {slow:>6} {bare:>31} {boosted:>14} {level.seconds:9.0f} "
              f"{level.left:10.0%} {level.upgrades:9} {level.earned:6}")
    print(f"all upgrades cost {price}\n")
    for aim, value, fine in aims(levels, price):
        print(f"{'fine  ' if fine else 'MISSED'} {aim}: {value}")
    folder.mkdir(parents=True, exist_ok=True)
    file = folder / f"restaurant{restaurant.number}.svg"
    file.write_text(draw(restaurant, levels, price))
    print(f"\nThe chart is in {file}")


def draw(restaurant, levels, price):
    def over(value):
        return [(level.number, value(level)) for level in levels]

    chart = Chart(f"Restaurant {restaurant.number}", restaurant.levels)
    panel = chart.panel("Wins", 1, "{:.0%}")
    panel.band(0.75, 0.9, "aim at 0.7 s")
    for cook, words, colour in (("quick", "0.45 s a tap", "#2a9d8f"), ("steady", "0.7 s", "#e76f51"),
                                ("slow", "1.2 s", "#7b5ea7"), ("bare", "0.7 s without upgrades", "#999999")):
        panel.line(over(lambda level: level.wins[cook]), words, colour)
    panel = chart.panel("Seconds a level takes", max(level.seconds for level in levels), "{:.0f}")
    panel.line(over(lambda level: level.seconds), "played", "#e76f51")
    panel.line(over(lambda level: level.seconds * level.left), "left over", "#2a9d8f")
    panel = chart.panel("Coins", max(price, levels[-1].earned), "{:,.0f}")
    panel.band(price * 2 / 3, price, "the last third of all upgrades")
    panel.line(over(lambda level: level.earned), "earned", "#e76f51")
    return chart.svg()
