"""A PostgreSQL server to be thrown away, for the tests and the load tool. It runs as an unprivileged user in a folder of
its own, trusts whoever can reach the socket in there, and also listens on this machine with TLS and passwords."""
import os
import re
import shutil
import socket
import subprocess
import tempfile
import time
from pathlib import Path
from urllib.parse import quote

import database

OPERATOR, TEMPLATE, PREFIX = "operator", "prepared", "brisolo-server-"
PASSWORD = "only for tests"  # of all players
LONGEST_LIFE = "2h"  # of one that nobody stops


def find_programs():
    """Debian keeps the server's off the path, and wraps psql in something slower than most calls."""
    folder = subprocess.check_output(["pg_config", "--bindir"], text=True).strip()
    os.environ["PATH"] = folder + os.pathsep + os.environ["PATH"]


def unprivileged(folder):
    return {"cwd": folder, **({"user": "nobody", "group": "nogroup", "extra_groups": []} if os.getuid() == 0 else {})}


def free_port():
    with socket.socket() as probe:
        probe.bind(("127.0.0.1", 0))
        return probe.getsockname()[1]


def new_folder():
    """And what to start programs with in there."""
    find_programs()
    folder = Path(tempfile.mkdtemp(prefix=PREFIX))
    if os.getuid() == 0:
        shutil.chown(folder, "nobody")
    return folder, {"check": True, "capture_output": True, **unprivileged(folder)}


def launch(folder, settings):
    (folder / "port").write_text(str(free_port()))
    use(folder)
    settings = {"port": os.environ["PGPORT"], "listen_addresses": "127.0.0.1", "unix_socket_directories": folder,
                "ssl": "on", **settings}
    with open(folder / "log", "w") as log:
        subprocess.Popen(["timeout", "--signal=QUIT", LONGEST_LIFE, "postgres", "-D", "data",
                          *(f"--{name}={value}" for name, value in settings.items())], stdin=subprocess.DEVNULL,
                         stdout=log, stderr=log, start_new_session=True, **unprivileged(folder))
    give_up = time.monotonic() + 60
    while subprocess.run(["pg_isready", "-qd", "postgres"]).returncode:
        if time.monotonic() > give_up:
            raise SystemExit("The server doesn't start:\n" + (folder / "log").read_text())
        time.sleep(.1)


def start(settings):
    """Returns its folder. The database TEMPLATE is set up."""
    folder, quietly = new_folder()
    subprocess.run(["initdb", "--no-sync", "--locale=C", "-E", "UTF8", "-U", OPERATOR, "data"], **quietly)
    subprocess.run(["openssl", "req", "-x509", "-newkey", "ec", "-pkeyopt", "ec_paramgen_curve:P-256", "-nodes", "-subj",
                    "/CN=localhost", "-keyout", "data/server.key", "-out", "data/server.crt"], **quietly)
    (folder / "data/pg_hba.conf").write_text("local all,replication all trust\n"
                                             "hostssl all +brisolo_player 127.0.0.1/32 scram-sha-256\n")
    launch(folder, settings)
    try:
        database.set_up(TEMPLATE)
    except SystemExit:
        stop(folder)
        raise
    return folder


def start_standby(settings):
    """Of the server that is in use, for which writes wait from now on."""
    folder, quietly = new_folder()
    subprocess.run(["pg_basebackup", "-D", "data", "-R", "--checkpoint=fast"], **quietly)
    database.sql("postgres", "ALTER SYSTEM SET synchronous_standby_names = '*'")
    database.sql("postgres", "SELECT pg_reload_conf()")
    launch(folder, settings)
    return folder


def stop(folder):
    find_programs()
    if folder.is_dir():
        subprocess.run(["pg_ctl", "stop", "-D", "data", "-m", "immediate"], capture_output=True,
                       **unprivileged(folder))
        shutil.rmtree(folder)


def use(folder):
    os.environ.update(PGHOST=str(folder), PGPORT=(folder / "port").read_text(), PGUSER=OPERATOR)


def address(name):
    """The operator's; with "&user=NAME" behind it, a player's."""
    return f"postgresql:///{name}?host={os.environ['PGHOST']}&port={os.environ['PGPORT']}&user={OPERATOR}"


def start_gateway(folder, name, program, server=None):
    """Returns it, and what players' addresses begin with when they go through it."""
    port, certificate = free_port(), folder / "data/server.crt"
    gateway = subprocess.Popen([program, str(port), certificate, folder / "data/server.key", "localhost"], text=True,
                               stdout=subprocess.PIPE, env={**os.environ,
                                                            "BRISOLO_CLOUD": (server or address(name)) + "&user=brisolo_gateway"})
    if not gateway.stdout.readline():
        raise SystemExit("The gateway doesn't start.")
    return gateway, f"postgresql://localhost:{port}/{name}?sslrootcert={certificate}&password={quote(PASSWORD)}"


def add_logins(name, logins):
    """Logins belong to the whole server, and tests run side by side."""
    database.sql("postgres", """
        SELECT pg_advisory_lock(1);
        SELECT format('CREATE ROLE %I LOGIN PASSWORD %L IN ROLE brisolo_player', login, :'password')
        FROM string_to_table(:'logins', ',') AS login
        WHERE NOT EXISTS (SELECT FROM pg_roles WHERE rolname = login) \\gexec
        \\connect :"name"
        INSERT INTO cloud.players SELECT string_to_table(:'logins', ',') ON CONFLICT DO NOTHING""",
                 name=name, logins=",".join(logins), password=database.verifier(PASSWORD))


def accounts_in(script):
    named = re.findall(r'^(?:signed-in|account) +(?:"([^"]+)"|(\S+))', script, re.MULTILINE)
    return {"Maya Cook", "Ann", "Tom", "Eve", "Ann0", "Ann1", "Ann2", *(quoted or plain for quoted, plain in named)}


def run(folder, command, gateway):
    """With BRISOLO_TEST_SERVER naming a fresh database, which has a login for each account of the command's scripts. Where
    there is a gateway's program, players come through it, at BRISOLO_TEST_GATEWAY."""
    find_programs()
    use(folder)
    name = f"test_{os.getpid()}"
    scripts = [Path(it).read_text(encoding="utf-8") for it in command if it.endswith(".txt")]
    settings = (Path(__file__).parent / "4_rights.sql").read_text()  # those on the database aren't copied
    if scripts:  # they are played on days of their own
        settings += "CREATE OR REPLACE FUNCTION cloud.is_past(sent bigint) RETURNS boolean LANGUAGE sql STABLE RETURN true"
    database.sql("postgres", f"CREATE DATABASE {name} TEMPLATE {TEMPLATE} STRATEGY file_copy;\n\\connect {name}\n{settings}")
    add_logins(name, accounts_in("\n".join(scripts)))
    addresses = {"BRISOLO_TEST_SERVER": address(name), "PGDATABASE": name}
    if gateway:
        running, addresses["BRISOLO_TEST_GATEWAY"] = start_gateway(folder, name, gateway)
    outcome = subprocess.run(command, env={**os.environ, **addresses})
    if gateway:
        running.kill()
        running.wait()
    database.sql("postgres", f"DROP DATABASE {name} WITH (FORCE)")
    return outcome.returncode
