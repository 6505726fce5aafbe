#!/usr/bin/python3
"""make.py FOLDER: brings the pictures, sounds and tables in FOLDER up to date. Every build calls it.

What a program has made is kept in the user's cache under a hash of all that it was made from, so it runs only for
inputs that this machine has not seen. Any number of builds may call this at once.
"""
import fcntl
import hashlib
import os
import shutil
import subprocess
import sys
from contextlib import contextmanager
from pathlib import Path

HERE = Path(__file__).resolve().parent
CACHE = Path(os.environ.get("XDG_CACHE_HOME") or Path.home() / ".cache") / "dragons"
VERSIONS_KEPT = 8

# A folder beside this file: the program in it with its arguments, and where in FOLDER the result belongs.
WORKSHOPS = {
    "arsenal": (["arm.py"], "builtin"),
    "figures": (["draw.py", "--set"], "builtin"),
    "sound": (["sound.py", "build"], ""),
    "tables": (["derive.py"], ""),
    "tales": (["tell.py"], "builtin"),
    "wares": (["heap.py"], "builtin"),
}
# What a program reads outside its own folder.
CAST = ["tables/cast.py", "tables/sheet.py", "tables/design/cast/*"]
BORROWED = {"arsenal": [*CAST, "tables/duties.py", "tables/texts.py", "tables/design/roles.tsv",
                        "tables/design/arsenal/*", "../builtin/fx/effects.txt"],
            "figures": CAST,
            "tales": [*CAST, "tables/design/scenes.tsv", "figures/pen.py", "figures/features.py",
                      "../builtin/clips/figure.txt",
                      *(f"../builtin/pictures/{group}/*" for group in ("bg", "icon", "treasure"))],
            "wares": ["../builtin/pictures/icon/*", "../builtin/pictures/ui/frame_*"]}


@contextmanager
def locked(folder):
    folder.mkdir(parents=True, exist_ok=True)
    with open(folder / "lock", "w") as lock:
        fcntl.flock(lock, fcntl.LOCK_EX)
        yield


def files_in(folder):
    return sorted(file.relative_to(folder) for file in folder.rglob("*") if file.is_file())


def version_of(workshop):
    digest = hashlib.sha256(repr(WORKSHOPS[workshop]).encode())
    for pattern in [f"{workshop}/**/*", *BORROWED.get(workshop, [])]:
        for file in sorted(HERE.glob(pattern)):
            if file.suffix in (".py", ".svg", ".tsv", ".txt"):
                digest.update(repr((str(file.relative_to(HERE)), file.read_bytes())).encode())
    return digest.hexdigest()[:20]


def make(workshop, result):
    """The result appears whole or not at all: also not when somebody has changed what it is made from meanwhile."""
    print(f"Making {workshop}", flush=True)
    (program, *arguments), place = WORKSHOPS[workshop]
    draft = result.with_name("draft")
    shutil.rmtree(draft, ignore_errors=True)
    if subprocess.run([sys.executable, "-B", HERE / workshop / program, *arguments, draft / place]).returncode:
        sys.exit(f"{program} has failed")
    if version_of(workshop) == result.name:
        draft.rename(result)


def forget_oldest(shelf):
    old = shelf / "old"
    shutil.rmtree(old, ignore_errors=True)  # by a build that was interrupted here
    versions = sorted((entry for entry in shelf.iterdir() if entry.is_dir()), key=os.path.getmtime, reverse=True)
    for version in versions[VERSIONS_KEPT:]:
        shutil.rmtree(version.rename(old))


def install(result, folder, before):
    """Copies a result in place of the files before it. A game that runs meanwhile never reads half a file."""
    files = files_in(result)
    for file in files:
        (folder / file).parent.mkdir(parents=True, exist_ok=True)
        os.replace(shutil.copyfile(result / file, folder / "copy"), folder / file)
    for file in set(map(Path, before)) - set(files):
        (folder / file).unlink(missing_ok=True)
        if (folder / file).parent.exists() and not any((folder / file).parent.iterdir()):
            os.removedirs((folder / file).parent)
    return files


def update(workshop, folder):
    receipt = folder / f"{workshop}.txt"  # the version that is there, and its files
    installed, *files = (receipt.read_text() if receipt.exists() else "").split("\n")
    if version_of(workshop) == installed and all(os.path.exists(f"{folder}/{file}") for file in files):
        return
    shelf = CACHE / workshop
    with locked(shelf):
        while not (result := shelf / version_of(workshop)).exists():
            make(workshop, result)
        os.utime(result)
        forget_oldest(shelf)
        there = sorted({*files, *map(str, files_in(result))})  # what may lie there until all is copied
        receipt.write_text("\n".join(["unfinished", *there]))
        files = install(result, folder, there)
    receipt.write_text("\n".join([result.name, *map(str, files)]))


def main(folder):
    with locked(folder):
        for workshop in WORKSHOPS:
            update(workshop, folder)


if __name__ == "__main__":
    if len(sys.argv) != 2:
        sys.exit(__doc__)
    main(Path(sys.argv[1]))
