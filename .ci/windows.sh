#!/usr/bin/env bash
# An evening with the game as players of Windows get it, played by Wine.
set -uo pipefail
here=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)
. "$here/scripts/machine.sh"
need 'command -v wine|wine' 'command -v xvfb-run|xvfb' 'command -v xauth|xauth' 'command -v python3|python3-minimal'
archive=$("$here/scripts/release" win-x64) || { echo "0 passed, 1 failed"; exit 1; }

games=$(mktemp -d "/tmp/Vantor für Windows XXXXXX")
export WINEPREFIX=$games/wine WINEDEBUG=-all LC_ALL=C.UTF-8
export DOTNET_EnableWriteXorExecute=0 # Wine can't show the same memory twice
trap 'wineserver -k; rm -rf "$games"' EXIT
python3 -m zipfile -e "$archive" "$games"
WINEDLLOVERRIDES='mscoree=;mshtml=' xvfb-run -a wineboot -i >/dev/null 2>&1 # or it asks whether to fetch a .NET of its own
wineserver -k # its desktop was on the display that has just gone
export WINEDLLOVERRIDES='winedbg.exe=' # it would hold a crashed game for ever
xvfb-run -a -s '-screen 0 1280x1100x24' python3 "$here/.ci/evening.py" wine "$games/$(basename "$archive" .zip)/Vantor.exe"
