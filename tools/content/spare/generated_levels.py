"""Turns two generated tables of one restaurant, the goals of its levels and the orders of their guests, into level
configurations. They are keyed by level and sub-level within the restaurant. Our restaurants' tables go through make.py."""
import csv
import sys
from dataclasses import dataclass, field
from enum import IntEnum
from pathlib import Path

from make import level_of
from tables import SUB_LEVELS, LevelJsonObjectModel, Limit, Rule, Target

GOAL = IntEnum("GOAL", "COINS CUSTOMERS DONTLOOSECUSTOMER TIMER DISH NOBURNFOOD LIKE DONTUSEDUSTBIN", start=0)
T33_Rcp = IntEnum("T33_Rcp", "T33_RMeat T33_RMeatEgg T33_RMeatVeg T33_RMeatEggVeg T33_RMilkShake T33_RKofta T33_RKoftaCream "
                             "T33_RKoftaCucumber T33_RKoftaCreamCucumber T33_RCD", start=501)
T33Items = IntEnum("T33Items", "T33_IMeatRaw T33_IMeatPan T33_IKoftaRaw T33_IKoftaFryer T33_IMSMixer T33_IKoftaPlate "
                               "T33_IMeatPlate T33_IMSGlass T33_IMeatEggBoiler T33_IMeatEggRaw T33_IKoftaCream T33_ICDRaw "
                               "T33_ICDFryer T33_IMeatVeg T33_IKoftaCucumber", start=0)
FOODS = dict(zip(T33_Rcp, ((0, 0), (0, 1), (0, 2), (0, 3), (1, 0), (2, 0), (2, 1), (2, 2), (2, 3), (3, 0))))


def _warn(text):
    print(text, file=sys.stderr)


@dataclass
class Truck_TargetData:
    LevelGoalType: list  # of GOAL: the target, what limits the level, and perhaps a rule
    LevelGoalValue: list  # the target's amount, and the limit's
    Multiplier: int = 0
    ICustSpawn: int = 0
    CustWaitTime: int = 0
    NextCustTime: float = 0
    FCustSpawn: float = 0
    TimeVariation: float = 0

    def __post_init__(self):
        """What isn't positive counts as not given."""
        if self.LevelGoalType[:1] in ([GOAL.DISH], [GOAL.LIKE]) and self.Multiplier <= 0:
            self.Multiplier = 10
        for name, usual in {"CustWaitTime": 20, "NextCustTime": 3.0, "FCustSpawn": 2.0, "TimeVariation": 0.1}.items():
            if getattr(self, name) <= 0:
                setattr(self, name, usual)


def read_generated(name):
    with open(Path(__file__).with_name(f"generated_{name}.csv"), encoding="utf-8", newline="") as table:
        for row in csv.DictReader(table):
            yield (int(row.pop("Level")), int(row.pop("SubLevel"))), row


def read_targets():
    """Truck_TargetData by level and sub-level."""
    def data(LevelGoalType, Target, Limit, Multiplier, ICustSpawn, CustWaitTime, **times):
        return Truck_TargetData([GOAL[goal] for goal in LevelGoalType.split()], [int(Target), int(Limit)], int(Multiplier),
                                int(ICustSpawn), int(CustWaitTime), **{name: float(time) for name, time in times.items()})
    return {key: data(**row) for key, row in read_generated("targets")}


def read_orders():
    """T33_Rcp codes, a list for each guest, by level and sub-level."""
    return {key: [[int(code) for code in order.split("+")] for order in row["Orders"].split()]
            for key, row in read_generated("orders")}


def FoodCode(code):
    return FOODS.get(code, (-1, -1))


def SetTargetData(data):
    """The row of our own tables that says the same."""
    found = []
    for goal, kind, what in zip(data.LevelGoalType, (Target, Limit, Rule), ("Target", "MainConstraint", "SpecialConstraint")):
        if goal.name not in kind.__members__:
            _warn(f" {what} MisMatch")
        found.append(kind.__members__.get(goal.name, kind(0)))
    if not found:
        _warn(" Empty Goals")
    target, limit, rule = [*found, *(Target.COINS, Limit.CUSTOMERS, Rule.NONE)[len(found):]]
    return LevelJsonObjectModel(
        GlobleLevel=0, SubLevel=0, levelTarget=target, targetValue=data.LevelGoalValue[0], Mainconstraint=limit,
        constraintValue=data.LevelGoalValue[1], SpecialConstraint=rule, firstCustomerSpawnTime=data.FCustSpawn,
        isMultipleCustomerSpawn=data.ICustSpawn, nextCustomerTime=data.NextCustTime, customerWaitTime=data.CustWaitTime,
        CustomerPatienceRandomness=data.TimeVariation)


def GetOrderList(orders):
    for code in (code for order in orders for code in order if code not in FOODS):
        _warn(f"Incorrect food code {code}")
    return [[FoodCode(code) for code in order if code in FOODS] for order in orders]


@dataclass
class CPP_Converter:
    savePath: str  # before a configuration's name
    truckValue: int
    extension: str = ".asset"
    made: dict = field(default_factory=dict)  # by the paths under which they could be stored

    def CreateData(self, journey, targets, orders):
        """The journey is that of package.read_journey; both tables have keys like (1, 3). Levels without a row are left out."""
        if not self.truckValue or not self.savePath:
            return _warn(f"Null Credentials {self.savePath}")
        for place, level in enumerate(journey[self.truckValue][1], 1):
            for sub in (it for it in SUB_LEVELS if (place, it) in targets):
                config = level_of(SetTargetData(targets[place, sub]), GetOrderList(orders[place, sub]))
                self.made[str(Path(f"{self.savePath}MyLevel-{level}-{sub}{self.extension}"))] = config
