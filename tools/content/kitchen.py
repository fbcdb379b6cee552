"""A restaurant's kitchen file as the tools see it: which taps make a dish, and from that the recipes that the hand in
a level follows when it shows the player what to tap next."""
import json

# Kinds of recipe steps, with the numbers that the game stores.
INGREDIENT, COOKING_TOOL, PICK_PLATE, TOPPING = 0, 1, 2, 3


class Dish:
    """One dish of the menu. `taps` are the kitchen objects that make it, in order; serving it is one tap more."""

    def __init__(self, record, kitchen):
        self.code, self.name, self.picture = record["code"], record["name"], record["picture"]
        self.items, self.taps = record["items"], record["taps"]
        self.level = record.get("level")  # of the restaurant, from 1, on which it is first ordered
        if not self.code.isdigit():
            raise ValueError(f"the code {self.code!r} is no number")
        # The station whose plates it is served from; where that has stoves, one of them is among the taps.
        owners = [kitchen.owners[tap] for tap in self.taps if tap in kitchen.owners]
        serving = [station for station in owners + kitchen.bare_plates if not station.get("holds")]
        if not serving and "station" not in record:
            raise ValueError(f"no station makes {self.name!r}")
        self.station = kitchen.named[record["station"]] if "station" in record else serving[0]
        at = next((at for at, tap in enumerate(self.taps) if kitchen.cookers.get(tap) is self.station), -1)
        self.before, self.toppings = self.taps[:max(at, 0)], self.taps[at + 1:]

    @property
    def hand_taps(self):
        return 1 + (0 if self.station.get("starts_itself") else len(self.taps))


class Kitchen:
    def __init__(self, path):
        self.record = json.loads(path.read_text(encoding="utf-8"))
        self.stations = [station for station in self.record["stations"] if "item" in station]
        self.things = {thing["name"]: thing for thing in self.record["things"]}
        self.named = {station["name"]: station for station in self.stations}
        self.bare_plates = [station for station in self.stations if station["kind"] == "plates"]
        # The station of whatever can be tapped.
        self.owners = {place["name"]: station for station in self.stations
                       for place in station.get("slots", []) + station.get("plates", []) if "name" in place}
        self.owners |= {name: self.named[thing["station"]] for name, thing in self.things.items() if "station" in thing}
        # What a tap takes the cooked thing from, or starts a machine with.
        slots = {slot["name"] for station in self.stations for slot in station.get("slots", [])}
        self.cookers = {name: station for name, station in self.owners.items()
                        if name in slots or station["kind"] == "machine"}
        self.dishes = {dish["name"]: Dish(dish, self) for dish in self.record["dishes"]}
        self.items = {item for dish in self.dishes.values() for item in dish.items}
        self.items |= {place[item] for place in self.stations + self.record["things"]
                       for item in ("item", "plate_item") if item in place}

    def item(self, thing):
        """A stove, a plate or a button goes by the item of its station."""
        return self.things.get(thing, {}).get("item") or self.owners[thing]["item"]

    def plate_item(self, station):
        station = self.named.get(station.get("plates_of"), station)
        return station.get("plate_item", station["item"])

    def needs(self, dish):
        """The items without which a dish can't be made."""
        stations = [dish.station, *(self.owners[tap] for tap in dish.taps if tap in self.owners)]
        hosts = [self.named[station[shared]] for station in stations
                 for shared in ("plates_of", "shares_slots", "shares_plate_places") if shared in station]
        places = stations + hosts + [self.things[tap] for tap in dish.taps if tap in self.things]
        return list(dict.fromkeys([place[item] for place in places for item in ("item", "plate_item") if item in place]
                                  + dish.items))

    def cooker(self, food):
        """The station of the stoves or the machine from which it comes, where it has no stall."""
        if any(thing.get("item") == food for thing in self.things.values()):
            return None
        for dish in sorted(self.dishes.values(), key=lambda dish: len(dish.items)):
            for tap in reversed(dish.taps if food in dish.items else []):
                station = self.owners.get(tap, {})
                if "slots" in station and "item" not in self.things.get(tap, {}):
                    return station
        return None

    def look(self, picture):
        """A thing as it stands in the kitchen: a pan with its stove, and food on its plate."""
        stoves = [station.get("slot_looks", {}).get("Idle", []) for station in self.stations]
        plates = [look for station in self.stations for look in station.get("plate_looks", {}).values()]
        for look in stoves + plates:
            if picture in look:
                return look
        for dish in self.dishes.values():
            plate = self.named.get(dish.station.get("plates_of"), dish.station)["plate_looks"]
            if picture == dish.picture and len(plate) > 1:
                return plate.get("ItemInPlate") or [*plate["Idle"], picture]
        return [picture]

    def recipes(self, shown_first):
        """The recipes as the game reads them, with the conditions under which a topping or a tap helps, and the dishes
        that a returning player is shown how to make."""
        dishes = list(self.dishes.values())
        return {
            "truckIndex": self.record["restaurant"],
            "foodRecepiesInfos": [{"receipeID": dish.code, "foodRecepieSteps": self._steps(dish)} for dish in dishes],
            "toppingConditionsInfos": self._topping_rules(dishes),
            "itemTapConditionsInfos": self._tap_conditions(dishes),
            "showRecepieStepsTutorial": [dish.code for dish in shown_first],
        }

    def _steps(self, dish):
        station = dish.station
        steps = [(self.item(thing), INGREDIENT) for thing in dish.before[-1:]]
        steps += [(station["item"], COOKING_TOOL)] if "slots" in station else []
        steps += [(self.item(thing), TOPPING) for thing in dish.toppings]
        steps += [(self.plate_item(station), PICK_PLATE)]
        return [_step(*step) for step in steps]

    def _topping_rules(self, dishes):
        """A topping may go on a dish when that is a step on the way to a dish with all that this one has, and more."""
        made = {frozenset(dish.taps) for dish in dishes}
        rules = {}
        for dish in dishes:
            for thing in dish.toppings:
                rules.setdefault(self.item(thing), {})
            for wanted in dishes:
                for thing in set(wanted.toppings) - set(dish.taps):
                    if set(dish.taps) < set(wanted.taps) and {*dish.taps, thing} in made:
                        rules.setdefault(self.item(thing), {}).setdefault(dish.code, []).append(wanted.code)
        return [{"toppingId": topping,
                 "toppingAddResultInfo": [{"addToDishId": code, "resultDishId": results}
                                          for code, results in ways.items()]} for topping, ways in rules.items()]

    def _tap_conditions(self, dishes):
        """Where a plate must be prepared (a bun laid on it) before it takes what was cooked."""
        prepared = {dish.station["item"]: (dish.station["accepts"], self.item(dish.before[0]))
                    for dish in dishes if "accepts" in dish.station}
        return [{"recepieStepForCondition": _step(cooker, COOKING_TOOL), "animationCondition": state,
                 "showTarget": _step(item, INGREDIENT)} for cooker, (state, item) in prepared.items()]


def _step(item, kind):
    return {"recepieID": item, "recepieStepType": kind}
