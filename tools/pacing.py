#!/usr/bin/env python3
"""Lets players build up the hubs with the committed sheets, prints how fast it goes, and fails when a target is missed.

All of them always save for the cheapest offer. Boosters, research, contracts and events would only speed things up and
are left out.

The first location is played unit by unit, without a break. Two players try it, who drop a unit by hand every 2 to 2.6
seconds: one leaves the loading to the machines when the opening is over (the first belt upgrade, which opens the HUD),
the other one never stops.

The whole way is played in short visits, with paid absences between them, by a casual and by a keen player. From the
second location on only the income of the machines is counted, not each of their movements.
"""

import math
import random
import sys
from concurrent.futures import ProcessPoolExecutor
from typing import NamedTuple

from hub import HAND_DROP, STEP, Location, read_sheet

# What the numbers are balanced for, in seconds.
OPENING = 10 * 60
MEAN_WAIT_IN_OPENING = (15, 25)  # about every 20 seconds
LATEST_CRANE = 10 * 60
LOCATION_FINISHED = (2 * 3600, 3 * 3600)
LONGEST_WAIT = 2 * 60

GAMES = 8  # for each player

DAY = 24 * 3600
LONGEST_WAIT_FOR_SOMETHING_NEW = 2  # days, in the first two weeks of the casual player
EVERYTHING_OWNED = 30  # days that nobody gets below
LONGEST_JOURNEY = 120  # days that are tried
STAGES = ("location 2", "location 3", "everything")
OTHER_LOCATIONS = 3  # those beside the one on screen, the first one of old games among them


class Game:
    """The first location, from the first truck until everything that opens the next location is bought."""

    def __init__(self, seed, tireless):
        self.rng = random.Random(seed)
        self.tireless = tireless
        self.dropped = False  # the tutorial sells nothing before the first drop
        self.money = next(values[0] for _, key, values in read_sheet("Economy") if key == "StartMoneyAmount")
        self.time = 0.0  # played
        self.clock = 0.0  # passed
        self.hand_free = 0.0
        self.purchases = []  # (time, name, price)
        self.location = Location(1, self)
        (self.areas, _), _ = self.location.lines
        self.areas[0].add_lane()

    def lanes(self):
        return sum(len(area.vehicles) for area in self.areas)

    def has_crane(self):
        return any(area.cranes for area in self.areas)

    def use_hand(self):
        """One action: buy the cheapest offer if there is money for it, else drop the unit that pays most."""
        price, name, purchase = min(self.location.offers(), key=lambda offer: offer[0], default=(math.inf, "", None))
        if price <= self.money:
            self.money -= price
            self.purchases.append((self.time, name, price))
            purchase()
            return
        if self.opening_is_over() and not self.tireless:
            return
        drops = [drop for segment in self.location.segments for drop in segment.hand_drops()]
        if drops:
            self.dropped = True
            _, segment, vehicle, slot = max(drops, key=lambda drop: drop[0])
            segment.belt.take(slot)
            segment.put(vehicle, by_hand=True)

    def opening_is_over(self):
        return self.areas[0].belt.level > 0

    def is_complete(self):
        return self.location.unlocks() == self.location.all_unlocks()

    def play(self, longest):
        end = self.time + longest
        while self.time < end and not self.is_complete():
            for place in self.location.segments + self.location.buildings:
                place.step()
            if self.time >= self.hand_free:
                self.use_hand()
                self.hand_free = self.time + self.rng.uniform(*HAND_DROP)
            self.time += STEP
            self.clock += STEP
        return self


class Player(NamedTuple):
    name: str
    visits: int  # a day
    minutes: int  # each of them
    idle_factor: int  # 2: watches the video that doubles his idle income


PLAYERS = (Player("casual", 3, 5, 1), Player("keen", 6, 15, 2))


