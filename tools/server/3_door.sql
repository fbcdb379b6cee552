-- All that a game calls. These functions run with the operator's rights and apply the rules themselves: under row-level
-- security the planner would no longer filter by the indexes.
CREATE SCHEMA IF NOT EXISTS door;

-- Who is calling. The gateway asks for all its players, and names them with each question; what another login has in that
-- setting counts for nothing.
CREATE OR REPLACE FUNCTION cloud.login() RETURNS name LANGUAGE sql STABLE
    RETURN CASE session_user WHEN 'brisolo_gateway' THEN current_setting('door.player')::name ELSE session_user END;

-- Their user id: '' before their first sign-in, null for the operator.
CREATE OR REPLACE FUNCTION cloud.caller(OUT me text, OUT login name) LANGUAGE plpgsql STABLE AS $$
BEGIN
    login := cloud.login();
    SELECT coalesce(id, '') INTO me FROM cloud.players WHERE players.login = caller.login;
    IF me IS NULL AND NOT pg_has_role(session_user, current_user, 'MEMBER') THEN
        RAISE invalid_authorization_specification USING MESSAGE = 'this login is no player here';
    END IF;
END $$;

-- ------------------------------------------------------------------ Reading

-- No row: refused. A row without a body: missing.
CREATE OR REPLACE FUNCTION cloud.read(me text, path text) RETURNS TABLE (id text, body json, version bigint)
LANGUAGE plpgsql STABLE AS $$
DECLARE
    friends text[];
BEGIN
    id := cloud.id_of(path);
    SELECT it.body, cloud.version_of(it.tx), it.readers INTO body, version, friends FROM cloud.documents AS it
    WHERE it.collection = cloud.collection_of(path) AND it.id = cloud.id_of(path);
    version := coalesce(version, 0);
    IF path ^@ 'TestTime/' THEN
        body := json_build_object('myTimestamp', cloud.microseconds());
    END IF;
    IF me IS NULL OR (me = ANY (cloud.readers_now(path, CASE WHEN body IS NULL THEN ARRAY[me] ELSE friends END))) IS NOT FALSE THEN
        RETURN NEXT;
    END IF;
END $$;

CREATE OR REPLACE FUNCTION door.get(paths json) RETURNS TABLE (id text, body json, version bigint, path text)
LANGUAGE plpgsql STABLE SECURITY DEFINER SET search_path = pg_catalog, pg_temp AS $$
DECLARE
    me text := (cloud.caller()).me;
BEGIN
    RETURN QUERY SELECT it.*, asked FROM json_array_elements_text(paths) AS asked, cloud.read(me, asked) AS it;
END $$;

-- A query is {"collection", "filters": [{"kind", "field", "text" or "number"}], "orders": [field], "most"}. Only what an
-- index answers is offered. With "counted" the answer is a single {"count"}.
CREATE OR REPLACE FUNCTION cloud.search(me text, sight text, query jsonb) RETURNS TABLE (id text, body json, version bigint)
LANGUAGE plpgsql STABLE AS $$
DECLARE
    numbers text[] := '{ReachLevel, LastUpdateTime, TeamScore}';
    texts text[] := '{Country, DisplayName, TeamName, TeamID}';
    most integer := nullif((query->>'most')::integer, 0);
    narrow boolean := most <= 1000;
    conditions text := CASE sight WHEN 'own' THEN ' AND id = $2' WHEN 'shared' THEN ' AND readers @> ARRAY[$2]' ELSE '' END;
    orders text := '';
    filter jsonb;
    field text;
