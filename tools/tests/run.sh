# Sourced by ./test. Runs rules, played scripts and the content check side by side. At the end, it prints each failure with
# the last lines of its log, and then all of them again in a line or two.
#
# rules    test cases in */Tests/*.cpp; those of the suites "long" and "speed" are marked with skip()
# scripts  */Tests/*.play, or */Tests/Long/*.play and */Tests/Speed/*.play. Each has an empty data folder. A first line like
#          "#! --scene Gallery --size 1080x1920" adds options, and NAME=VALUE in it sets an environment variable

export ASAN_OPTIONS=quarantine_size_mb=32 # the default, 256, makes all tests a third slower
results=$(mktemp -d)
set -m # each job gets a process group, which ends with ./test
trap 'for job in $(jobs -p); do kill -KILL -- -"$job"; done 2>/dev/null; rm -rf "$results"' EXIT
count=0

start() { # function, arguments... The function prints its messages and then a line "PASSED FAILED"
    while (($(jobs -rp | wc -l) >= at_once)); do wait -n; done
    count=$((count + 1))
    for ((try = 0; try < tries; try++)); do
        "$@" >"$results/$count" 2>&1
        [[ $(result "$count") != *" 0" ]] || break
    done &
}

result() { # the number of a job. Traces of a crash may follow the line with the result
    grep -aE '^[0-9]+ [0-9]+$' "$results/$1" | tail -1
}

rules() { # how many, doctest's options...
    local size=$1 text status failed
    shift
    text=$("$program-tests" "$@") # the log comes before the results
    status=$?
    if [[ $text =~ "test cases:"[^\n]*passed\ \|\ +([0-9]+)\ failed ]]; then
        failed=${BASH_REMATCH[1]}
        ((status == 0 || failed)) || failed=1 # the program failed after the last test
        grep -av '^\[doctest\]\|^=*$' <<<"$text"
        echo "$((size - failed)) $failed"
    else
        printf '%s\n%s: stopped at %s\n0 1\n' "$text" "$program-tests" "$*"
    fi
}

script() { # file
    local data words=() settings=() options=() word status
    data=$(mktemp -d -p "$results")
    [[ $(head -1 "$1") != '#!'* ]] || read -ra words <<<"$(head -1 "$1" | cut -c3-)"
    for word in "${words[@]}"; do
        if [[ $word =~ ^[A-Za-z_]+= ]]; then settings+=("$word"); else options+=("$word"); fi
    done
    cd "$(dirname "$1")" || return
    env "${settings[@]}" timeout --foreground --signal=ABRT "$patience" "$program" --play "$1" --headless "${pace[@]}" \
        --data "$data" "${options[@]}"
    status=$?
    case $status in
    0) echo "1 0" && return ;;
    124) echo "$1: took longer than $patience seconds" ;;
    1) ;; # the play has printed the reason
    *) echo "$1: ended with status $status" ;;
    esac
    echo "0 1"
}

content() {
    local text
    if text=$(build "$preset" content 2>&1) && ! grep -q 'error:' <<<"$text"; then
        echo "1 0"
    else
        printf '%s\n0 1\n' "$text"
    fi
}

layout() { # checks that the sources are formatted with .clang-format
    local files
    files=$(find app Domains engine platform tools -name '*.h' -o -name '*.cpp' |
        xargs -n 50 -P 4 clang-format-19 --dry-run -Werror 2>&1 | grep -o '^[^ :]*\.\(h\|cpp\)' | sort -u)
    [[ $files ]] || { echo "1 0" && return; }
    echo "clang-format-19 -i ${files//$'\n'/ }" && echo "0 1"
}

all_rules() { # doctest's filter...
    local total first last
    total=$("$program-tests" --count "$@" | grep -ao '[0-9]*$' | tail -1)
    for ((first = 1; first <= total; first = last + 1)); do
        last=$((first + (total - 1) / at_once))
        ((last <= total)) || last=$total
        start rules $((last - first + 1)) "$@" --first="$first" --last="$last"
    done
}

all_scripts() { # folder below Tests, or nothing
    local file
    while IFS= read -r file; do start script "$PWD/$file"; done < <(
        find Domains engine platform tools -path "*/Tests$1/*.play" 2>/dev/null | grep -E "/Tests$1/[^/]*$" |
            grep -iF -- "$pattern" | sort
    )
}

why() { # prints the log of a failed job from the first error on, with a few lines before it
    { grep -a -m 1 -B 15 -A 9999 'On the screen:$\|TEST CASE:\|ERROR: .*Sanitizer\|runtime error: ' "$1" ||
        tail -n 50 "$1"; } | head -n -1
}

finish() {
    wait
    local passed=0 failed=0 file good bad place places=
    for ((file = 1; file <= count; file++)); do
        read -r good bad < <(result "$file") || bad=1 # something ended the job
        passed=$((passed + good)) failed=$((failed + bad))
        if ((bad)); then
            why "$results/$file"
            place=$(why "$results/$file" | grep -aE -A1 '^/[^ ]+: .|^SUMMARY: ' | grep -v '^--$' | tail -n 8)
            places+=${place:-$(why "$results/$file" | tail -n 1)}$'\n'
        elif [[ -n $tells ]]; then grep ', at \(most\|least\) ' "$results/$file"; fi
    done
    [[ -z $places ]] || printf '\nWhat failed:\n%s' "${places//"$PWD/"/}"
    echo "$passed passed, $failed failed"
    ((failed == 0 && passed > 0))
}
