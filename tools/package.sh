#!/usr/bin/env bash
# Builds a Debian package of the game for players, without scripts, test scenes and the developer panel.
source "$(dirname "$0")/setup.sh"
(($# == 0)) || usage "$1"
install_missing "${packages[@]}" "${content_packages[@]}" file dpkg-dev # the last two find the package's dependencies
umask 022 # everybody can read the installed files
build run content || exit 1 # shows its progress, and the mistakes in the content
[[ $(build run content) != *error:* ]] || { # each build names them again
    say "There is no package as long as the content has mistakes."
    exit 1
}
build player package && say "sudo apt install ./build/player/studio-ottilie.deb"
