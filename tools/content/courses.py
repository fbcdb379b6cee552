"""What each restaurant serves and how it grows busier: the numbers from which its first tables are filled."""
from dataclasses import dataclass

from tables import Limit, Rule, Target


@dataclass
class Cooker:
    """A stove, machine or row of plates: `seconds` to cook at first, `places` at each step."""
    name: str
    picture: str
    places: tuple = (1, 2, 3)
    seconds: int = 0
    burns: int = 10


@dataclass
class Food:
    """What a portion earns at first."""
    name: str
    picture: str
    coins: int


@dataclass
class Course:
    """One restaurant. Pairs are the values at its first and last level."""
    menu: dict  # dish: level of the restaurant on which it is first ordered
    cookers: dict  # items by id
    foods: dict
    first_price: int  # of the first upgrade; each further one costs `dearer` more
    dearer: int
    seconds: tuple = (80, 165)  # that a level takes
    pace: tuple = (1.3, 0.7)  # seconds a tap of a cook who just keeps up
    dishes: tuple = (1.2, 1.9)  # in an order
    entering: tuple = (2.0, 1.5)  # seconds in which nobody else comes, at least
    patience: tuple = (24, 15)


COURSES = {
    1: Course(
        menu={"Roti": 1, "Chole Roti": 1, "Lassi": 3, "Chole Roti with Onion": 7, "Green Chole Roti": 14,
              "Green Chole Roti with Chilli": 23},
        cookers={"roti_pan": Cooker("Roti Pan", "pan", seconds=5),
                 "roti_plate": Cooker("Roti Plate", "plate"),
                 "lassi_machine": Cooker("Lassi Machine", "lassi_machine", seconds=7, burns=1)},
        foods={"roti": Food("Roti Dough", "dough", 6),
               "yellow_chickpeas": Food("Yellow Chickpeas", "box_yellow_chickpeas", 2),
               "lassi": Food("Mango Lassi", "glass_lassi", 5),
               "onion": Food("Onion", "box_onion", 3),
               "green_chickpeas": Food("Green Chickpeas", "box_green_chickpeas", 4),
               "red_chilli": Food("Red Chilli", "box_chilli", 3)},
        first_price=200, dearer=310, seconds=(55, 165), pace=(1.6, 0.7), entering=(2.5, 1.5),
        patience=(25, 15)),
    2: Course(
        menu={"Vada Pav": 1, "Vada Pav with Chutney": 2, "Bombay Halwa": 5, "Egg Toast": 10, "Vada Pav with Chilli": 17,
              "Egg Toast with Tomato": 25},
        cookers={"vada_stove": Cooker("Vada Stove", "stove_vada", seconds=5),
                 "vada_plate": Cooker("Pav Plate", "plate_pav_empty"),
                 "egg_pan": Cooker("Egg Pan", "pan_egg", seconds=5),
                 "egg_plate": Cooker("Toast Plate", "plate_toast_empty"),
                 "halwa_kettle": Cooker("Halwa Kettle", "halwa_kettle", seconds=8, burns=1)},
        foods={"pav_bun": Food("Pav Bun", "box_buns", 2),
               "vada": Food("Vada", "box_vada", 5),
               "pav_chutney": Food("Pav Chutney", "box_chutney", 2),
               "halwa": Food("Bombay Halwa", "cup_halwa", 6),
               "toast_bread": Food("Toast Bread", "box_bread", 2),
               "egg": Food("Egg", "box_eggs", 6),
               "green_chilli": Food("Green Chilli", "box_chillies", 3),
               "tomato": Food("Tomato", "box_tomatoes", 3)},
        first_price=500, dearer=135),
    3: Course(
        menu={"Methi Thepla": 1, "Thepla with Curd": 1, "Dabeli": 4, "Jalebi": 8, "Dabeli with Tomato Sauce": 13,
              "Thepla with Undhiyu": 19, "Festival Thepla": 25, "Dabeli with Green Chutney": 31},
        cookers={"thepla_tawa": Cooker("Thepla Tawa", "tawa", seconds=5),
                 "thepla_plate": Cooker("Thepla Plate", "plate_thepla"),
                 "dabeli_pan": Cooker("Dabeli Pan", "deep_pan", seconds=6),
                 "dabeli_plate": Cooker("Dabeli Plate", "plate_dabeli"),
                 "jalebi_pan": Cooker("Jalebi Pan", "jalebi_pan", seconds=8, burns=1)},
        foods={"thepla": Food("Thepla Dough", "dough", 8),
               "curd": Food("Curd", "curd_pot", 3),
               "dabeli": Food("Dabeli Bun", "dabeli_buns", 8),
               "jalebi": Food("Jalebi", "dish_jalebi", 7),
               "tomato_sauce": Food("Tomato Sauce", "tomato_sauce", 3),
               "undhiyu": Food("Undhiyu", "vegetables", 3),
               "green_chutney": Food("Green Chutney", "green_chutney", 3)},
        first_price=600, dearer=215),
    4: Course(
        menu={"Crispy Dosa": 1, "Dosa with Coconut Chutney": 2, "Steamed Idli": 4, "Tender Coconut Water": 7,
              "Butter Idli": 12, "Sambar Dosa": 17, "Dosa with Chutney and Sambar": 22, "Idli with Mint Chutney": 27,
              "Butter Idli with Mint Chutney": 33},
        cookers={"dosa_griddle": Cooker("Dosa Griddle", "griddle", seconds=5),
                 "dosa_leaf": Cooker("Dosa Leaf", "plate_dosa"),
                 "idli_steamer": Cooker("Idli Steamer", "steamer", seconds=6),
                 "idli_leaf": Cooker("Idli Leaf", "plate_idli"),
                 "coconut_barrel": Cooker("Coconut Barrel", "coconut_barrel", seconds=7, burns=1)},
        foods={"dosa": Food("Dosa Batter", "batter_dosa", 9),
               "coconut_chutney": Food("Coconut Chutney", "coconut_chutney", 3),
               "idli": Food("Idli Batter", "batter_idli", 9),
               "coconut_water": Food("Coconut Water", "coconut_full", 8),
               "butter": Food("Butter", "butter", 3),
               "sambar": Food("Sambar", "sambar", 3),
               "mint_chutney": Food("Mint Chutney", "mint_chutney", 3)},
        first_price=700, dearer=230),
    5: Course(
        menu={"Plain Ring Donut": 1, "Chocolate Donut": 1, "New York Slice": 4, "Strawberry Donut": 9,
              "Whipped Cream Donut": 15, "Chocolate Cream Donut": 21, "Strawberries and Cream Donut": 28},
        cookers={"donut_fryer": Cooker("Donut Fryer", "fryer", places=(2, 3, 4), seconds=6),
                 "donut_plate": Cooker("Donut Plate", "plate"),
                 "pizza_oven": Cooker("Pizza Oven", "oven", seconds=9, burns=1)},
        foods={"donut": Food("Donut Dough", "donut_dough", 9),
               "chocolate": Food("Chocolate", "box_chocolate", 4),
               "pizza": Food("Pizza", "slice", 10),
               "strawberry_glaze": Food("Strawberry Glaze", "box_pink", 4),
               "whipped_cream": Food("Whipped Cream", "box_cream", 4)},
        first_price=800, dearer=370),
}

