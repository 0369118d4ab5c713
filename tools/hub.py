"""The first location with the committed sheets: what its machines do, what it sells and what that costs.

tools/pacing.py lets players build it up.
"""

import csv
from itertools import islice, takewhile
from pathlib import Path

SHEETS = Path(__file__).resolve().parent.parent / "assets/Configuration/CSV"

STEP = 0.1
HAND_DROP = (2.0, 2.6)

# Playfield units: the claw moves up or down first, then sideways.
CLAW_SPEED = 1.8
CLAW_REACH = 0.22
EMPTY_CLAW_FACTOR = 1.8
DRONE_REACH = 0.45
BELT_SLOTS = 5
BELT_HEIGHT = -4.0
TRUCK_HEIGHT = -2.5
TRAIN_HEIGHT = 0.0

TRAIN_ARRIVAL = TRAIN_DEPARTURE = 4.0
DEFAULT_KINDS = ((1, 2), (3, 4))  # the two cargo kinds of each segment
LANES_FOR_FIRST_CRANE = 3
LANES_FOR_BELT_UPGRADES = 4


def read_sheet(name):
    """The columns as (segment, key, values); an empty cell ends the values."""
    with open(SHEETS / f"{name}.csv", encoding="utf-8", newline="") as file:
        keys, segments, _, _, *rows = csv.reader(file)
    for column, (key, segment) in enumerate(zip(keys, segments)):
        yield segment, key, [float(cell) for cell in takewhile(bool, (row[column] for row in rows))]


def read_segments(name):
    segments = {}
    for segment, key, values in islice(read_sheet(name), 1, None):  # the first column holds labels
        segments.setdefault(segment, {})[key] = values
    return segments


class Vehicle:
    """A truck or train: drives in, stands until it is full, drives out, stays away."""

    def __init__(self, kind, lane):
        self.kind, self.lane = kind, lane
        self.speed = self.cargo = self.load = self.marked = 0
        self.phase, self.left = "arriving", 0.0  # seconds until the next phase; below 0 while it is parked


class Belt:
    """A belt: moves its cargo one slot a step. A new unit of the rarest kind follows into the first slot."""

    def __init__(self):
        self.slots = [None] * BELT_SLOTS
        self.held = set()  # slots whose cargo a claw carries
        self.level = 0
        self.since_advance = 0.0
        self.until_spawn = None

    def step(self, steps_a_minute, kinds, rng):
        duration = 60 / steps_a_minute
        self.since_advance += STEP
        if self.since_advance >= duration:
            self.since_advance = 0.0
            if None in self.slots:
                self.advance()
                self.until_spawn = min(1.0, duration)
        if self.until_spawn is not None:
            self.until_spawn -= STEP
            if self.until_spawn <= 0:
                self.until_spawn = None
                counts = {kind: self.slots.count(kind) for kind in kinds}
                fewest = min(counts.values(), default=3)
                if fewest < 3 and self.slots[0] is None:
                    self.slots[0] = rng.choice([kind for kind in kinds if counts[kind] == fewest])

    def advance(self):
        for slot in range(BELT_SLOTS - 2, -1, -1):
            if self.slots[slot] is not None and self.slots[slot + 1] is None:
                self.slots[slot + 1], self.slots[slot] = self.slots[slot], None
                if slot in self.held:
                    self.held.remove(slot)
                    self.held.add(slot + 1)

    def find(self, kind):
        for slot, cargo in enumerate(self.slots):
            if cargo == kind and slot not in self.held:
                return slot
        return None

    def take(self, slot):
        self.slots[slot] = None
        self.held.discard(slot)


class Crane:
    def __init__(self):
        self.level = 0
        self.x, self.y = 2.8, BELT_HEIGHT + 1
        self.carried = None  # the cargo kind in the claw

    def move(self, x, y, factor):
        """Moves the claw. Returns whether it has arrived."""
        reach = CLAW_SPEED * factor * STEP
        if abs(y - self.y) > 0.01:
            self.y += max(-reach, min(reach, y - self.y))
        else:
            self.x += max(-reach, min(reach, x - self.x))
        return (x - self.x) ** 2 + (y - self.y) ** 2 < CLAW_REACH**2


