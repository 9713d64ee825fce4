# Shared by the scripts that run tests by seed (tests/support/Seeds.h). Source it from the project's root.
source scripts/common.sh

# Plays the seeds from the first up to the second, and shows the last lines of each that fails. After a crash it goes on
# with the next. Lines that begin with "TALLY" are collected.
play_seeds() {
    local from=$1 end=$2 output status sound=1
    while ((from < end)); do
        status=0
        output=$(FIRST_SEED=$from END_SEED=$end timeout 1800 "$program" 2>&1) || status=$?
        grep '^TALLY ' <<<"$output" >"$tallies/$from"
        ((status)) || break
        sound=0
        awk 'function tell(i) { print seed ":"; for (i = count > 150 ? count - 150 : 0; i < count; ++i) print line[i]; seed = "" }
             /^\[ RUN / { sub(/.*Seed/, "Seed "); seed = $0; count = 0; next }
             /^\[       OK / { seed = "" }
             /^\[  FAILED / && seed { tell() }
             seed && !/: Failure$|^Failed$|^TALLY |^$/ { line[count++] = $0 }
             END { if (seed) { tell(); print "FAULT crashed, or hung within a frame" } }' <<<"$output"
        [[ $output == *'[  PASSED  ]'* ]] && break
        from=$(awk -v last=$((end - 1)) '/^\[ RUN / { sub(/.*Seed/, ""); last = $0 } END { print last + 1 }' <<<"$output")
    done
    ((sound))
}

# run_seeds PROGRAM FIRST COUNT BATCH builds the program, optimised or with FLAVOUR=check under the sanitizers, and deals
# the seeds out in batches to one process for each job. Then it sums up their lines "TALLY NUMBER NAME" by name.
run_seeds() {
    local flavour=${FLAVOUR:-play} first=$2 end=$(($2 + $3)) batch=$4 from status=0
    build "$flavour" "$1"
    export -f play_seeds
    export program=build/$flavour/$1 tallies
    tallies=$(mktemp -d)
    for ((from = first; from < end; from += batch)); do
        echo "$from" $((from + batch < end ? from + batch : end))
    done | xargs -P "${JOBS:-$(nproc)}" -n 2 bash -c 'play_seeds "$@"' - || status=1
    find "$tallies" -type f -exec cat {} + |
        awk '{ number = $2; sub(/^TALLY [0-9]+ /, ""); sum[$0] += number } END { for (name in sum) print sum[name], name }' |
        sort -k1,1nr -k2
    rm -r "$tallies"
    return $status
}
