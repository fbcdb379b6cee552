-- What a write does to a document. Nothing in the schema "cloud" can be reached by a player: they only have the functions of
-- 3_door.sql. These files can be run again on a database that is in use.
CREATE OR REPLACE FUNCTION cloud.refuse(why text) RETURNS void LANGUAGE plpgsql AS $$
BEGIN
    RAISE USING MESSAGE = why, ERRCODE = CASE why WHEN 'changed meanwhile' THEN 'serialization_failure' ELSE 'insufficient_privilege' END;
END $$;

-- ------------------------------------------------------------------ Paths and values

CREATE OR REPLACE FUNCTION cloud.id_of(path text) RETURNS text LANGUAGE sql IMMUTABLE
    RETURN split_part(path, '/', -1);
CREATE OR REPLACE FUNCTION cloud.collection_of(path text) RETURNS text LANGUAGE sql IMMUTABLE
    RETURN left(path, -1 - length(split_part(path, '/', -1)));
CREATE OR REPLACE FUNCTION cloud.is_path(path text) RETURNS boolean LANGUAGE sql IMMUTABLE
    RETURN octet_length(path) < 1000 AND path ~ '^[^/]+/[^/]+(/[^/]+/[^/]+)*$' AND path !~ '(^|/)\.\.?(/|$)|[\x01-\x1f]';

-- Null for anything but a whole number of 64 bits, as games write it: as a key it would be another one with zeros before it.
CREATE OR REPLACE FUNCTION cloud.whole(value text) RETURNS bigint LANGUAGE sql IMMUTABLE
    RETURN CASE WHEN value !~ '^(0|-?[1-9][0-9]{0,18})$' THEN NULL
                WHEN value::numeric BETWEEN -9223372036854775808 AND 9223372036854775807 THEN value::bigint END;