class Journey:
    """The whole way, from the first truck to the last unlock of the last location."""

    def __init__(self, player):
        self.player = player
        self.longest_absence = 3600 * next(
            values[0] for _, key, values in read_sheet("Economy") if key == "IdleGainsMaxIdleTimeHours"
        )
        self.game = Game(0, tireless=False)
        self.locations = [self.game.location]
        self.opened = {}  # what is new in the hub: when
        self.reached = {}  # locations, and at last the end: when
        while self.game.clock < LONGEST_JOURNEY * DAY and "everything" not in self.reached:
            self.visit()
            self.stay_away(DAY / player.visits - 60 * player.minutes)

    def visit(self):
        end = self.game.clock + 60 * self.player.minutes
        self.game.play(end - self.game.clock)
        self.note_news()
        while self.game.clock < end and "everything" not in self.reached:
            self.buy_next(end)

    def buy_next(self, end):
        offers = [offer for location in self.locations for offer in location.offers()]
        price, _, purchase = min(offers, key=lambda offer: offer[0])
        income = self.income()
        wait = max(0, price - self.game.money) / income
        time = min(wait, end - self.game.clock)
        self.game.clock += time + HAND_DROP[0]
        self.game.money += time * income
        if time == wait:
            self.game.money -= price
            purchase()
            self.note_news()

    def income(self):
        """At the location where it is highest. The others earn what they would in an absence, each with all hotels."""
        idle = [location.idle_gain() for location in self.locations]
        hotels = sum(location.hotel_gain() for location in self.locations)
        return max(
            location.income() + (sum(idle) - own + OTHER_LOCATIONS * hotels) / 60
            for location, own in zip(self.locations, idle)
        )

    def stay_away(self, seconds):
        gain = sum(location.idle_gain() + location.hotel_gain() for location in self.locations)
        self.game.money += self.player.idle_factor * gain / 60 * min(seconds, self.longest_absence)
        self.game.clock += seconds

    def note_news(self):
        for index, location in enumerate(self.locations, 1):
            for place in location.segments + location.buildings:
                if place.unlocks():
                    self.opened.setdefault((index, place), self.game.clock)
        newest = self.locations[-1]
        if newest.unlocks() == newest.all_unlocks():
            self.reached[STAGES[len(self.locations) - 1]] = self.game.clock
            if len(self.locations) < len(STAGES):
                self.locations.append(Location(len(self.locations) + 1, self.game))

    def day(self, name):
        return self.reached.get(name, math.inf) / DAY

    def longest_wait_for_news(self, days):
        times = [0, *sorted(time / DAY for time in self.opened.values() if time < days * DAY), days]
        return max(after - before for before, after in zip(times, times[1:]))


class Pacing:
    """What one game showed."""

    def __init__(self, seed, tireless):
        game = Game(seed, tireless).play(2 * LOCATION_FINISHED[1])
        self.purchases = game.purchases
        self.unlocks, self.all_unlocks = game.location.unlocks(), game.location.all_unlocks()
        self.finished = game.time if self.unlocks == self.all_unlocks else math.inf
        times = [0.0] + [time for time, _, _ in game.purchases] + [game.time]
        self.longest_wait = max(after - before for before, after in zip(times, times[1:]))
        opening = [time for time in times if time <= OPENING]
        self.mean_wait = OPENING / max(1, len(opening) - 1)
        self.longest_wait_in_opening = max(b - a for a, b in zip(opening, opening[1:] + [OPENING]))
        self.crane = next((time for time, name, _ in game.purchases if name == "crane"), math.inf)


def clock(seconds):
    if seconds == math.inf:
        return "never"
    return f"{int(seconds // 3600)}:{int(seconds // 60 % 60):02}:{int(seconds % 60):02}"


def report(games, finish_target):
    """Prints each measure with its range over all games, and answers whether all targets are met."""
    measures = (
        ("a purchase in the first ten minutes every", "mean_wait", MEAN_WAIT_IN_OPENING),
        ("longest wait in the first ten minutes", "longest_wait_in_opening", (0, LONGEST_WAIT)),
        ("longest wait at all", "longest_wait", (0, LONGEST_WAIT)),
        ("first crane after", "crane", (0, LATEST_CRANE)),
        (f"all {games[0].all_unlocks} unlocks after", "finished", finish_target),
    )
    all_met = True
    for title, name, target in measures:
        values = [getattr(game, name) for game in games]
        line = f"  {title:<42} {clock(min(values))} to {clock(max(values))}"
        if target:
            met = target[0] <= min(values) and max(values) <= target[1]
            all_met = all_met and met
            line += f"   target {clock(target[0])} to {clock(target[1])}{'' if met else '   MISSED'}"
        print(line)
    return all_met


def report_journeys(journeys):
    """Prints on which days the players get how far, and answers whether the targets are met."""
    all_met = True
    for journey in journeys:
        player = journey.player
        print(f"The {player.name} player, {player.visits} times {player.minutes} minutes a day:")
        for name in STAGES:
            day = journey.day(name)
            print(f"  {name:<12} {f'on day {day:.1f}' if day < math.inf else f'not before day {LONGEST_JOURNEY}'}")
        print(f"  longest wait for something new in the first two weeks: {journey.longest_wait_for_news(14):.1f} days")
        all_met = all_met and journey.day("everything") >= EVERYTHING_OWNED
    return all_met and journeys[0].longest_wait_for_news(14) <= LONGEST_WAIT_FOR_SOMETHING_NEW


def main():
    with ProcessPoolExecutor() as pool:
        journeys = pool.map(Journey, PLAYERS)
        relaxed = list(pool.map(Pacing, range(GAMES), [False] * GAMES))
        tireless = list(pool.map(Pacing, range(GAMES), [True] * GAMES))
        journeys = list(journeys)
    print("The first ten minutes of one game:")
    for time, name, price in relaxed[0].purchases:
        if time <= OPENING:
            print(f"  {clock(time)}  {name:<12} {price:>6.0f}")
    print("By hand in the opening, then by machine:")
    met = report(relaxed, LOCATION_FINISHED)
    print("By hand to the end (the finish is only shown, it has no target):")
    met = report(tireless, None) and met
    met = report_journeys(journeys) and met
    return 0 if met else 1


if __name__ == "__main__":
    sys.exit(main())
