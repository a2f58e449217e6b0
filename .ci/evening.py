#!/usr/bin/env python3
"""Plays the game as players get it, each time with the progress of the time before. Pictures, results and logs stay in artifacts/evening.
evening.py COMMAND: another program than ./play, which finds a display."""
import json
import os
import re
import shutil
import subprocess
import sys
import tempfile
import time
from contextlib import contextmanager
from datetime import UTC, datetime
from pathlib import Path

ROOT = Path(__file__).resolve().parent.parent
KEPT = ROOT / "artifacts" / "evening"
PATIENCE = 900  # seconds. A quiet machine needs less than one tenth

PROGRAM = sys.argv[1:] or [ROOT / "play"]
UNSEEN = [] if sys.argv[1:] else ["--offscreen"]

environment = {name: value for name, value in os.environ.items() if name != "Style"}  # it belongs to the style check, and makes building slow
environment["TZ"] = f"Etc/GMT{datetime.now(UTC).hour - 12:+}"  # where it is noon: a new day would bring gifts in the middle of it
environment |= {"SDL_AUDIO_DRIVER": "dummy", "MESA_SHADER_CACHE_DISABLE": "true", "LP_NUM_THREADS": "4"}


class Wrong(Exception):
    """What a step found, in one line."""


def start(name, *arguments, patience=None):
    log = KEPT / f"{name}.log"
    with log.open("w") as out:
        try:
            code = subprocess.run([*PROGRAM, *arguments], stdin=subprocess.DEVNULL, stdout=out, stderr=out, env=environment, timeout=patience).returncode
        except subprocess.TimeoutExpired:
            raise Wrong(f"no end after {patience} seconds; {KEPT / name / 'now.png'} shows where it was") from None
    if code != 0:
        raise Wrong(f"exit code {code}: {(log.read_text().strip().splitlines() or ['it said nothing'])[-1]}")


def play(scenario, folder=None):
    results = KEPT / f"{scenario}.json"
    start(scenario, "--scenario", scenario, "--data", folder or home, "--results", results, "--pictures", KEPT / scenario, *UNSEEN, "--fixed-clock", "--size", "360x640", patience=PATIENCE)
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


def crash():
    """At the end of a run several files go to the disk. Until all are there, a journal lies beside them."""
    with killed_game("killed") as (wait_for, mine):
        wait_for("1 run")
        second = subprocess.run([*PROGRAM, "--scenario", "close", *mine], stdin=subprocess.DEVNULL, capture_output=True, env=environment, timeout=PATIENCE)
        check(second.returncode == 2 and b"running already" in second.stderr, "a second game took the same progress")
        wait_for("profile_journal")
    play_on("killed")


def crash_in_the_shop():
    with killed_game("robbed") as (wait_for, _):
        price, boards, coins = map(int, re.search(r"for (\d+) coins, has (\d+) boards and (\d+) coins", wait_for("buys a board")).groups())
        wait_for("wallet.json")
    told = play_on("robbed")
    found = told["owns_Hoverboards"], told["owns_Coins"]
    check(found == (boards + 1, coins - price), f"{boards} boards and {coins} coins became {found[0]} and {found[1]}, at a price of {price}")


@contextmanager
def killed_game(folder):
    """Runs and buys until the block has seen enough."""
    log, mine = KEPT / f"{folder}.log", ["--data", f"{home}/{folder}", "--size", "360x640", *UNSEEN]
    with log.open("w") as out:
        game = subprocess.Popen([*PROGRAM, "--scenario", "buy", *mine], stdin=subprocess.DEVNULL, stdout=out, stderr=out, env=environment)

    def wait_for(news):
        """For a line of the log, or a file that is written."""
        file, begin = Path(home, folder, "profile", news), time.time()
        while news not in (told := log.read_text(errors="replace")) and written(file) <= begin:
            check(game.poll() is None and time.time() < begin + PATIENCE, f"it never came to '{news}', see {log}")
            time.sleep(0.001)
        return told

    try:
        yield wait_for, mine
    finally:
        game.kill()
        game.wait()


def written(file):
    try:
        return file.stat().st_mtime
    except FileNotFoundError:
        return 0


def play_on(folder):
    told = play("again", f"{home}/{folder}")
    check(not [*Path(home, folder).rglob("*.unreadable")], "a file of the profile was damaged")
    return told


def travel():
    check(play("travel")["arrived"] == 1, "a city was never reached")


shutil.rmtree(KEPT, ignore_errors=True)
KEPT.mkdir(parents=True)
evening = {}
passed = failed = 0
steps = {"the game is published": publish, "a first run, and a board bought": run_and_buy, "all of it is there after a restart": start_again, "a run in every city": travel, "killed while it saves, it goes on": crash, "killed while it buys, nothing is lost": crash_in_the_shop}
with tempfile.TemporaryDirectory(prefix="vantor evening ü ") as home:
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
