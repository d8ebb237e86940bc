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
includes = {}
for file in sorted(source.glob("*/**/*")):
    if file.suffix not in (".h", ".cpp", ".inc"):
        continue
    name = str(file.relative_to(source))
    includes[name] = []
    for number, line in enumerate(file.read_text().splitlines(), 1):
        included = re.match(r'#include "([^"]+/[^"]+)"', line)
        if not included:
            continue
        includes[name].append(included[1])
        if floor(included[1]) <= floor(name):
            continue
        if not any(name.startswith(who) and included[1].startswith(room + "/") for who, room in exceptions):
            print(f"src/{name}:{number}: {included[1]} is in a room above")
            faults += 1


def reached(name, seen):
    for header in includes.get(name, []):
        if header not in seen:
            seen.add(header)
            reached(header, seen)
    return seen


concerned = dict.fromkeys(most, 0)
for name in includes:
    if name.endswith(".cpp"):
        for header in reached(name, set()) & concerned.keys():
            concerned[header] += 1
for header, count in concerned.items():
    if not 0 < count <= most[header]:
        print(f"src/{header} concerns {count} files; src/rooms.txt allows {most[header]}")
        faults += 1
sys.exit(1 if faults else 0)
