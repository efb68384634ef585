#!/usr/bin/env bash
# Serves build/content to this machine, as a content server would: tools/serve.sh [PORT], 8047 unless given. Then start
# the game with ./run --content http://127.0.0.1:8047, and it downloads pictures like a small installation. Ctrl+C stops
# the server. tools/serving.md explains how to serve players.
set -eu
port=${1:-8047}
source "$(dirname "$0")/setup.sh"
[[ $port =~ ^[0-9]+$ ]] || usage "$port"
install_missing "${packages[@]}" "${content_packages[@]}" nginx-light
build "${PRESET:-run}" content || exit 1
folder=$(mktemp -d)
trap 'rm -rf "$folder"' EXIT
cat >"$folder/nginx.conf" <<END
daemon off;
$([[ $EUID != 0 ]] || echo "user root;") # nginx's own user may not enter root's folders
pid $folder/pid;
error_log stderr;
events {}
http {
    access_log /dev/stdout;
    client_body_temp_path $folder/body;
    proxy_temp_path $folder/proxy;
    fastcgi_temp_path $folder/fastcgi;
    uwsgi_temp_path $folder/uwsgi;
    scgi_temp_path $folder/scgi;
    sendfile on;
    server {
        listen 127.0.0.1:$port;
        root $PWD/build/content;
        location = /pictures/index.txt {
            gzip on;
            gzip_types text/plain;
        }
    }
}
END
say "http://127.0.0.1:$port serves $(du -sh build/content | cut -f1) of content"
PATH=$PATH:/usr/sbin nginx -p "$folder" -c "$folder/nginx.conf" -e stderr
