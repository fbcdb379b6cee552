"""How the tools write: a running game, or another build, may be reading the same files."""
import os
from contextlib import contextmanager


@contextmanager
def replacing(file):
    """Gives a path to write to. What stood in the file is there until that is complete."""
    file.parent.mkdir(parents=True, exist_ok=True)
    fresh = file.with_name(f"{file.name}.{os.getpid()}.new")
    try:
        yield fresh
        fresh.replace(file)
    finally:
        fresh.unlink(missing_ok=True)


def write(file, text):
    """Leaves alone what says the same already, so that nothing is made from it anew."""
    if file.exists() and file.read_bytes() == text.encode():
        return
    with replacing(file) as fresh:
        fresh.write_bytes(text.encode())