CREATE OR REPLACE FUNCTION cloud.short_text(value jsonb) RETURNS text LANGUAGE sql IMMUTABLE
    RETURN CASE WHEN jsonb_typeof(value) = 'string' AND octet_length(value #>> '{}') <= 400 THEN value #>> '{}' END;

-- Some fields hold JSON as text. Null when it is none that games read.
CREATE OR REPLACE FUNCTION cloud.parsed(words text) RETURNS jsonb LANGUAGE plpgsql IMMUTABLE AS $$
BEGIN
    RETURN CASE WHEN cloud.is_readable(words) THEN words::jsonb END;
EXCEPTION WHEN data_exception THEN
    RETURN NULL;
END $$;

CREATE OR REPLACE FUNCTION cloud.microseconds() RETURNS bigint LANGUAGE sql STABLE
    RETURN extract(epoch FROM statement_timestamp()) * 1000000;

-- ------------------------------------------------------------------ Writing

-- The limits of the games' reader (src/platform/json.cpp, doors/internal/cloud_documents.cpp): 1 MB with 10,000 fields,
-- nothing nested deeper than 20 levels, no number beyond 64 bits. Lists count as fields: 300,000 empty ones take 1 GB here.
CREATE OR REPLACE FUNCTION cloud.outside_quotes(words text) RETURNS text LANGUAGE sql IMMUTABLE
    RETURN regexp_replace(words, '"(\\.|[^"\\])*"', '', 'g');

CREATE OR REPLACE FUNCTION cloud.is_short(words text) RETURNS boolean LANGUAGE sql IMMUTABLE
    RETURN CASE WHEN octet_length(words) > 50000
                THEN octet_length(words) <= 1048576
                     AND regexp_count(cloud.outside_quotes(substr(words, 2)), ':[[{]?|[[{]') <= 10000 ELSE true END;

CREATE OR REPLACE FUNCTION cloud.is_readable(words text) RETURNS boolean LANGUAGE plpgsql IMMUTABLE AS $$
DECLARE
    long_number text := '[0-9][eE][+-]?[0-9]{3}';  -- its few letters would become thousands of digits
BEGIN
    RETURN cloud.is_short(words) AND NOT (words ~ long_number AND cloud.outside_quotes(words) ~ long_number)
       AND NOT jsonb_path_exists(words::jsonb, 'strict $.**{20} ? (@.type() == "object" || @.type() == "array")')
       AND NOT jsonb_path_exists(words::jsonb, 'strict $.** ? (@ > 9223372036854775807 || @ < -9223372036854775808)');
END $$;

-- What a field holds after a write; null when it is deleted.
CREATE OR REPLACE FUNCTION cloud.field_after(before jsonb, given jsonb) RETURNS jsonb LANGUAGE plpgsql STABLE AS $$
BEGIN
    IF jsonb_typeof(given) <> 'object' THEN
        RETURN given;
    ELSIF given ? '$delete' THEN
        RETURN NULL;
    ELSIF given ? '$serverTime' THEN
        RETURN to_jsonb(cloud.microseconds());
    ELSIF given ? '$increment' THEN
        RETURN to_jsonb(coalesce(cloud.whole(before::text), 0) + (given->>'$increment')::bigint);
    ELSIF given ? '$union' THEN
        before := CASE jsonb_typeof(before) WHEN 'array' THEN before ELSE '[]' END;
        RETURN before || (SELECT coalesce(jsonb_agg(entry ORDER BY place), '[]')
                          FROM (SELECT entry, min(place) AS place
                                FROM jsonb_array_elements(given->'$union') WITH ORDINALITY AS it (entry, place)
                                GROUP BY entry) AS added
                          WHERE entry NOT IN (SELECT jsonb_array_elements(before)));  -- hashed: however many there are
    END IF;
    RETURN given;
END $$;

-- Games read these as 32 bits, and count on from there.
CREATE OR REPLACE FUNCTION cloud.countable(field text, value jsonb) RETURNS jsonb LANGUAGE sql IMMUTABLE
    RETURN CASE WHEN field IN ('ReachLevel', 'Request', 'Help', 'TeamRequest', 'TrmScore', 'RequiredLevel', 'TeamIcon')
                     AND cloud.whole(value::text) NOT BETWEEN 0 AND 2147483647
                THEN to_jsonb(CASE WHEN value::text ^@ '-' THEN 0 ELSE 2147483647 END) ELSE value END;

-- The one field, under its number or the next one that is free.
CREATE OR REPLACE FUNCTION cloud.at_free_number(before jsonb, fields json) RETURNS json LANGUAGE plpgsql IMMUTABLE AS $$
DECLARE
    number bigint;
BEGIN
    SELECT cloud.whole(min(key)) INTO number FROM json_object_keys(fields) AS key HAVING count(*) = 1;
    IF number IS NULL THEN
        PERFORM cloud.refuse('not allowed');
    END IF;
    WHILE before ? number::text LOOP
        number := number + 1;
    END LOOP;
    RETURN json_build_object(number, (SELECT value FROM json_each(fields)));
END $$;

-- The body after a set, merge, update, remove or append. Old fields keep their places, new ones follow. A value is stored
-- as the rules compare it, so that nothing can be slipped past them: as jsonb writes it, with each name once.
CREATE OR REPLACE FUNCTION cloud.written(before json, kind text, fields json) RETURNS json LANGUAGE plpgsql STABLE AS $$
DECLARE
    given jsonb;
    body text;
BEGIN
    IF kind = 'remove' THEN
        RETURN NULL;
    ELSIF (kind IN ('set', 'merge', 'append') OR kind = 'update' AND before IS NOT NULL) IS NOT TRUE
          OR json_typeof(fields) IS DISTINCT FROM 'object' THEN
        PERFORM cloud.refuse('not allowed');  -- in the same words as a rule: nobody learns what is missing
    ELSIF NOT cloud.is_readable(fields::text) THEN
        PERFORM cloud.refuse('no game could read the document');
    END IF;
    IF kind = 'append' THEN
        fields := cloud.at_free_number(before::jsonb, fields);
    END IF;
    given := fields;
    SELECT '{' || coalesce(string_agg(to_json(key)::text || ':' || value, ',' ORDER BY old_place, place), '') || '}'
    INTO body
    FROM (SELECT key, old.place AS old_place, new.place,
                 CASE WHEN new.place IS NULL THEN old.value::text
                      ELSE cloud.countable(key, cloud.field_after(old.value::jsonb, given->key))::text END AS value
          FROM json_each(CASE WHEN kind <> 'set' THEN before END) WITH ORDINALITY AS old (key, value, place)
          FULL JOIN (SELECT key, min(place) AS place FROM json_object_keys(fields) WITH ORDINALITY AS it (key, place)
                     GROUP BY key) AS new USING (key)) AS merged;
    IF NOT cloud.is_short(body) THEN
        PERFORM cloud.refuse('the document is too large');
    END IF;
    RETURN body::json;
END $$;

-- ------------------------------------------------------------------ Taking turns

-- Writers of one path take turns, also while there is no such row. A fixed number of keys can't fill the server's table
-- of locks, and all ask for theirs in the same order.
CREATE OR REPLACE FUNCTION cloud.lock(paths text[]) RETURNS void LANGUAGE plpgsql SET lock_timeout = '8s' AS $$
DECLARE
    key integer;
BEGIN
    FOR key IN SELECT DISTINCT hashtext(path) & 1023 FROM unnest(paths) AS path ORDER BY 1 LOOP
        PERFORM pg_advisory_xact_lock(1, key);
    END LOOP;
END $$;

-- ------------------------------------------------------------------ Storing

CREATE OR REPLACE FUNCTION cloud.stored(path text) RETURNS json LANGUAGE plpgsql STABLE AS $$
BEGIN
    RETURN (SELECT body FROM cloud.documents WHERE collection = cloud.collection_of(path) AND id = cloud.id_of(path));
END $$;

-- A merge that makes `new` of `old`. Of a user it always has what tells a game whether it wants to know them.
CREATE OR REPLACE FUNCTION cloud.difference(old json, new json, kind text) RETURNS json LANGUAGE plpgsql IMMUTABLE AS $$
BEGIN
    RETURN CASE WHEN new IS NOT NULL THEN
        (SELECT ('{' || coalesce(string_agg(to_json(key)::text || ':' || coalesce(now.value::text, '{"$delete":true}'), ','
                                            ORDER BY now.place), '') || '}')::json
         FROM json_each(old) AS was FULL JOIN json_each(new) WITH ORDINALITY AS now (key, value, place) USING (key)
         WHERE was.value::text IS DISTINCT FROM now.value::text
            OR kind = 'user' AND key IN ('ReachLevel', 'Country', 'TeamID')) END;
END $$;

CREATE OR REPLACE FUNCTION cloud.version_of(tx xid8) RETURNS bigint LANGUAGE sql IMMUTABLE RETURN tx::text::bigint;

-- The row that a document becomes. Like the news of it, it gets its transaction's number when it is stored.
CREATE OR REPLACE FUNCTION cloud.row_of(path text, body json) RETURNS cloud.documents LANGUAGE plpgsql IMMUTABLE AS $$
DECLARE
    fields jsonb := body;  -- fails on \u0000 and lone surrogates, which would make the body unreadable
BEGIN
    RETURN ROW(cloud.collection_of(path), cloud.id_of(path), body, NULL,
               CASE WHEN cloud.kind_of(cloud.collection_of(path)) = 'friendship' THEN cloud.friends_in(fields) END,
               cloud.whole((body->'ReachLevel')::text), cloud.whole((body->'LastUpdateTime')::text),
               cloud.whole((body->'TeamScore')::text),
               cloud.short_text(fields->'Country'), cloud.short_text(fields->'DisplayName'),
               cloud.short_text(fields->'TeamName'), cloud.short_text(fields->'TeamID'))::cloud.documents;
END $$;

-- What games hear of it, in so many bytes. Whoever changes their team sees other chats than before.
CREATE OR REPLACE FUNCTION cloud.news_of(it cloud.documents, room integer) RETURNS SETOF cloud.changes
LANGUAGE plpgsql STABLE AS $$
DECLARE
    kind text := cloud.kind_of(it.collection);
    old record;
    news cloud.changes;
BEGIN
    IF kind = 'telemetry' THEN
        RETURN;  -- nobody may read it
    END IF;
    SELECT body, tx, readers, coalesce("TeamID", '') AS team INTO old FROM cloud.documents
    WHERE collection = it.collection AND id = it.id;
    news.collection := it.collection;
    news.id := it.id;
    news.since := coalesce(cloud.version_of(old.tx), 0);
    news.fields := cloud.difference(old.body, it.body, kind);
    IF kind IN ('user', 'team', 'chat', 'global chat') AND coalesce(octet_length(news.fields::text) > least(room, 5000), true) THEN
        -- Many hear of it. So what is long or gone, or comes from who writes without end, is only named, in place of the last
        -- news of it. Whom it matters to reads it, at most every ten seconds.
        news.since := -1;
        news.tx := old.tx;
        news.fields := CASE WHEN it.body IS NOT NULL THEN (
            SELECT coalesce(json_object_agg(key, value), '{}') FROM json_each(it.body)
            WHERE key IN ('ReachLevel', 'Country', 'TeamID', 'TeamScore') AND length(value::text) < 99) END;
    END IF;
    news.bytes := octet_length(news.fields::text);
    news.readers := coalesce(old.readers, it.readers);
    RETURN NEXT news;
    IF kind = 'user' AND coalesce(it."TeamID", '') IS DISTINCT FROM old.team THEN
        RETURN QUERY SELECT NULL::xid8, cloud.world('LBChat/' || team || '/Messages'), NULL, NULL::bigint, NULL::json,
                            ARRAY[it.id], NULL::timestamptz, NULL::integer
                     FROM unnest(ARRAY[old.team, it."TeamID"]) AS team WHERE team <> '';
    END IF;
END $$;

CREATE OR REPLACE FUNCTION cloud.put(made cloud.documents[], news cloud.changes[]) RETURNS void LANGUAGE plpgsql AS $$
BEGIN
    DELETE FROM cloud.documents AS old USING unnest(made) AS it
    WHERE it.body IS NULL AND old.collection = it.collection AND old.id = it.id;
    INSERT INTO cloud.documents
    SELECT collection, id, body, pg_current_xact_id(), readers, "ReachLevel", "LastUpdateTime", "TeamScore",
           "Country", "DisplayName", "TeamName", "TeamID" FROM unnest(made) WHERE body IS NOT NULL
    ON CONFLICT (collection, id) DO UPDATE
    SET (body, tx, readers) = (excluded.body, excluded.tx, excluded.readers),
        ("ReachLevel", "LastUpdateTime", "TeamScore")
            = (excluded."ReachLevel", excluded."LastUpdateTime", excluded."TeamScore"),
        ("Country", "DisplayName", "TeamName", "TeamID")
            = (excluded."Country", excluded."DisplayName", excluded."TeamName", excluded."TeamID");
    DELETE FROM cloud.changes AS last USING unnest(news) AS it
    WHERE last.tx = it.tx AND last.collection = it.collection AND last.id = it.id;
    INSERT INTO cloud.changes (tx, collection, id, since, fields, bytes, readers)
    SELECT pg_current_xact_id(), collection, id, since, fields, bytes,
           CASE WHEN id IS NULL THEN readers ELSE cloud.readers_now(collection || '/' || id, readers) END
    FROM unnest(news);
    IF random() < .01 THEN  -- who writes also clears up, so that who reads never has to
        DELETE FROM cloud.changes WHERE ctid = ANY (ARRAY(
            SELECT ctid FROM cloud.changes WHERE made_at < now() - interval '10 minutes' FOR UPDATE SKIP LOCKED));
    END IF;
END $$;

CREATE OR REPLACE FUNCTION cloud.store(path text, new_body json) RETURNS void LANGUAGE plpgsql AS $$
DECLARE
    it cloud.documents := cloud.row_of(path, new_body);
BEGIN
    PERFORM cloud.put(ARRAY[it], ARRAY(SELECT news FROM cloud.news_of(it, 5000) AS news));
END $$;

-- After an update. Documents from before anything unreadable was refused lose what no game can read of them, and teams' chats
-- what once escaped their limit. The functions that are needed no more go when nobody is inside of them any more.
CREATE OR REPLACE PROCEDURE cloud.mend() LANGUAGE plpgsql AS $$
DECLARE
    path text;
    updated timestamptz := clock_timestamp();
BEGIN
    FOR path IN SELECT collection || '/' || id FROM cloud.documents
                WHERE cloud.is_compact(body::text) IS NOT TRUE OR collection ^@ cloud.world('LBChat/') AND body::text ~ ':"{' LOOP
        PERFORM cloud.lock(ARRAY[path]);
        PERFORM cloud.store(path, cloud.written(NULL, 'set', (
            SELECT coalesce(json_object_agg(key, value), '{}') FROM json_each(cloud.stored(path))
            WHERE cloud.is_readable(json_build_object(key, value)::text)
              AND NOT (path ^@ cloud.world('LBChat/') AND value::text ^@ '"{'))));
        COMMIT;
    END LOOP;
    WHILE EXISTS (SELECT FROM pg_stat_activity WHERE datname = current_database() AND pid <> pg_backend_pid()
                                                     AND query ~ 'door\.' AND xact_start < updated) LOOP
        PERFORM pg_sleep(.1), pg_stat_clear_snapshot();  -- or it would see the same ones for ever
    END LOOP;
    EXECUTE (SELECT coalesce('DROP ROUTINE ' || string_agg(oid::regprocedure::text, ', '), 'SELECT') FROM pg_proc
             WHERE pronamespace = 'cloud'::regnamespace
               AND xmin <> (SELECT xmin FROM pg_proc WHERE oid = 'cloud.mend'::regproc));  -- the update made all the others anew
END $$;
