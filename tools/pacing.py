#!/usr/bin/env python3
"""Lets players build up the first location with the committed sheets, prints how fast it goes, and fails when a target
is missed. `career/` plays what comes after it.

They always save for the cheapest offer, and play without a break. Boosters, research, contracts and events would only
speed things up and are left out. Two players try it, who drop a unit by hand every 2 to 2.6 seconds: one leaves the
loading to the machines when the opening is over (the first belt upgrade, which opens the HUD), the other one never
stops.
"""

import math
import random
import sys
from concurrent.futures import ProcessPoolExecutor

from hub import HAND_DROP, STEP, Location, read_sheet

# The targets of the balance, in seconds.
OPENING = 10 * 60
MEAN_WAIT_IN_OPENING = (15, 25)  # about every 20 seconds
LATEST_CRANE = 10 * 60
LOCATION_FINISHED = (2 * 3600, 3.5 * 3600)
LONGEST_WAIT = 2 * 60

GAMES = 8  # for each player


class Game:
    """The first location, from the first truck until everything that opens the next location is bought."""

    def __init__(self, seed, tireless):
        self.rng = random.Random(seed)
        self.tireless = tireless
        self.dropped = False  # the tutorial sells nothing before the first drop
        self.money = next(values[0] for _, key, values in read_sheet("Economy") if key == "StartMoneyAmount")
        self.time = 0.0
        self.hand_free = 0.0
        self.purchases = []  # (time, name, price)
        self.location = Location(self)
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
        return self


class Pacing:
    """The measures of one game."""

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
    """Prints each measure with its range over all games. Returns whether all targets are met."""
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


def main():
    with ProcessPoolExecutor() as pool:
        relaxed = list(pool.map(Pacing, range(GAMES), [False] * GAMES))
        tireless = list(pool.map(Pacing, range(GAMES), [True] * GAMES))
    print("The first ten minutes of one game:")
    for time, name, price in relaxed[0].purchases:
        if time <= OPENING:
            print(f"  {clock(time)}  {name:<12} {price:>6.0f}")
    print("By hand in the opening, then by machine:")
    met = report(relaxed, LOCATION_FINISHED)
    print("By hand to the end (the finish is only shown, it has no target):")
    met = report(tireless, None) and met
    return 0 if met else 1


if __name__ == "__main__":
    sys.exit(main())
