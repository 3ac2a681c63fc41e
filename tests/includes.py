#!/usr/bin/env python3
"""Fails if a file includes a header of a higher layer, or if more than six files include one another in a circle. A
header and its .cpp file count as one.

    includes.py FOLDER

In a circle, no file can be understood, tested or reused without all the others. Small ones are fine: a window and its
rows, or a record and the rules that it needs.
"""
import re
import sys
from pathlib import Path

LARGEST = 6
ADVICE = """\
If a record or a rule includes a window because of a function that draws nothing, move that function to a record. To
open the window, call its door (CONTRIBUTING.md, "A way to open a window"). To let it know of a change, raise an
event."""


def read_includes(folder):
    """For each file, the files that it includes, each with the line that does so."""
    includes = {}
    for path in sorted(folder.rglob("*")):
        if path.suffix in (".h", ".cpp"):
            own = includes.setdefault(path.relative_to(folder).with_suffix("").as_posix(), {})
            for number, line in enumerate(path.read_text(encoding="utf-8").splitlines(), 1):
                if match := re.match(r'#include "(.+)\.h"', line):
                    own.setdefault(match[1], f"{path}:{number}: {line}")
    return {file: {other: line for other, line in own.items() if other in includes} for file, own in includes.items()}


def find_upward_lines(includes, layout):
    """The includes that lead to a higher layer."""
    layers = re.findall(r"^\| `src/(\w+)`", layout, re.MULTILINE)  # from top to bottom; city stands for all subsystems

    def depth(file):
        folder = file.split("/")[0]
        return layers.index(folder if folder in layers else "city")

    return [line for file, own in includes.items() if "/" in file
            for other, line in own.items() if depth(other) < depth(file)]


def find_circles(includes):
    """The groups of files that all reach one another, found by Tarjan's algorithm. A single file is a group, too."""
    order, lowest, path, circles = {}, {}, [], []
    for start in includes:
        calls = [] if start in order else [(start, iter(includes[start]))]
        while calls:
            file, others = calls[-1]
            if file not in order:
                order[file] = lowest[file] = len(order)
                path.append(file)
            for other in others:
                if other not in order:
                    calls.append((other, iter(includes[other])))
                    break
                lowest[file] = min(lowest[file], lowest[other])
            else:
                calls.pop()
                if calls:
                    lowest[calls[-1][0]] = min(lowest[calls[-1][0]], lowest[file])
                if lowest[file] == order[file]:
                    first = path.index(file)
                    circles.append(path[first:])
                    del path[first:]
                    lowest.update(dict.fromkeys(circles[-1], len(includes)))  # nothing that follows belongs to it
    return circles


def find_closing_lines(includes, circle):
    """The includes without which the largest remaining circle is smallest, and its size."""
    inside = {file: {other: line for other, line in includes[file].items() if other in circle} for file in circle}
    remaining = {}
    for file, own in inside.items():
        for other, line in own.items():
            rest = {**inside, file: {kept: own[kept] for kept in own if kept != other}}
            remaining.setdefault(max(map(len, find_circles(rest))), []).append(line)
    return min(remaining.items())


def main(folder):
    includes = read_includes(Path(folder))
    if lines := find_upward_lines(includes, (Path(folder) / "../README.md").read_text(encoding="utf-8")):
        sys.exit("\n".join(["These lines include a header of a higher layer (README.md, \"Source layout\").",
                            "Raise an event instead, to which the higher layer subscribes:", *lines]))
    circle = max(find_circles(includes), key=len)
    if len(circle) > LARGEST:
        size, lines = find_closing_lines(includes, circle)
        sys.exit("\n".join([f"{len(circle)} files include one another in a circle; at most {LARGEST} may.",
                            f"Remove one of these lines, and the largest circle has {size}:", *lines, ADVICE]))


if __name__ == "__main__":
    main(*sys.argv[1:])
