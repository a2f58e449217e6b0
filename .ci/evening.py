#!/usr/bin/env python3
"""Plays the game as players get it, each time with the progress of the time before. Pictures, results and logs stay in artifacts/evening."""
import json
import os
import shutil
import subprocess
import sys
import tempfile
from pathlib import Path

ROOT = Path(__file__).resolve().parent.parent
KEPT = ROOT / "artifacts" / "evening"
PATIENCE = 900  # seconds. A quiet machine needs less than one tenth

environment = {name: value for name, value in os.environ.items() if name != "Style"}  # it belongs to the style check, and makes building slow
environment |= {"SDL_VIDEO_DRIVER": "offscreen", "SDL_AUDIO_DRIVER": "dummy", "MESA_SHADER_CACHE_DISABLE": "true", "LP_NUM_THREADS": "4"}


class Wrong(Exception):
    """What a step found, in one line."""


def start(name, *arguments, patience=None):
    log = KEPT / f"{name}.log"
    with log.open("w") as out:
        try:
            code = subprocess.run([ROOT / "play", *arguments], stdin=subprocess.DEVNULL, stdout=out, stderr=out, env=environment, timeout=patience).returncode
        except subprocess.TimeoutExpired:
            raise Wrong(f"no end after {patience} seconds; {KEPT / name / 'now.png'} shows where it was") from None
    if code != 0:
        raise Wrong(f"exit code {code}: {(log.read_text().strip().splitlines() or ['it said nothing'])[-1]}")


def play(scenario):
    results = KEPT / f"{scenario}.json"
    start(scenario, "--scenario", scenario, "--data", home, "--results", results, "--pictures", KEPT / scenario, "--offscreen", "--fixed-clock", "--size", "360x640", patience=PATIENCE)
    told = {entry["Name"]: entry["Value"] for entry in json.loads(results.read_text())["LoadingStats"]}
    check(told["exceptions"] == 0, f"{told['exceptions']} exceptions, see {KEPT / scenario}.log")
    return told


def check(holds, otherwise):
    if not holds:
        raise Wrong(otherwise)


def possessions(told):
    return {name: value for name, value in told.items() if name.startswith("owns_") or name == "best_score"}


def publish():
    start("publish", "--help")


def run_and_buy():
    told = play("buy")
    check(told["1_distance"] > 0 and told["best_score"] > 0, "the first run led nowhere")
    check(told["boards_bought"] == 1 and told["coins_paid"] == told["price"], f"{told['boards_bought']} boards for {told['coins_paid']} coins instead of 1 for {told['price']}")
    evening.update(possessions(told))


def start_again():
    found = possessions(play("again"))
    check(evening and found == evening, f"left {evening}, found {found}")


def travel():
    check(play("travel")["arrived"] == 1, "a city was never reached")


shutil.rmtree(KEPT, ignore_errors=True)
KEPT.mkdir(parents=True)
evening = {}
passed = failed = 0
steps = {"the game is published": publish, "a first run, and a board bought": run_and_buy, "all of it is there after a restart": start_again, "a run in every city": travel}
with tempfile.TemporaryDirectory(prefix="vantor-evening-") as home:
    for name, step in steps.items():
        try:
            step()
            passed += 1
            print(f"{name}: good", flush=True)
        except Wrong as wrong:
            failed += 1
            print(f"{name}: FAILED, {wrong}", flush=True)
            if step is publish:
                break
print(f"{passed} passed, {failed} failed")
sys.exit(failed > 0)
