#!/usr/bin/env bash
# Makes the game for players, a Debian package: without scripts, test scenes and the developer panel.
source "$(dirname "$0")/setup.sh"
(($# == 0)) || usage "$1"
install_missing "${packages[@]}" "${content_packages[@]}" file dpkg-dev # these two find out what it needs
umask 022 # everybody may read what the package installs
build player package && say "sudo apt install ./build/player/studio-ottilie.deb"