# The goals of the sub-levels, one after another over and over.
TURNS = [
    (Target.COINS, Limit.CUSTOMERS, Rule.NONE), (Target.DISH, Limit.CUSTOMERS, Rule.NONE),
    (Target.COINS, Limit.TIMER, Rule.NONE), (Target.COINS, Limit.CUSTOMERS, Rule.NOBURNFOOD),
    (Target.LIKE, Limit.CUSTOMERS, Rule.NONE), (Target.DISH, Limit.TIMER, Rule.NONE),
    (Target.COINS, Limit.CUSTOMERS, Rule.DONTLOOSECUSTOMER), (Target.DISH, Limit.CUSTOMERS, Rule.DONTUSEDUSTBIN),
    (Target.COINS, Limit.CUSTOMERS, Rule.NONE), (Target.LIKE, Limit.TIMER, Rule.NONE),
    (Target.COINS, Limit.CUSTOMERS, Rule.DONTUSEDUSTBIN), (Target.COINS, Limit.TIMER, Rule.NOBURNFOOD),
    (Target.LIKE, Limit.CUSTOMERS, Rule.NOBURNFOOD), (Target.DISH, Limit.CUSTOMERS, Rule.DONTLOOSECUSTOMER),
]
# The game's very first levels: coins, then dishes and the clock, and no rule to break. A kitchen without any upgrade
# is too slow to ask for likes.
FIRST_TURNS = [TURNS[turn] for turn in (0, 0, 0, 0, 1, 0, 2, 1, 0, 1, 2, 0, 2, 0, 1)]