BEGIN
    IF jsonb_array_length(query->'filters') > 10 OR jsonb_array_length(query->'orders') > 10 THEN
        PERFORM cloud.refuse('no game asks for so much at once');  -- planning it could take minutes, and can't be ended
    END IF;
    FOR filter IN SELECT jsonb_array_elements(query->'filters') LOOP
        field := filter->>'field';
        IF filter->>'kind' = 'equal' AND field = ANY (texts) THEN
            conditions := conditions || format(' AND %I = %L', field, filter->>'text');
        ELSIF filter->>'kind' = 'greater' AND field = ANY (numbers) THEN
            conditions := conditions || format(' AND %I > %L', field, (filter->>'number')::bigint);
        ELSIF filter->>'kind' = 'contains' AND (me IS NULL OR sight = 'own') THEN
            conditions := conditions || format(' AND body::jsonb->%L @> %L', field, jsonb_build_array(filter->'text'));
        ELSE
            PERFORM cloud.refuse('no index answers this query');
        END IF;
        narrow := narrow OR field IN ('DisplayName', 'TeamID', 'LastUpdateTime');
    END LOOP;
    FOR field IN SELECT jsonb_array_elements_text(query->'orders') LOOP
        IF (field = ANY (numbers)) IS NOT TRUE THEN
            PERFORM cloud.refuse('no index answers this query');
        END IF;
        conditions := conditions || format(' AND %I IS NOT NULL', field);
        orders := orders || format('%I DESC, ', field);
    END LOOP;
    IF query->'counted' = 'true' THEN
        RETURN QUERY EXECUTE 'SELECT ''count'', json_build_object(''count'', count(*)), 0::bigint FROM'
                             ' (SELECT FROM cloud.documents WHERE collection = $1' || conditions ||
                             ' LIMIT least($3, 100000)) AS found'
                     USING query->>'collection', me, most;
        RETURN;
    END IF;
    IF me IS NOT NULL AND cloud.kind_of(query->>'collection') = 'user' AND narrow IS NOT TRUE THEN
        PERFORM cloud.refuse('there are too many users to read them all');
    END IF;
    RETURN QUERY EXECUTE 'SELECT id COLLATE "default", body, cloud.version_of(tx) FROM cloud.documents AS it'
                         ' WHERE collection = $1' || conditions || ' ORDER BY ' || orders || 'it.id LIMIT $3'
                 USING query->>'collection', me, most;
END $$;

-- Null for what no game asks: a number of ten characters can become a text of 131,072.
CREATE OR REPLACE FUNCTION cloud.question(asked jsonb) RETURNS jsonb LANGUAGE sql IMMUTABLE
    RETURN CASE WHEN NOT jsonb_path_exists(asked, 'strict $.** ? (@.type() == "number" && (@.floor() != @ || @.abs() > 9.3e18))')
                THEN asked END;

CREATE OR REPLACE FUNCTION door.find(query jsonb) RETURNS TABLE (id text, body json, version bigint)
LANGUAGE plpgsql STABLE SECURITY DEFINER SET search_path = pg_catalog, pg_temp AS $$
DECLARE
    me text := (cloud.caller()).me;
    sight text := cloud.sight(me, cloud.question(query)->>'collection');
BEGIN
    IF sight IS NULL THEN
        PERFORM cloud.refuse('not allowed');
    END IF;
    RETURN QUERY SELECT * FROM cloud.search(me, sight, query);
END $$;

-- ------------------------------------------------------------------ Listening

-- A listener begins with all that it asks for (door.news), and from then on lives on what is written (door.changes).
--
-- Transactions don't commit in the order of their numbers, so a mark holds a snapshot: the next changes are what that
-- couldn't see. The functions are stable, so all their statements see the one snapshot that they hand out. Its last number
-- is that of the changes' file: after a restore they have another.
CREATE OR REPLACE FUNCTION cloud.mark(me text) RETURNS text LANGUAGE sql STABLE
    RETURN concat(me, ' ', cloud.microseconds() / 1000000, ' ', pg_current_snapshot(), ' ', pg_relation_filenode('cloud.changes'));

-- A watch is a query, perhaps with an "id". Its documents are followed by a row without an id that has the mark; one that
-- is refused gets no rows.
CREATE OR REPLACE FUNCTION door.news(watches jsonb) RETURNS TABLE (id text, body json, version bigint, watch integer, mark text)
LANGUAGE plpgsql STABLE SECURITY DEFINER SET search_path = pg_catalog, pg_temp AS $$
DECLARE
    me text := (cloud.caller()).me;
    asked jsonb;
    sight text;
    told integer := 0;
BEGIN
    FOR place IN 0 .. jsonb_array_length(watches) - 1 LOOP
        EXIT WHEN told > 4000000;  -- the gateway hands on no more than 16 MB at once. The rest comes with the next question
        asked := cloud.question(watches->place);
        sight := cloud.sight(me, asked->>'collection');
        CONTINUE WHEN sight IS NULL;
        IF asked ? 'id' THEN
            RETURN QUERY SELECT *, place, NULL FROM cloud.read(me, concat(asked->>'collection', '/', asked->>'id'));
            CONTINUE WHEN NOT FOUND;
            told := told + coalesce(octet_length(cloud.stored(concat(asked->>'collection', '/', asked->>'id'))::text), 0);
        ELSE
            BEGIN
                RETURN QUERY SELECT *, place, NULL FROM cloud.search(me, sight, asked);
            EXCEPTION WHEN insufficient_privilege THEN
                CONTINUE;  -- the other watches are still served
            END;
        END IF;
        watch := place;
        mark := cloud.mark(me);
        RETURN NEXT;
    END LOOP;
