"""A freight hub with the committed sheets: what its machines do, what it sells and what that costs.

tools/pacing.py lets players build it up.
"""

import csv
import random
from functools import partial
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

# What the machines of ports and airports need for a unit, beside the speeds of the sheets. These are measured in the
# game.
RAIL_CRANE_WAY = 2.9
SECOND_CRANE_SHARE = 0.28  # of the time of one alone: both have shorter ways
FORKLIFT_WAY = 2.6
TRANSPORTER_WAY = 3.0
LIFTER_PHASES = 4
SECONDS_OF_SALE = 0.3

TRIAL_WARM_UP, TRIAL = 60.0, 240.0  # seconds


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


class Trial:
    """Stands for the game while a segment is tried out."""

    def __init__(self):
        self.rng = random.Random(1)
        self.money = 0


class Vehicle:
    """A truck or train: drives in, stands until it is full, drives out, stays away."""

    def __init__(self, kind, lane):
        self.kind, self.lane = kind, lane
        self.speed = self.cargo = self.load = self.marked = 0
        self.phase, self.left = "arriving", 0.0  # seconds until the next one, and below 0 since it parked


class Belt:
    """Moves its cargo one slot a step; a new unit of the rarest kind follows into the first slot."""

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
        """Whether the claw has arrived."""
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

    def state(self):
        """All levels that its machines' income depends on."""
        vehicles = tuple(sorted((vehicle.speed, vehicle.cargo) for vehicle in self.vehicles))
        return type(self), vehicles, tuple(crane.level for crane in self.cranes), self.belt.level

    def income(self):
        """What its machines earn in a second, and the value of the cargo that waits meanwhile. Tried out once for each
        state: all segments of a kind have the same sheets, but for the scale of the money."""
        state = self.state()
        if state not in Segment.trials:
            Segment.trials[state] = self.copy(Trial()).try_out()
        return tuple(part * self.value(self.pay) for part in Segment.trials[state])

    trials = {}

    def copy(self, game):
        copy = type(self)(self.columns, self.kinds, game)
        for lane, vehicle in enumerate(sorted(self.vehicles, key=lambda vehicle: (vehicle.speed, vehicle.cargo))):
            twin = Vehicle(self.kinds[lane % len(self.kinds)], lane)
            twin.speed, twin.cargo = vehicle.speed, vehicle.cargo
            copy.vehicles.append(twin)
        for crane in self.cranes:
            copy.cranes.append(Crane())
            copy.cranes[-1].level = crane.level
        copy.belt.level = self.belt.level
        return copy

    def try_out(self):
        for _ in range(int(TRIAL_WARM_UP / STEP)):
            self.step()
        self.game.money = waiting = 0
        for _ in range(int(TRIAL / STEP)):
            self.step()
            waiting += self.waiting_cargo()
        unit = self.value(self.pay)
        return self.game.money / TRIAL / unit, waiting / (TRIAL / STEP) / unit

    def upgrade(self, thing, name, level, key):
        """The offer of the next level. The last price of a column is never charged."""
        prices = self.columns[key]
        current = getattr(thing, level)
        if current < len(prices) - 1:
            yield prices[current], name, lambda: setattr(thing, level, current + 1)


class TruckArea(Segment):
    belt_speed, crane_speed, drop_height = "ConveyorSpeed", "CraneSpeed", TRUCK_HEIGHT
    pay = "CargoValue"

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

    def idle_gain(self):
        """What it earns in a minute while nobody is there."""
        trucks = sum(
            self.value("CargoIdle", truck.cargo) * (1 + self.value("SpeedIdle", truck.speed)) for truck in self.vehicles
        )
        cranes = sum(1 + self.value("CraneIdle", crane.level) for crane in self.cranes)
        return trucks * (cranes or 1) + (self.value("DroneIdle", self.drone.level) if self.drone else 0)

    def state(self):
        return *super().state(), self.drone and self.drone.level

    def copy(self, game):
        copy = super().copy(game)
        if self.drone:
            copy.drone = Drone()
            copy.drone.level = self.drone.level
        return copy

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
    pay = "TrainCargoValue"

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

    def idle_gain(self):
        trains = sum(
            self.value("TrainCargoIdleAdd", train.cargo) * (1 + self.value("TrainSpeedIdleBonus", train.speed))
            for train in self.vehicles
        )
        return trains * (1 + sum(1 + self.value("TCraneIdleBonus", crane.level) for crane in self.cranes))

    def parked_in_crane_order(self):
        return sorted(self.parked(), key=lambda train: train.left)  # who has stood longest comes first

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