class Segment:
    """What truck areas and train stations share: vehicles, a belt, and cranes between them."""

    def __init__(self, columns, kinds, game):
        self.columns, self.kinds, self.game = columns, kinds, game
        self.vehicles, self.cranes, self.belt = [], [], Belt()

    def value(self, key, level=0):
        return self.columns[key][level]

    def step(self):
        for vehicle in self.vehicles:
            vehicle.left -= STEP
            if vehicle.phase != "parked" and vehicle.left <= 0:
                self.next_phase(vehicle)
        if self.vehicles:
            kinds = list(dict.fromkeys(vehicle.kind for vehicle in self.vehicles))
            self.belt.step(self.value(self.belt_speed, self.belt.level), kinds, self.game.rng)
        for crane in self.cranes:
            self.work(crane)

    def next_phase(self, vehicle):
        if vehicle.phase == "arriving":
            vehicle.phase = "parked"
            self.arrived(vehicle)
        elif vehicle.phase == "leaving":
            vehicle.phase, vehicle.left = "away", self.time_away(vehicle)
        else:
            vehicle.phase, vehicle.left = "arriving", self.arrival(vehicle)

    def parked(self, kind=None):
        return [v for v in self.vehicles if v.phase == "parked" and kind in (None, v.kind)]

    def work(self, crane):
        factor = self.value(self.crane_speed, crane.level)
        if crane.carried is None:
            slot = next((s for v in self.parked_in_crane_order() if (s := self.belt.find(v.kind)) is not None), None)
            if slot is not None and crane.move(self.slot_x(slot), BELT_HEIGHT, max(EMPTY_CLAW_FACTOR, factor)):
                crane.carried = self.belt.slots[slot]
                self.belt.held.add(slot)
            return
        waiting = self.parked(crane.carried)
        slot = next(s for s in self.belt.held if self.belt.slots[s] == crane.carried)
        if not waiting:
            self.belt.held.remove(slot)
            crane.carried = None
        elif crane.move(self.lane_x(waiting[0].lane), self.drop_height, factor):
            self.belt.take(slot)
            crane.carried = None
            self.put(waiting[0], by_hand=False)

    def put(self, vehicle, by_hand):
        vehicle.load += 1
        full = vehicle.load == self.capacity(vehicle)
        self.game.money += self.pay_for_loading(vehicle, by_hand, full)
        if full:
            vehicle.phase, vehicle.left = "leaving", self.departure(vehicle)

    def slot_x(self, slot):
        return 4.8 - slot

    def hand_drops(self):
        """What the player can drop now, as (pay, segment, vehicle, slot)."""
        for vehicle in self.parked():
            slot = self.belt.find(vehicle.kind)
            if slot is not None:
                full = vehicle.load + 1 == self.capacity(vehicle)
                yield self.pay_for_loading(vehicle, True, full), self, vehicle, slot

    def upgrade(self, thing, name, level, key):
        """The offer of the next level. The last price of a column is never charged."""
        prices = self.columns[key]
        current = getattr(thing, level)
        if current < len(prices) - 1:
            yield prices[current], name, lambda: setattr(thing, level, current + 1)


