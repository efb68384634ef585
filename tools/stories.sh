#!/usr/bin/env bash
# Plays all stories and makes a file for each, with the pictures of all its lines side by side: tools/stories.sh FOLDER
source "$(dirname "$0")/setup.sh"
[[ ${1-} =~ ^[^-] ]] || usage "${1-}"
out=$(cd "$OLDPWD" && mkdir -p "$1" && realpath "$1") || exit
command -v montage > /dev/null || { echo "Please install the package imagemagick, which contains montage."; exit 1; }
build test ottilie content
script() {
    echo "until taskBar"
    echo "lessons off"
    echo "wait 1"
    awk -F, -v out="$out" '
        $1 ~ /^[0-9]+$/ {
            if ($1 != story) printf "%sstory %d\nuntil nextButton\nwait 2\n", story ? "wait 1.5\n" : "", story = $1
            printf "shot %s/%02d-%02d.png\ntap nextButton\nwait 1.6\n", out, $1, $2
        }' content/sheets/StorylineNew.csv
}
data=$(mktemp -d)
trap 'rm -rf "$data"' EXIT
script | build/test/ottilie --headless --fast --size 540x960 --data "$data" --play - || exit
for first in "$out"/*-01.png; do
    story=${first%-01.png}
    montage "$story"-*.png -tile 6x -geometry +6+6 "$story.jpg" && rm "$story"-*.png
done