END $$;

-- What games ask for all the time, so it has to be cheap: one query, as each costs a process that has slept more than the
-- rows do. The player's own record comes whole: a game may not have it yet, and must hear at once of being taken into a
-- team. A row without a place has the new mark for its id; without one too much was missed, and all listeners begin afresh.
CREATE OR REPLACE FUNCTION door.changes(mark text, listened text[])
RETURNS TABLE (id text, fields json, version bigint, since bigint, place integer)
LANGUAGE plpgsql STABLE SECURITY DEFINER SET search_path = pg_catalog, pg_temp AS $$
DECLARE
    last text[] := string_to_array(mark, ' ');  -- user, time, snapshot, table
    seen pg_snapshot := last[3];
    now bigint := cloud.microseconds() / 1000000;
BEGIN
    RETURN QUERY
        WITH asking AS MATERIALIZED (
            SELECT caller.me FROM (SELECT coalesce((SELECT players.id FROM cloud.players WHERE login = cloud.login()),
                                                   (cloud.caller()).me) AS me OFFSET 0) AS caller
            WHERE coalesce(caller.me, '') = last[1] AND last[2]::bigint > now - 500
              AND coalesce(last[4] = pg_relation_filenode('cloud.changes')::text, true)
              AND pg_snapshot_xmax(seen) <= pg_snapshot_xmax(pg_current_snapshot())),  -- else it is a lost server's
        missed AS MATERIALIZED (
            SELECT it.*, it.id = me AND it.collection = cloud.world('LBDataNewTST') AS own, listener.place
            FROM asking, cloud.changes AS it,
                 LATERAL (SELECT coalesce(array_position(listened, it.collection),
                                          array_position(listened, it.collection || '/' || it.id)) AS place) AS listener
            WHERE it.tx >= pg_snapshot_xmin(seen) AND it.tx < pg_snapshot_xmax(pg_current_snapshot())  -- two bounds, or the
              AND NOT pg_visible_in_snapshot(it.tx, seen)                                   -- planner wouldn't take the index
              AND (it.readers IS NULL OR me IS NULL OR me = ANY (it.readers)) AND listener.place IS NOT NULL),
        told AS MATERIALIZED (SELECT me FROM asking WHERE (SELECT coalesce(sum(bytes), 0) FROM missed) < 4000000)
        (SELECT it.id, CASE WHEN own THEN cloud.stored(collection || '/' || it.id) ELSE it.fields END, cloud.version_of(tx),
                CASE WHEN own THEN 0 ELSE it.since END, it.place FROM told, missed AS it ORDER BY tx)
        UNION ALL
        SELECT cloud.mark(me), NULL, NULL, NULL, NULL FROM told;
END $$;

-- ------------------------------------------------------------------ Writing

-- What a player's batch costs the others follows from the bytes that its writes read and write in turn. Each document
-- costs as much as 2,000 more, also one that is only compared. Others may wait for whoever writes, so a batch has a bound;
-- what is written lies on the disk, so a day has one, too.
CREATE OR REPLACE FUNCTION cloud.weight(writes json, conditions json) RETURNS bigint LANGUAGE plpgsql STABLE AS $$
BEGIN
    RETURN (SELECT coalesce(sum(times * (coalesce(octet_length(cloud.stored(name)::text), 0) + added + 2000)), 0)
            FROM (SELECT one->>'path' AS name, count(*) AS times, coalesce(sum(octet_length(one->>'fields')), 0) AS added
                  FROM json_array_elements(writes) AS one GROUP BY name) AS document)
         + json_array_length(conditions) * 2000;
END $$;

-- What must still be the same when a batch is stored: its documents' versions. A team has a new one when somebody comes or goes.
CREATE OR REPLACE FUNCTION cloud.standing(paths text[]) RETURNS text LANGUAGE plpgsql STABLE AS $$
BEGIN
    RETURN (SELECT string_agg(coalesce(tx::text, ''), ';' ORDER BY place) FROM unnest(paths) WITH ORDINALITY AS it (path, place)
            LEFT JOIN cloud.documents ON collection = cloud.collection_of(path) AND id = cloud.id_of(path));
END $$;

