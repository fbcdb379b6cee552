"""The usual stations of a kitchen's description, each in one call; see kitchen.py. Whatever more is given goes into the
station as it stands, and None leaves out what the plan has. Sizes are those of a stove 108 wide and a plate
104 wide; 'k' shrinks them all. 'sounds' are those that differ from the usual ones."""

from functools import cache

from .kitchen import layer, plates, slots, stacked, stall
from .ware.covers import plate_cover, stove_cover

STOVE_Y, PLATE_Y, STALL_Y = 398, 488, 564


@cache
def _sized(paint, k):
    if k == 1:
        return paint

    def painter(s):
        with s.moved(scale=k):
            paint(s)

    painter.__name__ = paint.__name__
    return painter


def sized(looks, k):
    """A painter, a look or a table of looks, k times as large."""
    if isinstance(looks, dict):
        return {state: sized(look, k) for state, look in looks.items()}
    return [sized(paint, k) for paint in looks] if isinstance(looks, list) else _sized(looks, k)


def _times(pair, k):
    return [round(value * k) for value in pair]


def _planned(station, more):
    return {key: value for key, value in (station | more).items() if value is not None}


def stoves(name, code, item, tap, places, looks, sound, k=1, covered=False, sounds={}, **more):
    """A manual station; join it with its plates: stoves(...) | served_on(...). 'covered': things lie over locked slots."""
    usual = dict(cook=[sound], plate=["Pick2"], topping1=["ExtraItemAdd"], topping2=["CreamAdd"], topping3=["Pick4"])
    looks = sized(looks, k)
    station = dict(name=name, kind="manual", raw_code=code, item=item, sounds=usual | sounds)
    cover = dict(cover=looks["Idle"][:1]) if covered else {}
    return _planned(station | dict(slots=slots(tap, places, **cover), slot_looks=looks, reach=_times((108, 88), k)), more)


def served_on(item, places, looks, k=1, reach=(108, 70), **plate):
    return dict(plate_item=item, plates=plates(places, _times(reach, k), **plate), plate_looks=sized(looks, k))


def bare_plates(name, item, places, looks, k=1, reach=(108, 76), **more):
    sounds = dict(topping1=["ExtraItemAdd"], topping2=["CreamAdd"], topping3=["Pick4"])
    station = dict(name=name, kind="plates", item=item, sounds=sounds)
    return station | dict(plates=plates(places, _times(reach, k)), plate_looks=sized(looks, k)) | more


def batches(name, code, item, tap, place, body, working, sound, timer, sounds={}, **more):
    """A machine; join it with its portions(...)."""
    usual = dict(making=[sound], plate=["Pick1"], topping1=["CreamAdd"])
    station = dict(name=name, kind="machine", raw_code=code, item=item, sounds=usual | sounds, timer=timer, plate_cover=[])
    return station | dict(slots=slots(tap, [place]), slot_looks=dict(Idle=[body], MachineMaking=[body, working])) | more


def portions(places, empty, full, topped=None, reach=(62, 64), **plate):
    looks = dict(Idle=[empty], ItemInPlate=[empty, full]) | (dict(ToppingOne=[empty, full, topped]) if topped else {})
    return dict(plates=plates(places, reach, **plate), plate_looks=looks)


def stalls(station, places, *pairs, k=1, reach=(100, 74)):
    """Each of the pairs is a Part and the painter of its stall."""
    return [stall(station, part, sized(look, k), at, _times(reach, k)) for (part, look), at in zip(pairs, places)]


def slot_covers(kind, station, look, places, k=1):
    """Over the second and the third of an "Oven" or a "Grill"."""
    names = dict(Oven=("OvenTwoUnlockedSprite", "OvenThreeUnlockedSprite"), Grill=("GrillUnlockTwoSprite", "GrillUnlockThreeSprite"))
    return [dict(name=name, station=station, look=[sized(look, k)], at=at) for name, at in zip(names[kind], places[1:])]


def cloths(colour, k=1, napkins=None):
    """The kitchen's 'locked'. The napkins over its plates may have a colour of their own."""
    slot = layer("locked_stove", stove_cover, colour=colour)
    plate = layer("locked_plate", plate_cover, colour=napkins or colour)
    return sized(dict(slot=[slot], plate=[plate]), k)


def looks_of(plate, states):
    """A plate's looks, from the parts that each state has."""
    return {"Idle": [plate]} | {state: [plate, *stacked(*parts)] for state, parts in states.items()}


def three_toppings(plate, base, one, two, three):
    """A plate's looks under the three-topping rule. Without a base the toppings go on the empty plate."""
    states = {"RawItemOnPlate": []} if base else {}
    states |= {
        "ToppingOne": [one],
        "ToppingTwo": [two],
        "ToppingThree": [three],
        "ToppingOneAddOne or ToppingTwoAddOne": [one, two],
        "ToppingOneAddTwo or ToppingThreeAddOne": [one, three],
        "ToppingTwoAddTwo or ToppingThreeAddTwo": [two, three],
        "ToppingFinalOne or ToppingFinalTwo or ToppingFinalThree": [one, two, three],
    }
    return looks_of(plate, {state: [base, *parts] if base else parts for state, parts in states.items()})
