#!/usr/bin/env python3
"""Generates ScriptLocalization.h and .cpp: an accessor for each term in the texts file, and the offsets of its rows.

    accessors.py texts.csv OUTPUT            writes OUTPUT.h and OUTPUT.cpp
    accessors.py texts.csv OUTPUT FOLDER     writes OUTPUT.h with only the accessors that code in FOLDER uses

Hundreds of files include the header. Each folder has its own, so that a new term recompiles only folders that use it.
"""
import csv
import re
import sys
from collections import Counter
from itertools import accumulate
from pathlib import Path

LONGEST_NAME = 50


def accessor_names(terms):
    """The accessor's name for each of the sorted terms: the term itself, made valid in C++ and cut if too long."""
    names = [("_" + term if term[0].isdigit() else term)[:LONGEST_NAME] for term in terms]
    count, seen = Counter(names), Counter()
    for i, name in enumerate(names):
        if count[name] > 1:
            seen[name] += 1
            names[i] = f"{name}_{seen[name]}"
    return names


def read_terms(path):
    """The sorted terms, each with the offset of its row in the file."""
    with open(path, encoding="utf-8", newline="") as file:
        text = file.read()
    if "\r" in text:
        sys.exit(f"{path}: lines must end with a bare line feed. Remove the carriage returns: sed -i 's/\\r//' {path}")
    lines = text.splitlines(keepends=True)
    places = list(accumulate((len(line.encode()) for line in lines), initial=0))
    terms, reader, first_line = [], csv.reader(lines, strict=True), 0
    try:
        rows = [(row, reader.line_num) for row in reader]
    except csv.Error as error:
        sys.exit(f"{path}, line {reader.line_num}: {error}")
    for number, (row, last_line) in enumerate(rows, 1):
        place, first_line = places[first_line], last_line
        if number == 1 or not row or not row[0]:
            continue
        if not re.fullmatch(r"[A-Za-z0-9_-]{2,}", row[0]):
            sys.exit(f"{path}, row {number}: a term is made of letters, digits, underscores and hyphens, not {row[0]!r}")
        terms.append((row[0], place))
    twice = [term for term, count in Counter(term for term, _ in terms).items() if count > 1]
    if twice:
        sys.exit(f"{path}: listed twice: {', '.join(twice)}")
    return sorted(terms)


def write_if_changed(path, text):
    path = Path(path)
    if not path.exists() or path.read_text(encoding="utf-8") != text:
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_text(text, encoding="utf-8")


def words_in(folder):
    files = (path for path in Path(folder).rglob("*") if path.suffix in (".h", ".cpp"))
    return {word for path in files for word in re.findall(r"\w+", path.read_text(encoding="utf-8"))}


def main(texts, output, folder=None):
    terms = read_terms(texts)
    # Terms with a hyphen have no accessor; they are only looked up by name.
    numbers = [number for number, (term, _) in enumerate(terms) if "-" not in term]
    names = accessor_names([terms[number][0] for number in numbers])
    used = words_in(folder) if folder else set(names)
    declarations = "\n".join(f"QString {name}();" for name in names if name in used)
    write_if_changed(output + ".h", f"""\
// Every fixed text of the game: one function per term, which gives the text in the current language.
// Generated from {Path(texts).name}; add a row there to add a term.
#pragma once
#include <QString>

namespace ScriptLocalization {{
{declarations}
}} // namespace ScriptLocalization
""")
    if folder:
        return
    places = "\n".join(f"    {place}," for _, place in terms)
    definitions = "\n".join(
        f"QString {name}() {{ return Localization::AccessorText({number}); }}" for name, number in zip(names, numbers))
    write_if_changed(output + ".cpp", f"""\
#include "localization/Accessors.h"

namespace Localization {{
static const quint32 places[] = {{
{places}
}};
const std::span<const quint32> shippedRows = places;
}} // namespace Localization

namespace ScriptLocalization {{
{definitions}
}} // namespace ScriptLocalization
""")


if __name__ == "__main__":
    main(*sys.argv[1:])
