"""Prepares a PostgreSQL database for the game, and makes players' logins. Which server and which superuser, psql learns
from its usual environment (PGHOST, PGUSER, ...), so that no password stands in a command line."""
import base64
import hashlib
import hmac
import json
import os
import re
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


# This server may count its transactions anew. And the numbers of those who first signed in after the backup aren't given
# to others.
AFTER_A_RESTORE = """
    UPDATE cloud.documents SET tx = pg_current_xact_id();
    TRUNCATE cloud.changes;
    SELECT cloud.store(path, cloud.written(cloud.stored(path), 'merge', '{"UniqueIDDocName": {"$increment": 1000000}}'))
    FROM (VALUES ('UniqueIDRoot/UniqueIDDoc')) AS counter (path);"""


def set_up(database, restored=False):
    if not sql("postgres", "SELECT 1 FROM pg_database WHERE datname = :'name'", name=database):
        sql("postgres", """CREATE DATABASE :"name" TEMPLATE template0 ENCODING 'UTF8'""", name=database)
        print(f"The database {database} is new.", file=sys.stderr)
    elif sql(database, """SELECT 1 WHERE to_regnamespace('cloud') IS NULL AND (current_database() IN ('postgres', 'template1')
                              OR EXISTS (SELECT FROM pg_class WHERE relnamespace = 'public'::regnamespace))"""):
        raise SystemExit(f"The database {database} is there for something else.")
    tables, *functions = (file.read_text(encoding="utf-8") for file in sorted(Path(__file__).parent.glob("[0-9]_*.sql")))
    waits = False
    while True:  # all games wait behind who waits for a table, so never for long
        try:
            sql(database, "\\set VERBOSITY verbose\nSET lock_timeout = '1s';" + tables)
            break
        except SystemExit as failure:
            if LOCK_TIMEOUT not in str(failure):
                raise
        if not waits:
            print("The tables are in use, by a backup or by writes that wait for a lost standby. This goes on once that is over.",
                  file=sys.stderr)
        waits = True
        time.sleep(BETWEEN_TRIES)
    sql(database, f"BEGIN;{''.join(functions)}{AFTER_A_RESTORE if restored else ''}COMMIT; CALL cloud.mend();")


def restore_logins(backup):
    """Only where there are none: passwords may be new since the backup, and somebody may have been shut out."""
    if sql("postgres", """SELECT DISTINCT 1 FROM pg_auth_members JOIN pg_roles ON pg_roles.oid = roleid
                          WHERE rolname = 'brisolo_player' AND member IS DISTINCT FROM to_regrole('brisolo_gateway')"""):
        print("This server has its players' logins. They stay as they are.", file=sys.stderr)
    else:
        subprocess.run(["psql", "-Xq", "--dbname", "postgres"], stdin=backup, **operator())


def restore(database, backup):
    """What is there goes when all of the backup has been read, and not before."""
    fresh = database + " restored"
    sql("postgres", """DROP DATABASE IF EXISTS :"name"; CREATE DATABASE :"name" TEMPLATE template0 ENCODING 'UTF8'""", name=fresh)
    if subprocess.run(["pg_restore", "--exit-on-error", "--no-owner", "--no-privileges", "--dbname", fresh], stdin=backup, **operator()).returncode:
        sql("postgres", 'DROP DATABASE :"name"', name=fresh)
        raise SystemExit("The backup can't be read. Nothing has changed.")
    sql("postgres", 'DROP DATABASE IF EXISTS :"name" WITH (FORCE); ALTER DATABASE :"fresh" RENAME TO :"name"', name=database, fresh=fresh)
    set_up(database, restored=True)


def verifier(password):
    """What the server keeps of a password (SCRAM-SHA-256). Made here, the password itself reaches no log."""
    salt, rounds = secrets.token_bytes(16), 4096
    salted = hashlib.pbkdf2_hmac("sha256", password.encode(), salt, rounds)
    stored = hashlib.sha256(hmac.digest(salted, b"Client Key", "sha256")).digest()
    salt, stored, server = (base64.b64encode(it).decode()
                            for it in (salt, stored, hmac.digest(salted, b"Server Key", "sha256")))
    return f"SCRAM-SHA-256${rounds}:{salt}${stored}:{server}"


# The logins that add_player has made. After a restore one may be known to the server alone, or only to the documents.
LOGINS = """SELECT rolname FROM pg_roles JOIN pg_auth_members ON member = pg_roles.oid
            WHERE roleid = 'brisolo_player'::regrole AND rolname <> 'brisolo_gateway'"""


