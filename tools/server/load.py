"""Fills a throw-away server with made-up players, has load.cpp play them, and tells what that costs the server."""
import os
import subprocess
from pathlib import Path

import database
import scratch

MOST_IDLE_OF_A_FULL_MACHINE = .05
SMALL_WORLD, TEAM_SIZE, FIELDS_OF_A_USER = 10_000, 25, 88

# The first players are in teams and have documents of full size. One in 5,000 of the rest lives in a rare country.
USERS = """
    INSERT INTO cloud.documents (collection, id, body, tx, "ReachLevel", "LastUpdateTime", "Country", "DisplayName", "TeamID")
    SELECT cloud.world('LBDataNewTST'), n,
           format('{"ID":"%s","DisplayName":"Chef%s","Country":"%s","ReachLevel":%s,"TeamID":"%s","LastUpdateTime":%s%s}',
                  n, n, country, level, team, n, CASE WHEN team <> '' OR level > 1490 THEN rest END)::json,
           pg_current_xact_id(), level, n, country, 'Chef' || n, team
    FROM (SELECT string_agg(format(',"AFieldOfTheUser%s":""', field), '') AS rest
          FROM generate_series(7, :fields) AS field) AS padding,
         LATERAL (SELECT n, (1 + 1500 * random() ^ 3)::int AS level,
                         CASE WHEN n % 5000 = 0 THEN 'Tuvalu' ELSE 'Country ' || n % 40 END AS country,
                         CASE WHEN n <= :in_teams THEN ((n - 1) / :team_size + 1)::text ELSE '' END AS team
                  FROM generate_series(:first, :last) AS n) AS made_up;
    VACUUM ANALYZE cloud.documents;"""
TEAMS = """
    SELECT cloud.store(cloud.world('LBTeam/' || "TeamID"), json_build_object(
        'TeamID', "TeamID", 'Leader', min(id), 'TeamName', 'Team ' || "TeamID", 'TeamType', 'Public', 'Member', count(*),
        'TeamScore', sum("ReachLevel"), 'TeamUserIDs', string_agg(id, ',')))
    FROM cloud.documents WHERE "TeamID" <> '' GROUP BY "TeamID";
    UPDATE cloud.players SET id = substr(login, 2);"""


def fill(first, last):
    database.sql(scratch.TEMPLATE, USERS, first=first, last=last, in_teams=SMALL_WORLD, team_size=TEAM_SIZE,
                 fields=FIELDS_OF_A_USER)


def processor_seconds(server):
    """Of a program and all its processes."""
    ticks = 0
    for process in [server, *Path(f"/proc/{server}/task/{server}/children").read_text().split()]:
        try:
            ticks += sum(map(int, Path(f"/proc/{process}/stat").read_text().rpartition(")")[2].split()[11:15]))
        except OSError:  # it has just ended
            pass
    return ticks / os.sysconf("SC_CLK_TCK")


def idle_seconds():
    """Of all processors together, waiting for the disk included."""
    return sum(map(int, Path("/proc/stat").read_text().split()[4:6])) / os.sysconf("SC_CLK_TCK")


def keep_priority(processes):
    """What "nice" says counts within a session only, and the server has one of its own."""
    for group in (Path(f"/proc/{process}/autogroup") for process in processes):
        if group.exists():
            group.write_text(str(os.nice(0)))


def play_online(measured, program, players, asked):
    """The program prints one line when all are connected, and one when the time is over."""
    def cores():
        return {name: processor_seconds(process) for name, process in {**measured, "games": games.pid}.items()}

    command = [*program, "online", str(players), str(asked.seconds), str(TEAM_SIZE), str(asked.open_chats)]
    with subprocess.Popen(command, stdout=subprocess.PIPE, text=True) as games:
        games.stdout.readline()
        before, idle = cores(), idle_seconds()
        figures = games.stdout.readline().rstrip()
        if not figures:
            raise SystemExit("The games didn't get through.")
        used = [f"{(seconds - before[name]) / asked.seconds:.2f} cores of the {name}" for name, seconds in cores().items()]
        idle = (idle_seconds() - idle) / asked.seconds
        print("; ".join([figures, *used]), flush=True)
        if idle < os.cpu_count() * MOST_IDLE_OF_A_FULL_MACHINE:
            print("    No core was idle: these figures tell more of the games, and of other work here, than of the server.", flush=True)


def measure(asked):
    most = max(asked.online, default=1)
    folder = scratch.start({"shared_buffers": "512MB", "max_connections": 100 if asked.gateway else most + 20, "max_wal_size": "4GB"})
    measured, gateway = {"server": (folder / "data/postmaster.pid").read_text().split()[0]}, None
    keep_priority(["self", measured["server"]])
    try:
        program = [asked.program, scratch.address(scratch.TEMPLATE)]
        scratch.add_logins(scratch.TEMPLATE, [f"p{number}" for number in range(1, most + 1)])
        fill(1, SMALL_WORLD)
        database.sql(scratch.TEMPLATE, TEAMS)
        print(f"{SMALL_WORLD} users:", flush=True)
        subprocess.run([*program, "world"], check=True)
        fill(SMALL_WORLD + 1, asked.users)
        database.sql(scratch.TEMPLATE, "CHECKPOINT")
        print(f"{max(SMALL_WORLD, asked.users)} users:", flush=True)
        subprocess.run([*program, "lists"], check=True)
        if asked.gateway:
            gateway, program[1] = scratch.start_gateway(folder, scratch.TEMPLATE, asked.gateway)
            measured["gateway"] = gateway.pid
        for players in asked.online:
            play_online(measured, program, players, asked)
    finally:
        if gateway:
            gateway.kill()
        scratch.stop(folder)
