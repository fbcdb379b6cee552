"""A plate's looks under the rules of toppings. 'plate' is a list of layers, as in kitchen.py."""

from .kitchen import stacked


def looks_of(plate, base, states):
    """'states' tells the toppings that lie on the base in each."""
    return {"Idle": plate[:1]} | {state: plate + stacked(base, *parts) for state, parts in states.items()}


def any_of_three(plate, base, one, two, three):
    states = {"RawItemOnPlate": [], "ToppingOne": [one], "ToppingTwo": [two], "ToppingThree": [three]}
    states["ToppingOneAddOne or ToppingTwoAddOne"] = [one, two]
    states["ToppingOneAddTwo or ToppingThreeAddOne"] = [one, three]
    states["ToppingTwoAddTwo or ToppingThreeAddTwo"] = [two, three]
    states["ToppingFinalOne or ToppingFinalTwo or ToppingFinalThree"] = [one, two, three]
    return looks_of(plate, base, states)


def pair_of_three(plate, base, one, two, three):
    states = {"RawItemOnPlate": [], "ToppingOne": [one], "ToppingTwo": [two], "ToppingThree": [three]}
    states["ToppingOneAddTwo or ToppingTwoAddOne"] = [one, two]
    states["ToppingOneAddThree or ToppingThreeAddOne"] = [one, three]
    states["ToppingTwoAddThree or ToppingThreeAddTwo"] = [two, three]
    return looks_of(plate, base, states)


def numbered(name, places, **more):
    """Slots or plates called name + 1, 2, 3."""
    return [dict(name=f"{name}{i}", at=place, **more) for i, place in enumerate(places, 1)]