class Fleet:
    """What ports and airports share: machines that are bought and upgraded, and of which the slowest sets the pace.
    `fleets` names the columns of each machine's price and of its levels, `upgrades` those of what is there at once."""

    def __init__(self, columns, game):
        self.columns, self.game = columns, game
        self.levels = {name: [] for name in self.fleets}
        self.single = dict.fromkeys(self.upgrades, 0)

    def value(self, key, level=0):
        return self.columns[key][level]

    def offers(self):
        for name, (price, upgrade) in self.fleets.items():
            levels = self.levels[name]
            if self.vehicles() or name == self.vehicle:
                if len(levels) < len(self.columns[price]):
                    yield self.value(price, len(levels)), name, partial(levels.append, 0)
            for index, level in enumerate(levels):
                if level < len(self.columns[upgrade]) - 1:
                    yield self.value(upgrade, level), name + " level", partial(self.raise_level, levels, index)
        for name, level in self.single.items():
            if self.vehicles() and level < len(self.columns[name]) - 1:
                yield self.value(name, level), name, partial(self.raise_level, self.single, name)

    @staticmethod
    def raise_level(levels, key):
        levels[key] += 1

    def vehicles(self):
        return len(self.levels[self.vehicle])

    def completed(self):
        return self.vehicles() >= self.value(self.needed)

    def unlocks(self):
        return sum(map(len, self.levels.values()))

    def all_unlocks(self):
        return sum(len(self.columns[price]) for price, _ in self.fleets.values())


def transporter_seconds(way, speed, loaded, fork, loaded_fork):
    return way / speed + way / loaded + 1 / fork + 2 / loaded_fork


def least_together(*rates):
    """The slowest sets the pace, and those that are hardly faster hold it up as well."""
    return sum(rate**-4 for rate in rates) ** -0.25


class SeaPort(Fleet):
    vehicle, needed = "ship", "ShipCountRequiredForCompletion"
    fleets = {
        "ship": ("ShipCost", "ShipSpeedCost"),
        "rail crane": ("SPCraneCost", "SPCraneSpeedCost"),
        "forklift": ("SPForkliftCost", "SPForkliftUpgradeCost"),
    }
    upgrades = ("SPConveyorUpgradeCost",)
    UNITS = {1: 4, 2: 8, 3: 12, 4: 16, 5: 24}  # aboard a ship of each type

    def income(self):
        ships, cranes, forklifts = self.levels.values()
        if not (ships and cranes and forklifts):
            return 0, 0
        units = self.UNITS[int(self.value("ShipType"))]
        harbour = [
            self.value("ShipSpeedArriveTime", level)
            + self.unloading_seconds(units, cranes)
            + self.value("ShipSpeedDepartTime", level)
            for level in ships
        ]
        absent = max(self.value("ShipSpeedAbsentTime", level) for level in ships)
        each_round = max(sum(harbour), absent + max(harbour))
        carried = sum(1 / self.forklift_seconds(level) for level in forklifts)
        value = self.value("SPCargoValue")
        return min(units * len(ships) / each_round, carried) * value, units / 2 * value

    def unloading_seconds(self, units, cranes):
        speed = sum(self.value("SPCraneSpeed", level) for level in cranes) / len(cranes)
        unit = RAIL_CRANE_WAY / speed + RAIL_CRANE_WAY / max(EMPTY_CLAW_FACTOR, speed)
        return unit * (units if len(cranes) == 1 else 1 + SECOND_CRANE_SHARE * units)

    def forklift_seconds(self, level):
        return transporter_seconds(
            FORKLIFT_WAY,
            self.value("SPForkliftMovementSpeed", level),
            self.value("SPForkliftLoadedMovementSpeed", level),
            self.value("SPForkliftForkMovementSpeed", level),
            self.value("SPForkliftForkMovementSpeedLoaded", level),
        )

    def idle_gain(self):
        ships, cranes, forklifts = self.levels.values()
        if not (cranes and forklifts):
            return 0
        vehicles = sum(self.value("ShipSpeedIdle", level) for level in ships)
        vehicles += sum(self.value("SPForkliftLevelIdleGain", level) for level in forklifts)
        return vehicles * (1 + sum(1 + self.value("SPCraneIdleBonus", level) for level in cranes))


