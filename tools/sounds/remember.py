"""remember.py BUILD LIST COMMAND...: what ccache is for code, for sounds.

The command writes below assets_made in the folder it runs in. It only runs when no checkout on this machine has run it
on the same files yet (LIST names them, between semicolons); what it made is then brought into BUILD."""
import fcntl
import filecmp
import hashlib
import os
import shutil
import subprocess
import sys
import time
from pathlib import Path

SOURCE = str(Path(__file__).resolve().parents[2])
CACHE = Path(os.environ.get("XDG_CACHE_HOME") or Path.home() / ".cache") / "brisolo/sounds"
KEPT = 14 * 86400  # seconds


def made_by(command, files, build):
    key = hashlib.sha256(" ".join(command).replace(str(build), "").replace(SOURCE, "").encode())
    for file in files:
        key.update(file.replace(SOURCE, "").encode() + hashlib.sha256(Path(file).read_bytes()).digest())
    folder = CACHE / key.hexdigest()[:32]
    folder.mkdir(parents=True, exist_ok=True)
    with open(folder / "lock", "w") as lock:
        fcntl.flock(lock, fcntl.LOCK_EX)
        if not (folder / "done").exists():
            shutil.rmtree(folder / "assets_made", ignore_errors=True)
            if failure := subprocess.run(command, cwd=folder).returncode:
                sys.exit(failure)
        (folder / "done").touch()
    return folder / "assets_made"


def bring(made, target):
    for file in made.rglob("*.*"):
        copy = target / file.relative_to(made)
        if not copy.exists() or not filecmp.cmp(file, copy, shallow=False):
            copy.parent.mkdir(parents=True, exist_ok=True)
            shutil.copyfile(file, copy.with_suffix(".new"))
            copy.with_suffix(".new").replace(copy)
            for other in {".wav", ".ogg"} - {file.suffix}:  # what has grown longer is packed
                copy.with_suffix(other).unlink(missing_ok=True)


def forget_old():
    for done in CACHE.glob("*/done"):
        if done.stat().st_mtime < time.time() - KEPT:
            shutil.rmtree(done.parent, ignore_errors=True)


if __name__ == "__main__":
    build, listed, *command = sys.argv[1:]
    bring(made_by(command, Path(listed).read_text().strip().split(";"), Path(build)), Path(build) / "assets_made")
    forget_old()
