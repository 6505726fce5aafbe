# Two real clients on one real server, for a test that sources this as `pair.sh PRESET [OPTION...]`. Who gets stuck
# fails, and ends the other too. Their numbers are those in which they come: Keeper1 and Keeper2.
preset=$1
shift
options=("$@")
export LC_ALL=C.UTF-8  # for the words that the scripts expect
data=$(mktemp -d)
trap 'kill $(jobs -p) 2>/dev/null || true; rm -rf "$data"' EXIT

# On a busy machine a screen comes later. The click itself waits for whatever holds taps up.
tap() { printf '%s\n' "wait $1" "click $1" 'advance 0.6'; }
enter() {
    printf '%s\n' 'wait within 3000 tapToStart' 'advance 0.4' 'click tapToStartButton' \
        'wait within 3000 scene GameMain' 'wait no jPopLoading/nestedCanvasGroup'
}
enter_nest() {
    enter
    answer_greeting CompGUIJPop_OfflineReward 'click getRewardButton'
    answer_greeting CompGUIPop_Attendance_Main back
}
answer_greeting() { # POPUP LINE: which closes it
    printf '%s\n' "wait $1" 'advance 1' 'wait no WaitingGo' 'wait no blockUI' "$2" "wait no $1" 'advance 1'
}
tell_server() { # ORDER
    exec 3<>"/dev/tcp/127.0.0.1/${address##*:}"
    printf 'POST /orders HTTP/1.1\r\nHost: server\r\nContent-Length: %d\r\n\r\n%s' "${#1}" "$1" >&3
    grep -q ' 200 ' <(head -n 1 <&3)
    exec 3>&-
}
play() { exec tools/run "$preset" "${options[@]}" --data "$data/$1" --join "$address" --drive "$data/$1.drive"; }

# meet ORDER...: the server begins with these orders, and both have been there once. On that first visit there is a
# story, which would cover all else.
meet() {
    local order orders=()
    for order; do orders+=(--order "$order"); done
    read -r address < <(exec "build/$preset/bin/localserver" --data "$data/server" --taught "${orders[@]}" </dev/null)
    for name in first second; do
        { printf '%s\n' 'wait downloadButton' 'advance 0.4' 'click downloadButton'; enter; } >"$data/$name.drive"
        (play "$name")
    done
    # Both have now been away long enough for a reward, however quick this machine is, and too briefly for a thief.
    tell_server 'advance 100'
}

# The first one comes when the second has left the picture $data/listens.png: what happens before that he would miss.
play_together() {
    play second &
    until [[ -e $data/listens.png ]]; do
        kill -0 $!
        sleep 0.2
    done
    play first &
    wait -n
    wait -n
}