-- What a batch makes of its documents. All of that is worked out, and refused, from one look at the cloud while nobody has
-- to wait; `seen` and `standing` tell what it follows from.
CREATE OR REPLACE FUNCTION cloud.outcome(me text, writes json, conditions json,
                                         OUT made cloud.documents[], OUT news cloud.changes[], OUT seen text[], OUT standing text)
LANGUAGE plpgsql STABLE AS $$
DECLARE
    paths text[] := '{}';
    bodies json[] := '{}';
    batch jsonb;
    it json;
    path text;
    place integer;
    version bigint;
    outdated boolean := false;  -- a team, its chat and others' records may change without end: that only matters to the rules
    room integer := 20000 - 1000 * (SELECT greatest(extract(epoch FROM max(calm_at) - now()), 0) FROM cloud.players WHERE id = me);
BEGIN
    FOR it IN SELECT json_array_elements(conditions) LOOP
        SELECT found_now.version INTO version FROM cloud.read(me, it->>'path') AS found_now;
        outdated := outdated OR version IS DISTINCT FROM (it->>'version')::bigint;
        IF version IS NULL THEN
            PERFORM cloud.refuse('not allowed');
        ELSIF outdated AND (it->>'path' ~ ('/LB(Team|Chat|DataNewTST/(?!' || me || '$))')) IS NOT TRUE THEN
            PERFORM cloud.refuse('changed meanwhile');
        END IF;
        seen := seen || (it->>'path');
    END LOOP;

    FOR it IN SELECT json_array_elements(writes) LOOP
        path := it->>'path';
        CONTINUE WHEN path ^@ 'TestTime/';  -- the clock answers for it
        place := array_position(paths, path);
        IF place IS NULL THEN
            paths := paths || path;
            place := cardinality(paths);
            bodies[place] := cloud.stored(path);
        END IF;
        bodies[place] := cloud.written(bodies[place], it->>'kind', it->'fields');
    END LOOP;

    IF me IS NOT NULL THEN
        SELECT jsonb_object_agg(one.path, one.body) || cloud.trimmed(paths, bodies) INTO batch
        FROM unnest(paths, bodies) AS one (path, body);
        FOR place IN 1 .. cardinality(paths) LOOP
            IF cloud.may_write(me, paths[place], cloud.stored(paths[place])::jsonb, bodies[place]::jsonb, batch)
               IS NOT TRUE THEN
                PERFORM cloud.refuse(CASE WHEN outdated THEN 'changed meanwhile' ELSE 'not allowed' END);
            END IF;
        END LOOP;
        FOREACH path IN ARRAY cloud.behind(paths, bodies) LOOP
            paths := paths || path;
            bodies := bodies || cloud.stored(path);
        END LOOP;
        bodies := ARRAY(SELECT cloud.settled(me, one.path, one.body, batch)
                        FROM unnest(paths, bodies) WITH ORDINALITY AS one (path, body, place) ORDER BY one.place);
        paths := paths || cloud.left_behind(paths, bodies);  -- without bodies: they go
    END IF;

    made := ARRAY(SELECT cloud.row_of(one.path, one.body)
                  FROM unnest(paths, bodies) AS one (path, body), cloud.stored(one.path) AS was
                  WHERE me IS NULL OR length(one.body::text) IS DISTINCT FROM length(was::text)
                                   OR one.body::jsonb::text IS DISTINCT FROM was::jsonb::text);  -- in whatever order
    news := ARRAY(SELECT one FROM unnest(made) AS document, cloud.news_of(document, room / (1 + cardinality(made) / 10)) AS one);
    seen := seen || paths;
    standing := cloud.standing(seen);
END $$;

-- Writes are [{"kind", "path", "fields"}], conditions [{"path", "version"}]. When a document of the conditions has another
-- version by now, it fails with a serialization failure: an answer would keep the locks of a transaction that goes on.
CREATE OR REPLACE FUNCTION door.commit(writes json, conditions json) RETURNS boolean
LANGUAGE plpgsql SECURITY DEFINER SET search_path = pg_catalog, pg_temp SET timezone = 'UTC' AS $$
DECLARE
    caller record := cloud.caller();
    me text := caller.me;
    weight bigint;
    it json;
    path text;
    outcome record;
    seen text[];
