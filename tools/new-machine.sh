#!/usr/bin/env bash
# Tests the README on new machines. Makes a minimal Debian 12, clones the game there as an ordinary user with sudo, calls
# ./run, merges the first two things in a real window and builds the package. Then it installs the package on a second
# minimal Debian, starts the game from the menu and removes it. Prints how long each step took. Needs root, a network, 10 GB,
# some minutes and the packages debootstrap and xvfb:
#   tools/new-machine.sh [FOLDER]
[[ ${1-} != -* ]] || { sed -n '2,/^[^#]/s/^# //p' "$0" && exit; }
set -eu
[[ ${NEW_MACHINE-} ]] || exec env NEW_MACHINE=yes unshare -m --propagation private "$0" "$@" # unmounts at the end
project=$(cd "$(dirname "$0")/.." && pwd)
folder=$(realpath -m "${1:-/var/tmp/ottilie-new-machine}")
mkdir -p "$folder"
export DISPLAY=:77
Xvfb $DISPLAY -screen 0 1080x1920x24 >/dev/null 2>&1 &
screen=$!
trap 'kill $screen' EXIT

step() { # name, command...
    local begin=$SECONDS
    "${@:2}" >"$folder/log" 2>&1 & # before `||`, a function would go on after errors
    wait $! || { tail -30 "$folder/log" && echo "failed: $1" && exit 1; }
    printf '%3d:%02d  %s\n' $(((SECONDS - begin) / 60)) $(((SECONDS - begin) % 60)) "$1"
}

machine() { # name: makes a minimal Debian with an ordinary user
    local root=$folder/$1 place
    [[ -d $folder/bare ]] || { # both machines begin as copies of it
        rm -rf "$folder/half"
        debootstrap --variant=minbase --include=sudo,ca-certificates bookworm "$folder/half"
        mv "$folder/half" "$folder/bare"
    }
    rm -rf --one-file-system "$root"
    cp -a "$folder/bare" "$root"
    for place in proc dev dev/pts tmp/.X11-unix; do
        mkdir -p "$root/$place"
        mount --rbind "/$place" "$root/$place"
    done
    cp /etc/resolv.conf "$root/etc/"
    cp -r /usr/local/share/ca-certificates "$root/usr/local/share/" # the certificates that this network needs
    chroot "$root" update-ca-certificates
    chroot "$root" useradd -m -s /bin/bash player
    echo 'player ALL=(ALL) NOPASSWD: ALL' >"$root/etc/sudoers.d/player"
}

on() { # machine, command: the player types the command in the home folder
    chroot "$folder/$1" setpriv --reuid=player --regid=player --init-groups \
        env -i HOME=/home/player USER=player PATH=/usr/local/bin:/usr/bin:/bin DISPLAY=$DISPLAY bash -ec "cd; $2"
}

clone() {
    git clone --no-local "$project" "$folder/first/home/player/ottilie"
    printf '%s\n' 'until taskBar 30' 'shot /home/player/window.png' 'follow FTUE_first_merge' \
        >"$folder/first/home/player/merge.play"
    chroot "$folder/first" chown -R player: /home/player
}

start_from_menu() { # plays for ten seconds
    on second 'eval "timeout -s INT 10 $(sed -n "s/^Exec=//p" /usr/share/applications/ottilie.desktop) --mute" || (($? == 124))
        ls .local/share/ottilie/game*'
}

remove() {
    on second 'sudo apt-get remove -y studio-ottilie'
    cd "$folder/second"
    ! find . -xdev \( -path ./home -o -path ./var -o -path ./tmp \) -prune -o -name '*ottilie*' -print | grep .
}

step "a minimal Debian 12" machine first
step "git clone" clone
begun=$(date +%s)
step "./run, and the first merge in its window" on first \
    'cd ottilie && script -qec "./run --mute --play ~/merge.play" --log-timing ~/timing ~/terminal'
stood=$(($(stat -c %Y "$folder/first/home/player/window.png") - begun))
echo "        the window opened after $stood s; until then, the longest silence in the terminal was" \
    "$(awk -v stood=$stood '(now += $1) < stood && $1 > most { most = $1 } END { printf "%d", most }' \
        "$folder/first/home/player/timing") s"
step "the package for players" on first 'cd ottilie && tools/package.sh'
step "another minimal Debian 12" machine second
cp "$folder/first/home/player/ottilie/build/player/studio-ottilie.deb" "$folder/second/tmp"
step "installing the package there" on second 'sudo apt-get update && sudo apt-get install -y --no-install-recommends /tmp/studio-ottilie.deb'
step "starting it from the menu" start_from_menu
step "removing it" remove
