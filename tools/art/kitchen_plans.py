"""The usual stations of a kitchen's description, each in one call; see kitchen.py. Whatever more is given goes into
the station as it stands."""

from .kitchen import layer, plates, slots, stacked, stall
from .ware import plate_cover, stove_cover

TOPPING_SOUNDS = dict(topping1=["ExtraItemAdd"], topping2=["CreamAdd"], topping3=["ExtraItemAdd"])


def resized(k, *painters):
    """The same painters, k times as large."""

    def smaller(paint):
        def painter(s, **own):
            with s.moved(scale=k):
                paint(s, **own)

        painter.__name__ = paint.__name__
        return painter

    return [smaller(paint) for paint in painters]


def states(plate, parts_by_state):
    """A plate's looks: empty, and with the parts of each state."""
    return {"Idle": [plate]} | {state: [plate, *stacked(*parts)] for state, parts in parts_by_state.items()}


def manual(name, code, item, sound, stoves, looks, **more):
    """Stoves whose food is taken off by hand."""
    sounds = dict(cook=[sound], plate=["Pick2"], **TOPPING_SOUNDS)
    usual = dict(name=name, kind="manual", raw_code=code, item=item, sounds=sounds, timer=[42, -42])
    return usual | dict(slots=stoves, slot_looks=looks) | more


def served_on(item, places, looks, reach=(104, 70), **more):
    """The plates of a manual station, to be joined to it with |."""
    return dict(plate_item=item, plates=plates(places, reach, **more), plate_looks=looks)


def machine(name, code, item, sound, tap, place, idle, working, timer, **more):
    """'working' is painted over 'idle' while it makes a batch."""
    sounds = dict(making=[sound], plate=["Pick3"], **TOPPING_SOUNDS)
    usual = dict(name=name, kind="machine", raw_code=code, item=item, plate_cover=[], sounds=sounds, timer=timer)
    return usual | dict(slots=slots(tap, [place]), slot_looks=dict(Idle=[idle], MachineMaking=[idle, working])) | more


def stalls(station, left, step, *parts_and_looks, y=566):
    """Side by side."""
    reach = (min(step - 2, 100), 74)
    return [stall(station, part, look, [left + i * step, y], reach) for i, (part, look) in enumerate(parts_and_looks)]


def covers(kind, station, look, places):
    """Over the second and the third stove until they are bought; the kind is "Grill" or "Oven"."""
    names = (f"{kind}UnlockTwoSprite", f"{kind}UnlockThreeSprite")
    if kind == "Oven":
        names = ("OvenTwoUnlockedSprite", "OvenThreeUnlockedSprite")
    return [dict(name=name, station=station, look=[look], at=place) for name, place in zip(names, places[1:])]


def cloths(colour, k=1):
    """What lies over stoves and plates that aren't bought yet."""
    return dict(
        slot=[layer("locked_stove", stove_cover, 0, 0, k, colour=colour)],
        plate=[layer("locked_plate", plate_cover, 0, 0, k, colour=colour)],
    )
