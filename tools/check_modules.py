#!/usr/bin/env python3
"""Fails when a module includes a header of a module that doesn't stand before it in ORDER."""
import pathlib
import re
import sys

ORDER = """base engine services architecture states runtime configuration profile playfield economy gui
           segments/machines segments/trucks|segments/train|segments/seaport|segments/airport|segments/buildings
           goals shop account analytics app"""

rank = {name: place for place, names in enumerate(ORDER.split()) for name in names.split("|")}
source = pathlib.Path(__file__).parent.parent / "src"


def module(path):
    parts = path.split("/")
    return "/".join(parts[:2]) if parts[0] == "segments" else parts[0]


faults = []
for file in sorted(source.rglob("*.*")):
    path = file.relative_to(source).as_posix()
    for included in re.findall(r'^#include "([^"]+)"', file.read_text(), re.M):
        own, other = module(path), module(included)
        if own != other and rank[other] >= rank[own]:
            faults.append(f"{path} includes {included}")
print("\n".join(faults))
sys.exit(bool(faults))
