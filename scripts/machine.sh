# Sourced by the commands at the top: what this machine needs, put in place where we may, named where we may not.

say() { printf '%s\n' "$*" >&2; }

need_dotnet() {
    command -v dotnet >/dev/null && [ "$(dotnet --list-sdks | grep -c '^1[0-9]\.')" -gt 0 ] && return
    say "Vantor needs the .NET 10 SDK. It is free: search for \"download .NET 10 SDK\", install it, and start again."
    exit 1
}

# need_packages 'TEST|PACKAGE'...: installs the Debian packages whose test fails.
need_packages() {
    [ "$(uname -s)" = Linux ] || return 0
    local pair missing=() as_root=()
    for pair in "$@"; do
        sh -c "${pair%|*}" >/dev/null 2>&1 || missing+=("${pair##*|}")
    done
    [ ${#missing[@]} -eq 0 ] && return
    if ! command -v apt-get >/dev/null; then
        say "Some system libraries seem to be missing. On Debian they are called: ${missing[*]}"
        return
    fi
    if [ "$(id -u)" -ne 0 ]; then
        if ! sudo -n true 2>/dev/null && ! { [ -t 0 ] && command -v sudo >/dev/null; }; then
            say "Some system libraries are missing. Please run: sudo apt-get install ${missing[*]}"
            return
        fi
        as_root=(sudo)
    fi
    say "Installing ${missing[*]}"
    if ! { "${as_root[@]}" apt-get install -y -q "${missing[@]}" || { "${as_root[@]}" apt-get update -q && "${as_root[@]}" apt-get install -y -q "${missing[@]}"; }; } >/dev/null 2>&1; then
        say "That did not work. Please run: sudo apt-get install ${missing[*]}"
    fi
}

need_drawing() {
    need_packages \
        '/sbin/ldconfig -p | grep -q libEGL.so.1|libegl1' \
        '/sbin/ldconfig -p | grep -q libGL.so.1|libgl1' \
        'ls /usr/lib/*/dri/*_dri.so|libgl1-mesa-dri'
}

# compile_ahead PROJECT: into artifacts/publish, as code for this processor. Compiling at every start would take a fifth of it.
compile_ahead() {
    dotnet publish "$1" -c Release -p:PublishReadyToRun=true -p:DisableTransitiveFrameworkReferenceDownloads=true -v quiet -nologo --tl:off >&2
}
