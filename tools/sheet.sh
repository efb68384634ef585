#!/usr/bin/env bash
# Makes a contact sheet of finished pictures:
#   tools/sheet.sh OUT.png [--size 96]... [--ground '#FBE9DD'] NAME...
# NAME is a folder of content/pictures (kit, items), a file in it (heels) or the beginning of a picture's name.
source "$(dirname "$0")/setup.sh"
(($# > 1)) || usage "${1-}"
build run content-build
exec build/run/tools/content/content-build sheet . "$@"