def add_player(database, name, host, player=None):
    """Returns the address. A player who is there already gets a new password and keeps everything else; who was removed gets
    it back with their number."""
    if not 0 < len(name.encode()) <= LONGEST_NAME or not name.isprintable() or name != name.strip():
        raise SystemExit(f"A name has 1 to {LONGEST_NAME} bytes, in one line and without blanks around it.")
    if not re.fullmatch(r"[^\s/@?#]+", host):
        raise SystemExit("A host is HOST or HOST:PORT, without anything around it.")
    password = secrets.token_urlsafe(24)
    print(sql(database, f"""
        BEGIN;
        SELECT cloud.refuse('nobody has played under this number') WHERE :'player' <> '' AND NOT EXISTS (
            SELECT FROM cloud.documents WHERE collection = cloud.world('LBDataNewTST') AND id = :'player'
                                           OR collection = concat('SaveUserDataRoot/', :'player', '/Data'));
        SELECT cloud.refuse('this is the number of ' || login) FROM cloud.players WHERE id = :'player' AND login <> :'name';
        SELECT cloud.refuse('on a device that both use, games would take them for ' || login) FROM cloud.players
        WHERE lower(replace(login, ' ', '.')) = lower(replace(:'name', ' ', '.')) AND login <> :'name';
        SELECT coalesce((SELECT concat(login, ' has been a player already, number ', coalesce(id, 'none yet'),
                                       '. This is a new password; the old one is void.')
                         FROM cloud.players WHERE login = :'name'), :'name' || ' is a new player.');
        SELECT NOT EXISTS (SELECT FROM pg_roles WHERE rolname = :'name') AS is_new \\gset
        \\if :is_new
            CREATE ROLE :"name" IN ROLE brisolo_player CONNECTION LIMIT {CONNECTIONS_A_LOGIN};
            ALTER ROLE :"name" SET statement_timeout = '10s';
            ALTER ROLE :"name" SET idle_in_transaction_session_timeout = '5s';
            ALTER ROLE :"name" SET temp_file_limit = '64MB';
        \\endif
        SELECT cloud.refuse('this login is not for playing') WHERE :'name' NOT IN ({LOGINS});
        INSERT INTO cloud.players VALUES (:'name', nullif(:'player', ''))
        ON CONFLICT (login) DO UPDATE SET id = coalesce(excluded.id, players.id);
        ALTER ROLE :"name" LOGIN PASSWORD '{verifier(password)}';
        COMMIT;""", name=name, player="" if player is None else player), file=sys.stderr)
    return f"postgresql://{quote(name, safe='')}:{password}@{host}/{quote(database, safe='')}"


def remove_player(database, name):
    """What they have written stays, as that of anybody who plays no more. Returns the number under which it lies."""
    return sql(database, f"""
        BEGIN;
        SELECT cloud.refuse('there is no such player') WHERE :'name' NOT IN ({LOGINS} UNION SELECT login FROM cloud.players);
        DELETE FROM cloud.players WHERE login = :'name' RETURNING id;
        DROP ROLE IF EXISTS :"name";
        COMMIT;
        SELECT count(pg_terminate_backend(pid)) AS ended FROM pg_stat_activity WHERE usesysid IS NOT NULL AND usename IS NULL \\gset
        """, name=name)


def players(database):
    """Each with their number, and the day on which they wrote last."""
    return sql(database, "SELECT coalesce(id, '-'), coalesce(day::text, '-'), login FROM cloud.players ORDER BY length(id), id, login")


INBOX, PLATFORMS = "FBLeaderBoardNew/LeaderBoard/Inbox", ("Android", "IOS")
TICKS_UNTIL_1970 = 621_355_968_000_000_000  # as games count time, from the year 1


def commit(database, writes):
    sql(database, "SELECT door.commit(:'writes', '[]')", writes=json.dumps(writes))


def announce(database, text, version):
    """To each platform's players. Returns the number by which it can be withdrawn."""
    if not text.strip() or not re.fullmatch(r"[0-9]+(\.[0-9]+)*", version):
        raise SystemExit("First comes a version, like 1.3, and then a text.")
    number = TICKS_UNTIL_1970 + time.time_ns() // 100
    commit(database, [{"kind": "set", "path": f"{INBOX}/{number + place}", "fields": {
        "messageSendTime": number + place, "messageText": text.replace("\n", "\\n"), "messageRewardData": [],
        "sendTo": [platform], "claimedBy": [], "version": version}} for place, platform in enumerate(PLATFORMS)])
    return number


def withdraw(database, number):
    paths = [f"{INBOX}/{number + place}" for place in range(len(PLATFORMS))]
    if "" in (sql(database, "SELECT cloud.stored(:'path')", path=path) for path in paths):
        raise SystemExit("There is no such message.")
    commit(database, [{"kind": "remove", "path": path} for path in paths])
