-- What the gateway needs: a login that calls the door for its players, and what the server keeps of their passwords.
DO $$
BEGIN
    IF NOT EXISTS (SELECT FROM pg_roles WHERE rolname = 'brisolo_gateway') THEN
        CREATE ROLE brisolo_gateway LOGIN IN ROLE brisolo_player;
    END IF;
END $$;
ALTER ROLE brisolo_gateway SET statement_timeout = '10s';
ALTER ROLE brisolo_gateway SET temp_file_limit = '64MB';

CREATE SCHEMA IF NOT EXISTS gateway;
CREATE TABLE IF NOT EXISTS gateway.secret AS SELECT gen_random_uuid()::text AS words;

-- For who may not log in it is one that no password fits, and always the same: no stranger learns who plays here.
CREATE OR REPLACE FUNCTION gateway.password_of(player text) RETURNS text
LANGUAGE plpgsql STABLE SECURITY DEFINER SET search_path = pg_catalog, pg_temp AS $$
BEGIN
    RETURN coalesce((SELECT rolpassword FROM pg_authid JOIN cloud.players ON login = rolname
                     WHERE rolname = player AND rolcanlogin AND coalesce(rolvaliduntil > now(), true)
                       AND rolpassword ^@ 'SCRAM-SHA-256$'),
                    (SELECT 'SCRAM-SHA-256$4096:' || encode(substr(hash, 1, 16), 'base64') || '$:'
                     FROM gateway.secret, sha256(convert_to(words || player, 'UTF8')) AS hash));
END $$;

-- With each question the gateway says who asks, and the salt of the password that they came with. When that isn't theirs
-- any more, nobody asks.
CREATE OR REPLACE FUNCTION gateway.speak_for(player text, salt text) RETURNS void
LANGUAGE plpgsql SECURITY DEFINER SET search_path = pg_catalog, pg_temp AS $$
BEGIN
    PERFORM set_config('door.player', CASE WHEN split_part(gateway.password_of(player), ':', 2) ^@ (salt || '$')
                                           THEN player ELSE '' END, true);
END $$;

REVOKE ALL ON ALL FUNCTIONS IN SCHEMA gateway FROM PUBLIC;
GRANT USAGE ON SCHEMA gateway TO brisolo_gateway;
GRANT EXECUTE ON ALL FUNCTIONS IN SCHEMA gateway TO brisolo_gateway;
