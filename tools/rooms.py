"""Tells which files include a room above their own, and which headers concern more files than they may, by
src/rooms.txt. Fails when there are any."""

import re
import sys
from pathlib import Path

source = Path(__file__).resolve().parent.parent / "src"
floors, exceptions, most = {}, [], {}
for line in (source / "rooms.txt").read_text().splitlines():
    words = line.split()
    if not words or line.startswith("#"):
        continue
    if len(words) == 2 and words[1].isdigit():
        most[words[0]] = int(words[1])
    elif len(words) > 2 and "/" in words[0] and not (source / words[2]).is_dir():
        exceptions.append(words[:2])
    else:
        height = len(floors)
        floors.update({room: height for room in words})


def floor(path):
    room = max((room for room in floors if path.startswith(room + "/")), key=len, default=None)
    if room is None:
        sys.exit(f"src/rooms.txt names no room for {path}")
    return floors[room]


faults = 0
includers = {}
for file in sorted(source.glob("*/**/*")):
    if file.suffix not in (".h", ".cpp", ".inc"):
        continue
    name = str(file.relative_to(source))
    for number, line in enumerate(file.read_text().splitlines(), 1):
        included = re.match(r'#include "([^"]+/[^"]+)"', line)
        if not included:
            continue
        includers.setdefault(included[1], []).append(name)
        if floor(included[1]) <= floor(name):
            continue
        if not any(name.startswith(who) and included[1].startswith(room + "/") for who, room in exceptions):
            print(f"src/{name}:{number}: {included[1]} is in a room above")
            faults += 1


def concerned(header):
    """The files that include it, be it by way of others."""
    found, left = set(), [header]
    while left:
        for file in includers.get(left.pop(), []):
            if file not in found:
                found.add(file)
                left.append(file)
    return found


for header, allowed in most.items():
    count = sum(file.endswith(".cpp") for file in concerned(header))
    if not 0 < count <= allowed:
        print(f"src/{header} concerns {count} files; src/rooms.txt allows {allowed}")
        faults += 1
sys.exit(1 if faults else 0)