BEGIN
    -- With an older snapshot the rules would judge by rights that are gone.
    IF current_setting('transaction_isolation') <> 'read committed' THEN
        PERFORM cloud.refuse('writes need the isolation "read committed"');
    ELSIF me IS NOT NULL AND json_array_length(writes) + json_array_length(conditions) > 500 THEN
        PERFORM cloud.refuse('the batch is too large');
    END IF;
    FOR it IN SELECT json_array_elements(writes) UNION ALL SELECT json_array_elements(conditions) LOOP
        path := it->>'path';
        IF cloud.is_path(path) IS NOT TRUE THEN
            PERFORM cloud.refuse('not the path of a document');
        ELSIF (it->'kind' IS NULL OR cloud.is_open_to(me, path) OR path ^@ 'TestTime/') IS NOT TRUE THEN
            PERFORM cloud.refuse('not allowed');
        END IF;
    END LOOP;
    weight := CASE WHEN me IS NULL THEN 0 ELSE cloud.weight(writes, conditions) END;
    IF weight > 3000000 THEN
        PERFORM cloud.refuse('the batch is too large');
    ELSIF EXISTS (SELECT FROM cloud.players WHERE login = caller.login AND day = current_date AND bytes + weight > 300000000) THEN
        PERFORM cloud.refuse('too much for one day');
    END IF;

    FOR tries IN 1 .. 10 LOOP
        outcome := cloud.outcome(me, writes, conditions);
        IF cardinality(outcome.made) = 0 THEN
            RETURN true;
        END IF;
        seen := outcome.seen;
        BEGIN
            PERFORM cloud.lock(seen);
            IF cloud.standing(seen) IS DISTINCT FROM outcome.standing THEN
                -- What takes no time is worked out anew while others wait: some may write there without end.
                PERFORM cloud.refuse('changed meanwhile') WHERE clock_timestamp() - statement_timestamp() > interval '0.1 s' * tries;
                outcome := cloud.outcome(me, writes, conditions);
                PERFORM cloud.refuse('changed meanwhile') WHERE NOT outcome.seen <@ seen;
            END IF;
        EXCEPTION WHEN serialization_failure THEN
            CONTINUE;  -- and whatever it had locked is free again
        END;
        PERFORM cloud.put(outcome.made, outcome.news);
        UPDATE cloud.players
        SET (day, bytes) = (current_date, CASE WHEN day = current_date THEN bytes ELSE 0 END + weight),
            calm_at = greatest(calm_at, now()) + interval '1 ms' * (
                SELECT coalesce(sum(news.bytes), 0) FROM unnest(outcome.news) AS news
                WHERE cloud.kind_of(collection) IN ('user', 'team', 'chat', 'global chat') AND since >= 0),
            gifts = CASE WHEN cloud.stored(cloud.world('LBDataNewTST/' || me)) IS NOT NULL THEN coalesce(gifts, 0) END + (
                SELECT coalesce(sum(regexp_count((written->'fields')::jsonb::text, '"CookPassType:')), 0)
                FROM json_array_elements(writes) AS written
                WHERE written->>'path' ^@ cloud.world('LBChat/') AND cloud.id_of(written->>'path') = me)
        WHERE login = caller.login;
        RETURN true;
    END LOOP;
    RAISE lock_not_available USING MESSAGE = 'the server is busy';
END $$;

-- A login gets one user id, and keeps it.
CREATE OR REPLACE FUNCTION door.take_id(path text, field text) RETURNS bigint
LANGUAGE plpgsql SECURITY DEFINER SET search_path = pg_catalog, pg_temp AS $$
DECLARE
    caller record;
    taken bigint;
BEGIN
    SELECT * INTO caller FROM cloud.caller();
    IF caller.me IS NOT NULL AND (path, field) IS DISTINCT FROM ('UniqueIDRoot/UniqueIDDoc', 'UniqueIDDocName') THEN
        PERFORM cloud.refuse('not allowed');
    ELSIF caller.me <> '' THEN
        RETURN caller.me;
    END IF;
    PERFORM cloud.lock(ARRAY[path]);
    SELECT * INTO caller FROM cloud.caller();  -- the same login may have been here a moment ago
    IF caller.me <> '' THEN
        RETURN caller.me;
    END IF;
    taken := coalesce(cloud.whole(cloud.stored(path)->>field), 1);
    PERFORM cloud.store(path, cloud.written(cloud.stored(path), 'merge', json_build_object(field, taken + 1)));
    UPDATE cloud.players SET id = taken WHERE login = caller.login;
    RETURN taken;
END $$;

-- Games know a cloud again by its name, whatever its address is.
SELECT cloud.store(path, cloud.written(NULL, 'set', json_build_object('Name', gen_random_uuid())))
FROM (VALUES ('UpdateVersionRoot/Cloud')) AS name (path) WHERE cloud.stored(path) IS NULL;
