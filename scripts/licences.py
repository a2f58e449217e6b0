#!/usr/bin/env python3
"""Tells the licences of all libraries that a published game brings along.   licences.py FOLDER"""
import json
import re
import subprocess
import sys
from pathlib import Path

LOCALS = subprocess.run(["dotnet", "nuget", "locals", "global-packages", "--list"], capture_output=True, text=True, check=True).stdout
PACKAGES = Path(LOCALS.split(": ", 1)[1].strip())
NOT_IN_PACKAGE = {"ppy.SDL3-CS": Path(__file__).parent / "for-players" / "SDL.txt"}  # it has the licence of the bindings alone
TEXTS = re.compile(r"(licen[cs]e|third-party-notices)\.txt", re.IGNORECASE)


def read(path):
    return path.read_text(encoding="utf-8-sig").strip()


def texts(package, terms):
    """What lies in the package, or the usual terms of the licence that it names."""
    found = [read(path) for path in sorted(package.iterdir()) if TEXTS.fullmatch(path.name)]
    if found:
        return found
    about = read(next(package.glob("*.nuspec")))
    says = {name: text for name, text in re.findall(r"<(license|copyright|authors)\b[^>]*>([^<]+)", about)}
    if says.get("license") != "MIT":
        sys.exit(f"{package} brings no text of its licence.")
    return [f"The MIT License (MIT)\n\n{says.get('copyright') or 'Copyright (c) ' + says['authors']}\n\n{terms}"]


libraries = json.loads(read(Path(sys.argv[1]) / "Vantor.deps.json"))["libraries"]
packages = {name: PACKAGES / name.removeprefix("runtimepack.").lower() for name, library in libraries.items() if library["type"] in ("package", "runtimepack")}
runtime = next(package for name, package in packages.items() if name.startswith("runtimepack."))
mit = read(runtime / "LICENSE.TXT")
mit = mit[mit.index("Permission is hereby granted"):]

owners = {}
for name, package in packages.items():
    for text in texts(package, mit):
        owners.setdefault(text, []).append(name.removeprefix("runtimepack.").replace("/", " "))
    if file := NOT_IN_PACKAGE.get(name.split("/")[0]):
        owners[read(file)] = [file.stem]
for text, names in owners.items():
    print(f"{'=' * 80}\n{', '.join(names)}\n{'=' * 80}\n\n{text}\n\n")
