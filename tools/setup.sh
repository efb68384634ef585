# Sourced by ./run, ./test and others. Installs missing packages and builds a preset.
script=$(realpath "$0")
cd -P "$(dirname "${BASH_SOURCE[0]}")/.." || exit 1

packages=(clang-19 lld-19 cmake ninja-build ccache pkg-config libsodium-dev libsdl2-dev libfreetype-dev libharfbuzz-dev
    libgles-dev libegl-dev libgl1-mesa-dri libpugixml-dev librsvg2-dev libcairo2-dev libpng-dev libturbojpeg0-dev
    libzstd-dev libcurl4-openssl-dev libzip-dev libsystemd-dev libvorbis-dev libfluidsynth-dev)
content_packages=(fluid-soundfont-gm fonts-quicksand npm) # npm installs the typefaces
test_packages=(clang-format-19 libclang-rt-19-dev doctest-dev dbus python3-dbusmock postgresql
    llvm-19) # names the functions in a crash

say() { printf '\033[1m%s\033[0m\n' "$*"; }

usage() { # prints the script's first lines, after --help or a wrong option
    sed -n '2,/^[^#]/s/^# //p' "$script"
    [[ ${1-} == --help ]]
    exit
}

installed() {
    [[ $1 == npm ]] && command -v npm >/dev/null || [[ -n $(compgen -G "/var/lib/dpkg/info/$1.list") ||
        -n $(compgen -G "/var/lib/dpkg/info/$1:*.list") ]]
}

install_missing() { # packages...
    local missing=() name
    for name; do installed "$name" || missing+=("$name"); done
    ((${#missing[@]})) || return 0
    local as=()
    if ((EUID != 0)); then
        if command -v sudo >/dev/null && sudo true; then as=(sudo); else
            say "Please install these packages first (as root):"
            missing+=("${packages[@]}" "${content_packages[@]}")
            echo "  apt-get install --no-install-recommends $(printf '%s\n' "${missing[@]}" | sort -u | xargs)"
            exit 1
        fi
    fi
    say "Installing missing packages: ${missing[*]}"
    local log
    log=$(mktemp)
    install_packages "${missing[@]}" 3>&1 > >(tee "$log" | show_installing) 2>>"$log" || {
        grep -a '^E:\|No space left' "$log" | sort -u | head -5
        say "Installation failed. See $log for details."
        exit 1
    }
    rm "$log"
}

install_packages() { # packages... Uses the rights of "${as[@]}"; 3 is the terminal
    "${as[@]}" dpkg --configure -a # finishes an interrupted installation
    [[ ${updated-} ]] || "${as[@]}" apt-get update -qq --error-on=any -o APT::Status-Fd=1 ||
        say "The package lists can't be updated. Is there a network? Trying with the old lists." >&3
    updated=yes
    "${as[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y --no-install-recommends \
        -o DPkg::Lock::Timeout=600 -o APT::Status-Fd=1 "$@"
}

show_installing() { # prints the progress in one line, if there is a terminal
    [[ -t 2 ]] || exec cat >/dev/null
    awk -F: '/^(dl|pm)status:/ { printf "\r%3d%% %s\033[K", $3, $4 >"/dev/stderr" } END { printf "\r\033[K" >"/dev/stderr" }'
}

first_build() { # builds the game, and meanwhile installs the other packages and draws the pictures
    install_missing "${packages[@]}"
    build run content-build || return
    install_missing "${content_packages[@]}" >/dev/null 2>&1 &
    build/run/tools/content/content-build "$PWD" >/dev/null &
    build run ottilie sheet-check sound-build && await
}

await() { # waits for background jobs and prints a dot for each second
    while [[ $(jobs -rp) ]]; do printf . && sleep 1; done
}

build() { # preset, targets... Only one at a time, because all presets share the content
    mkdir -p build && (
        flock -n 9 || { say "Waiting for another build in this folder." && flock 9; }
        build_alone "$@" 9>&-
    ) 9>build/lock
}

build_alone() {
    local preset=$1 log
    shift
    # A file from the future, saved while the clock was wrong, would hide or repeat each later change.
    find . \( -path ./build -o -path ./.git \) -prune -o -type f -newermt now -exec touch {} +
    # CMake's files only work in the folder that they were made for.
    if ! grep -qsFx "CMAKE_HOME_DIRECTORY:INTERNAL=$PWD" "build/$preset/CMakeCache.txt" ||
        [[ $(find "build/$preset" -newermt now -print -quit) ]]; then
        rm -rf "build/$preset"
    fi
    if [[ ! -f build/$preset/build.ninja ]]; then
        log=$(cmake --preset "$preset" 2>&1) || {
            echo "$log"
            return 1
        }
    fi
    touch "build/$preset/begun"
    compile "$preset" "$@"
    local status=$?
    # Files that were saved during the build may have been compiled in their old version. The next build compiles them again.
    find app Domains engine platform tools -name '*.[ch]*' -newer "build/$preset/begun" -exec touch {} +
    return $status
}

compile() { # preset, targets...
    local preset=$1
    shift
    if [[ -t 1 ]]; then
        ninja -C "build/$preset" "$@" # shows the progress
    else
        ninja -C "build/$preset" --quiet "$@" 2>&1 | grep -v '^ninja: no work to do\|^-- '
        return "${PIPESTATUS[0]}"
    fi
}