class TruckArea(Segment):
    belt_speed, crane_speed, drop_height = "ConveyorSpeed", "CraneSpeed", TRUCK_HEIGHT

    def __init__(self, *arguments):
        super().__init__(*arguments)
        self.drone = None

    def lane_x(self, lane):
        return 0.75 + 1.03 * lane

    def arrival(self, truck):
        return self.value("SpeedTArrive", truck.speed)

    def departure(self, truck):
        return self.value("SpeedTDepart", truck.speed)

    def time_away(self, truck):
        return self.value("SpeedTOut", truck.speed)

    def capacity(self, truck):
        return truck.cargo + 1

    def arrived(self, truck):
        self.game.money += truck.load * self.value("CargoValue", truck.cargo)
        truck.load = truck.marked = 0

    def pay_for_loading(self, truck, by_hand, full):
        return self.value("CargoDragV", truck.cargo) if by_hand else 0

    def waiting_cargo(self):
        return sum(self.value("CargoDragV", truck.cargo) for truck in self.parked())

    def parked_in_crane_order(self):
        return sorted(self.parked(), key=lambda truck: truck.kind)

    def completed(self):
        return len(self.vehicles) == len(self.columns["LaneCost"])

    def add_lane(self):
        counts = {kind: sum(truck.kind == kind for truck in self.vehicles) for kind in self.kinds}
        rarest = [kind for kind in self.kinds if counts[kind] == min(counts.values())]
        truck = Vehicle(self.game.rng.choice(rarest), len(self.vehicles))
        truck.left = self.arrival(truck)
        self.vehicles.append(truck)

    def step(self):
        super().step()
        if self.drone:
            self.drone.step(self)

    def offers(self):
        game, lanes = self.game, len(self.vehicles)
        if not self.completed() and game.dropped:
            yield self.value("LaneCost", lanes), "lane", self.add_lane
        if lanes == 0:
            return
        if not self.cranes and (lanes >= LANES_FOR_FIRST_CRANE or game.has_crane()):
            yield self.value("CraneUnlock"), "crane", lambda: self.cranes.append(Crane())
        for truck in self.vehicles if game.lanes() > 1 else ():
            yield from self.upgrade(truck, "truck cargo", "cargo", "CargoCost")
            yield from self.upgrade(truck, "truck speed", "speed", "SpeedCost")
        for crane in self.cranes:
            yield from self.upgrade(crane, "crane speed", "level", "CraneCost")
        if game.has_crane() and game.lanes() >= LANES_FOR_BELT_UPGRADES:
            yield from self.upgrade(self.belt, "belt speed", "level", "ConveyorCost")
        if self.drone:
            yield from self.upgrade(self.drone, "drone level", "level", "DroneUpgradeCost")
        elif self.trucks_for_drone() >= self.value("DroneUnlockTrucks"):
            yield self.value("DroneUnlockCost"), "drone", lambda: setattr(self, "drone", Drone())

    def trucks_for_drone(self):
        return sum(truck.cargo >= self.value("DroneUnlockCargoLVL") for truck in self.vehicles)

    def unlocks(self):
        return len(self.vehicles) + len(self.cranes) + (self.drone is not None)

    def all_unlocks(self):
        return len(self.columns["LaneCost"]) + len(self.columns["CraneUnlock"]) + len(self.columns["DroneUnlockCost"])


class Drone:
    """Marks each loaded unit of the parked trucks once, and is paid for it."""

    def __init__(self):
        self.level = 0
        self.x = 6.0
        self.target, self.scan = None, 0.0

    def step(self, area):
        if self.target is None:
            self.target = next((truck for truck in area.parked() if truck.marked < truck.load), None)
            self.scan = area.value("DroneMarkingDuration", self.level)
            if self.target is None:
                return
        distance = area.lane_x(self.target.lane) - self.x
        reach = CLAW_SPEED * area.value("DroneSpeed", self.level) * STEP
        self.x += max(-reach, min(reach, distance))
        if abs(distance) < DRONE_REACH:
            self.scan -= STEP
        if self.scan <= 0 or self.target.phase != "parked":
            self.target.marked += 1
            self.target = None
            area.game.money += area.value("DroneMarkingReward", self.level)


