# Sourced by ./run and ./test: installs what is missing and builds one preset. Packages come by name.
cd "$(dirname "${BASH_SOURCE[0]}")/.." || exit 1

packages=(clang-19 lld-19 libclang-rt-19-dev cmake ninja-build ccache pkg-config libsdl2-dev libfreetype-dev
    libharfbuzz-dev libgles-dev libegl-dev libgl1-mesa-dri libpugixml-dev librsvg2-dev libcairo2-dev libpng-dev libturbojpeg0-dev libsodium-dev libzstd-dev
    libcurl4-openssl-dev libzip-dev libsystemd-dev libvorbis-dev libfluidsynth-dev fluid-soundfont-gm doctest-dev dbus python3-dbusmock fonts-quicksand)

say() { printf '\033[1m%s\033[0m\n' "$*"; }

install_missing() {
    local missing=() name
    for name in "${packages[@]}"; do
        [[ -e /var/lib/dpkg/info/$name.list || -e /var/lib/dpkg/info/$name:amd64.list ||
            -n $(compgen -G "/var/lib/dpkg/info/$name:*.list") ]] || missing+=("$name")
    done
    command -v npm >/dev/null || missing+=(npm)
    ((${#missing[@]})) || return 0
    local as=()
    if ((EUID != 0)); then
        if command -v sudo >/dev/null; then as=(sudo); else
            say "Please install these packages first (as root):"
            echo "  apt-get install --no-install-recommends ${missing[*]}"
            exit 1
        fi
    fi
    say "Installing: ${missing[*]}"
    "${as[@]}" apt-get update -qq || say "The package lists could not be refreshed; trying with the old ones."
    DEBIAN_FRONTEND=noninteractive "${as[@]}" apt-get install -y -qq --no-install-recommends "${missing[@]}" >/dev/null || {
        say "Installing failed. The packages needed are: ${missing[*]}"
        exit 1
    }
}

build() { # preset, targets... One at a time: all presets share the content
    mkdir -p build && (flock 9 && build_alone "$@" 9>&-) 9>build/lock
}

build_alone() {
    local preset=$1 log
    shift
    if [[ ! -f build/$preset/build.ninja ]]; then
        log=$(cmake --preset "$preset" 2>&1) || {
            echo "$log"
            return 1
        }
    fi
    if [[ -t 1 ]]; then
        ninja -C "build/$preset" "$@" # progress for those who watch
    else
        ninja -C "build/$preset" --quiet "$@" 2>&1 | grep -v '^ninja: no work to do\|^-- '
        return "${PIPESTATUS[0]}"
    fi
}
