"""A restaurant's levels at a glance, a line for each sub-level."""
from tables import Limit, Rule, Target

TARGETS = {Target.COINS: "COIN", Target.DISH: "DISH", Target.LIKE: "LIKE"}
LIMITS = {Limit.CUSTOMERS: "CUSTOMER", Limit.TIMER: "TIMER"}
RULES = {Rule.NONE: ")", Rule.NOBURNFOOD: "--4)", Rule.DONTUSEDUSTBIN: "--2)", Rule.DONTLOOSECUSTOMER: "--3)"}


def line(restaurant, row):
    place = row.GlobleLevel - restaurant.levels[0] + 1
    return (f"TARGET {TARGETS[row.levelTarget]}-{LIMITS[row.Mainconstraint]} ------TRUCK-->{restaurant.number} "
            f"--- LEVEL-->{place} --- SUBLEVEL-->{row.SubLevel}  "
            f"(Value {row.targetValue}--{row.constraintValue}{RULES[row.SpecialConstraint]}")


def GetOrder(numbers):
    """An order written as its count and then food and recipe of each dish; a last number without a partner is dropped."""
    return list(zip(numbers[1::2], numbers[2::2]))


def IntToIntArray(number):
    """Its digits, each with its sign."""
    return [int(digit) * (-1 if number < 0 else 1) for digit in str(abs(number))]


def overview(restaurant):
    print(*(line(restaurant, row) for row in restaurant.rows.values()), sep="\n")
