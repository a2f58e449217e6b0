# Sourced by the commands at the top: what this machine needs, put in place where we may, named where we may not.

say() { printf '%s\n' "$*" >&2; }

# holds TEST: of a pipe only the last part counts, whatever the caller has set. The parts before it may find half of what they look for.
holds() { (set +o pipefail; eval "$1") >/dev/null 2>&1; }

has_library() { /sbin/ldconfig -p | grep -qE "$1"; }

# need 'TEST|PACKAGE'...: installs the Debian packages whose test fails. Where that can't be done, all that is missing is named at once, and we stop.
# Without a package that ends in "?" we go on.
need() {
    local pair package missing=() vital=0 as_root=() sdk=1
    if [ "$(uname -s)" = Linux ]; then
        for pair in 'has_library "libicuuc\.so"|libicu' 'has_library "libssl\.so\.(3|1\.1)"|openssl' "$@"; do
            package=${pair##*|}
            holds "${pair%|*}" && continue
            [ "${package%\?}" = "$package" ] && vital=1
            missing+=("${package%\?}")
        done
    fi
    [ -d "$here/src" ] && ! holds "dotnet --list-sdks | grep -q '^1[0-9]\.'" && sdk=0 # who only plays compiles nothing
    if [ ${#missing[@]} -gt 0 ]; then
        if [ "$(id -u)" -ne 0 ] && { sudo -n true 2>/dev/null || { [ -t 0 ] && command -v sudo >/dev/null; }; }; then as_root=(sudo); fi
        if command -v apt-get >/dev/null && { [ "$(id -u)" -eq 0 ] || [ ${#as_root[@]} -gt 0 ]; } && say "Installing ${missing[*]}..." && install_packages; then
            missing=() vital=0
        elif command -v apt-get >/dev/null; then
            say "This is missing. Please run: sudo apt-get install $(names_here)"
        else
            say "This seems to be missing, by its Debian names: ${missing[*]}"
            vital=0 # other systems keep their libraries elsewhere
        fi
    fi
    [ $sdk = 1 ] || say "Vantor needs the .NET 10 SDK. It is free: search for \"download .NET 10 SDK\", install it, and start again."
    [ $sdk = 1 ] && [ $vital = 0 ] || exit 1
}

# A new machine has no list of packages yet, an old one an old list.
install_packages() {
    { "${as_root[@]}" apt-get install -y -q $(names_here) || { "${as_root[@]}" apt-get update -q && "${as_root[@]}" apt-get install -y -q $(names_here); }; } >/dev/null 2>&1
}

# Some names change with Debian: libicu is libicu76 in one, libasound2 is libasound2t64.
names_here() {
    local package found
    for package in "${missing[@]}"; do
        found=$(apt-cache pkgnames "$package" 2>/dev/null | grep -xE "$package(t64)?|libicu[0-9]+" | sort -V | tail -1)
        echo "${found:-$package}"
    done | paste -sd ' '
}

drawing=('has_library "libEGL\.so\.1"|libegl1' 'has_library "libGL\.so\.1"|libgl1' 'ls /usr/lib/*/dri/*_dri.so /usr/lib/dri/*_dri.so 2>/dev/null | grep -q .|libgl1-mesa-dri')

# PulseAudio and PipeWire are found by themselves. Without any of them the game is silent.
sound='has_library "lib(asound|pulse|pipewire-0\.3)\.so"|libasound2?'

# The game's own typefaces have no Chinese, Japanese and Korean. That is 57 MB for those who read them; tests want them always.
fonts='find /usr/share/fonts /usr/local/share/fonts ~/.fonts ~/.local/share/fonts 2>/dev/null | grep -qiE "cjk|wqy|fallback|takao|ipa(ex)?g|nanum|unfonts|sourcehan"|fonts-noto-cjk?'
case "${LC_ALL:-${LANG:-}}" in zh*|ja*|ko*) letters=("$fonts") ;; *) letters=() ;; esac

# compile_ahead PROJECT: into artifacts/publish, as code for this processor. Compiling at every start would take a fifth of it.
compile_ahead() {
    dotnet publish "$1" -c Release -p:PublishReadyToRun=true -p:StaysHere=true -p:DisableTransitiveFrameworkReferenceDownloads=true -v quiet -nologo --tl:off >&2
}