class TrainStation(Segment):
    belt_speed, crane_speed, drop_height = "TConveyorSpeed", "TCraneSpeed", TRAIN_HEIGHT

    def lane_x(self, lane):
        return 2.8 + 1.6 * lane

    def arrival(self, train):
        return TRAIN_ARRIVAL

    def departure(self, train):
        return TRAIN_DEPARTURE

    def time_away(self, train):
        return self.value("TrainTDelivery", train.speed)

    def capacity(self, train):
        return 2 * train.cargo + 2

    def arrived(self, train):
        train.load = 0

    def pay_for_loading(self, train, by_hand, full):
        pay = self.value("TrainCargoValue", train.cargo)
        if by_hand:
            pay += self.value("TrainCargoDragV", train.cargo)
        if full:
            pay += self.value("TrainCargoFullBonus", train.cargo)
        return pay

    def waiting_cargo(self):
        return sum(train.load * self.value("TrainCargoValue", train.cargo) for train in self.parked())

    def parked_in_crane_order(self):
        return sorted(self.parked(), key=lambda train: train.left)  # the train that has stood longest comes first

    def completed(self):
        return len(self.vehicles) >= self.value("SegmentTrainsForUnlock")

    def add_train(self):
        lane = len(self.vehicles)
        train = Vehicle(self.kinds[lane % len(self.kinds)], lane)
        train.left = TRAIN_ARRIVAL
        self.vehicles.append(train)

    def offers(self):
        trains = len(self.vehicles)
        if trains < len(self.columns["TrainCost"]):
            yield self.value("TrainCost", trains), "train", self.add_train
        if trains == 0:
            return
        if len(self.cranes) < len(self.columns["TCraneCost"]):
            yield self.value("TCraneCost", len(self.cranes)), "station crane", lambda: self.cranes.append(Crane())
        for train in self.vehicles:
            yield from self.upgrade(train, "train cargo", "cargo", "TrainCargoCost")
            yield from self.upgrade(train, "train speed", "speed", "TrainSpeedCost")
        for crane in self.cranes:
            yield from self.upgrade(crane, "station crane speed", "level", "TCraneSpeedCost")
        yield from self.upgrade(self.belt, "station belt speed", "level", "TConveyorCost")

    def unlocks(self):
        return len(self.vehicles) + len(self.cranes)

    def all_unlocks(self):
        return len(self.columns["TrainCost"]) + len(self.columns["TCraneCost"])


class Building:
    """A restaurant or a hotel: completes the line of one kind of traffic, and opens the next."""

    def __init__(self, name, columns, line, game):
        self.name, self.columns, self.line, self.game = name, columns, line, game
        self.level = 0
        self.bought = False
        self.ready = 0.0  # time at which its construction or upgrade ends
        self.since_payout = 0.0

    def build(self):
        self.bought = True
        self.ready = self.game.time + 60 * int(self.columns[self.name + "TimeInMinutes"][self.level])

    def is_worked_on(self):
        if self.bought and self.ready and self.game.time >= self.ready:
            self.ready = 0.0
            self.level += 1
        return self.ready > 0

    def offers(self):
        if not self.bought:
            yield self.columns[self.name + "Price"][0], self.name.lower(), self.build
        elif not self.is_worked_on() and self.level < len(self.columns[self.name + "UpgradePrice"]) - 2:
            yield self.columns[self.name + "UpgradePrice"][self.level], self.name.lower() + " level", self.build

    def unlocks(self):
        return int(self.bought)

    def step(self):
        self.is_worked_on()
        self.since_payout += STEP if self.level else 0
        if self.name == "Restaurant" and self.since_payout >= self.columns["RestaurantProfitFrequency"][0]:
            waiting = sum(segment.waiting_cargo() for segment in self.line)
            share = int(waiting * self.columns["RestaurantCargoMultiplier"][self.level] / 100)
            self.game.money += self.since_payout * share
            self.since_payout = 0.0


class Location:
    """Two lines of traffic, each with the building at its end."""

    def __init__(self, game):
        self.lines = []
        for kind, segment, building in (("Trucks", TruckArea, "Restaurant"), ("Train", TrainStation, "Hotel")):
            sheets = read_segments(f"LocSegment_{kind}_Location1").values()
            line = [segment(columns, kinds, game) for columns, kinds in zip(sheets, DEFAULT_KINDS)]
            columns = read_segments(f"LocSegment_Building_{kind}_Location1")[building]
            self.lines.append((line, Building(building, columns, line, game)))
        self.segments = [segment for line, _ in self.lines for segment in line]
        self.buildings = [building for _, building in self.lines]

    def on_sale(self):
        """The segments and buildings that the player may buy or build up now."""
        for line, building in self.lines:
            for segment in line:
                yield segment
                if not segment.completed():
                    return
            yield building
            if not building.level:
                return

    def offers(self):
        for place in self.on_sale():
            yield from place.offers()

    def unlocks(self):
        return sum(place.unlocks() for place in self.segments + self.buildings)

    def all_unlocks(self):
        return sum(segment.all_unlocks() for segment in self.segments) + len(self.buildings)