class Airport(Fleet):
    vehicle, needed = "airplane", "AirplaneCountRequiredForCompletion"
    fleets = {
        "airplane": ("AirplaneCost", "AirplaneSpeedCost"),
        "transporter": ("APTransporterCost", "APTransporterUpgradeCost"),
    }
    upgrades = ("LifterCargoLoadingCost", "CargoDeliveryCarSpeedUpgradeCost", "CargoDeliveryCarLengthUpgradeCost")

    def income(self):
        airplanes, transporters = self.levels.values()
        if not (airplanes and transporters):
            return 0, 0
        lifter, car, length = self.single.values()
        phase = self.value("LifterCargoLoadingTime", lifter)
        carts = self.value("CargoDeliveryCarLength", length)
        brought = carts / (
            carts / sum(1 / (self.transporter_seconds(level) + phase) for level in transporters)
            + sum(
                self.value("CargoDeliveryCar" + part, car)
                for part in ("AbsenceParkingDuration", "ArrivingAtParkingDuration", "LeavingParkingDuration")
            )
        )
        units = self.value("AirplaneCargoSize")
        fastest = max(transporters)
        each_unit = (
            LIFTER_PHASES * phase
            + TRANSPORTER_WAY / self.value("APTransporterLoadedMovementSpeed", fastest)
            + 1 / self.value("APTransporterLoadedCargoLoadSpeed", fastest)
        )
        loading = 2 + (units - 1) * each_unit + units * SECONDS_OF_SALE  # the lifter has the first one ready
        on_runway = [
            self.value("AirplaneArriveTime", level) + self.value("AirplaneDepartTime", level) for level in airplanes
        ]
        flown = sum(
            units / (loading + runway + self.value("AirplaneAbsentTime", level))
            for level, runway in zip(airplanes, on_runway)
        )
        landed = units * len(airplanes) / sum(on_runway)
        value = self.value("CargoValue")
        return least_together(brought, flown, landed) * value, units / 2 * value

    def transporter_seconds(self, level):
        return transporter_seconds(
            TRANSPORTER_WAY,
            self.value("APTransporterMovementSpeed", level),
            self.value("APTransporterLoadedMovementSpeed", level),
            self.value("APTransporterCargoLoadSpeed", level),
            self.value("APTransporterLoadedCargoLoadSpeed", level),
        )

    def idle_gain(self):
        airplanes, transporters = self.levels.values()
        if not transporters:
            return 0
        gain = sum(self.value("AirplaneIdle", level) for level in airplanes)
        return gain * (1 + sum(self.value("APTransporterIdleMultiplier", level) for level in transporters))


class Building:
    """A restaurant or a hotel: completes the line of one kind of traffic, and opens the next."""

    def __init__(self, name, columns, line, game):
        self.name, self.columns, self.line, self.game = name, columns, line, game
        self.level = 0
        self.bought = False
        self.ready = 0.0  # when the work on it ends
        self.since_payout = 0.0

    def build(self):
        self.bought = True
        self.ready = self.game.clock + 60 * int(self.columns[self.name + "TimeInMinutes"][self.level])

    def is_worked_on(self):
        if self.bought and self.ready and self.game.clock >= self.ready:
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

    def share(self, waiting):
        """What a restaurant pays in a second while this cargo waits."""
        if self.name != "Restaurant" or not self.level:
            return 0
        return int(waiting * self.columns["RestaurantCargoMultiplier"][self.level] / 100)

    def idle_gain(self):
        return self.columns["HotelIdleProfit"][self.level] if self.name == "Hotel" else 0

    def step(self):
        self.is_worked_on()
        self.since_payout += STEP if self.level else 0
        if self.name == "Restaurant" and self.since_payout >= self.columns["RestaurantProfitFrequency"][0]:
            waiting = sum(segment.waiting_cargo() for segment in self.line)
            self.game.money += self.since_payout * self.share(waiting)
            self.since_payout = 0.0


KINDS = {"Trucks": TruckArea, "Train": TrainStation, "SeaPort": SeaPort, "Airport": Airport}
BUILDINGS = {"Trucks": "Restaurant", "Train": "Hotel", "SeaPort": "Restaurant", "Airport": "Hotel"}
LINES = {1: ("Trucks", "Train"), 2: ("Trucks", "Train", "SeaPort"), 3: ("Trucks", "Train", "SeaPort", "Airport")}


class Location:
    """Its lines of traffic, each with the building at its end."""

    def __init__(self, index, game):
        self.lines = []
        for kind in LINES[index]:
            sheets = read_segments(f"LocSegment_{kind}_Location{index}").values()
            if issubclass(KINDS[kind], Segment):
                line = [KINDS[kind](columns, DEFAULT_KINDS[i % 2], game) for i, columns in enumerate(sheets)]
            else:
                line = [KINDS[kind](columns, game) for columns in sheets]
            columns = read_segments(f"LocSegment_Building_{kind}_Location{index}")[BUILDINGS[kind]]
            self.lines.append((line, Building(BUILDINGS[kind], columns, line, game)))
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

    def income(self):
        """What it earns in a second while the player is there."""
        total = 0
        for line, building in self.lines:
            earned = [segment.income() for segment in line]
            total += sum(pay for pay, _ in earned) + building.share(sum(waiting for _, waiting in earned))
        return total

    def idle_gain(self):
        return sum(segment.idle_gain() for segment in self.segments)

    def hotel_gain(self):
        return sum(building.idle_gain() for building in self.buildings)
