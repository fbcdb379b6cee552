"""Prepares a PostgreSQL database for the game, and makes players' logins. Which server and which superuser, psql learns
from its usual environment (PGHOST, PGUSER, ...), so that no password stands in a command line."""
import base64
import hashlib
import hmac
import os
import secrets
import subprocess
import sys
import time
from pathlib import Path
from urllib.parse import quote

CONNECTIONS_A_LOGIN, LONGEST_NAME = 4, 63
LOCK_TIMEOUT, BETWEEN_TRIES = "55P03", 3  # seconds


def operator():
    """Debian's server knows its superuser by the system user "postgres", who may not be able to read this folder."""
    return {} if os.getuid() or {"PGHOST", "PGUSER"} & {*os.environ} else {
        "user": "postgres", "group": "postgres", "extra_groups": [], "cwd": "/"}


def sql(database, statements, **values):
    """Values are put in as :'name' (a text) or :"name" (an identifier). Returns what the statements print."""
    settings = [f"--set={name}={value}" for name, value in values.items()]
    done = subprocess.run(["psql", "-XqAt", "--set=ON_ERROR_STOP=1", *settings, "--dbname", database], text=True,
                          input="SET client_min_messages = warning;\n" + statements, capture_output=True, **operator())
    if done.returncode:
        raise SystemExit(done.stderr.strip())
    return done.stdout.strip()


def set_up(database):
    if not sql("postgres", "SELECT 1 FROM pg_database WHERE datname = :'name'", name=database):
        sql("postgres", """CREATE DATABASE :"name" TEMPLATE template0 ENCODING 'UTF8'""", name=database)
    files = sorted(Path(__file__).parent.glob("[0-9]_*.sql"))
    statements = "".join(file.read_text(encoding="utf-8") for file in files)
    waits = False
    while True:  # all games wait behind who waits for a table, so never for long
        try:
            return sql(database, f"\\set VERBOSITY verbose\nBEGIN; SET LOCAL lock_timeout = '1s';\n{statements}COMMIT; CALL cloud.mend();")
        except SystemExit as failure:
            if LOCK_TIMEOUT not in str(failure):
                raise
        if not waits:
            print("Somebody reads all tables, perhaps a backup. This goes on as soon as they are done.", file=sys.stderr)
        waits = True
        sql(database, "SELECT cloud.end_strangers()")
        time.sleep(BETWEEN_TRIES)


def verifier(password):
    """What the server keeps of a password (SCRAM-SHA-256). Made here, the password itself reaches no log."""
    salt, rounds = secrets.token_bytes(16), 4096
    salted = hashlib.pbkdf2_hmac("sha256", password.encode(), salt, rounds)
    stored = hashlib.sha256(hmac.digest(salted, b"Client Key", "sha256")).digest()
    salt, stored, server = (base64.b64encode(it).decode()
                            for it in (salt, stored, hmac.digest(salted, b"Server Key", "sha256")))
    return f"SCRAM-SHA-256${rounds}:{salt}${stored}:{server}"


def add_player(database, name, host):
    """Returns the address. A player who is there already gets a new password and keeps everything else."""
    if len(name.encode()) > LONGEST_NAME:
        raise SystemExit(f"A name has {LONGEST_NAME} bytes at most.")
    password = secrets.token_urlsafe(24)
    sql(database, f"""
        BEGIN;
        SELECT NOT EXISTS (SELECT FROM cloud.players WHERE login = :'name') AS is_new \\gset
        \\if :is_new
            CREATE ROLE :"name" LOGIN IN ROLE brisolo_player CONNECTION LIMIT {CONNECTIONS_A_LOGIN};
            ALTER ROLE :"name" SET statement_timeout = '10s';
            ALTER ROLE :"name" SET idle_in_transaction_session_timeout = '5s';
            ALTER ROLE :"name" SET temp_file_limit = '64MB';
            INSERT INTO cloud.players VALUES (:'name');
        \\endif
        ALTER ROLE :"name" PASSWORD '{verifier(password)}';
        COMMIT;""", name=name)
    return f"postgresql://{quote(name, safe='')}:{password}@{host}/{quote(database, safe='')}"


def remove_player(database, name):
    """What they have written stays, as that of anybody who plays no more."""
    sql(database, """
        BEGIN;
        DELETE FROM cloud.players WHERE login = :'name' RETURNING login \\gset
        DROP ROLE :"login";
        COMMIT;
        SELECT pg_terminate_backend(pid) FROM pg_stat_activity WHERE usename = :'name';""", name=name)
