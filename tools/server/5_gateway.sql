-- What the gateway needs: a login that calls the door for its players, and what the server keeps of their passwords.
DO $$
BEGIN
    IF NOT EXISTS (SELECT FROM pg_roles WHERE rolname = 'brisolo_gateway') THEN
        CREATE ROLE brisolo_gateway LOGIN IN ROLE brisolo_player;
    END IF;
END $$;
ALTER ROLE brisolo_gateway SET statement_timeout = '10s';
ALTER ROLE brisolo_gateway SET temp_file_limit = '64MB';
GRANT EXECUTE ON FUNCTION pg_catalog.set_config(text, text, boolean) TO brisolo_gateway;

CREATE SCHEMA IF NOT EXISTS gateway;

-- Null for who may not log in.
CREATE OR REPLACE FUNCTION gateway.password_of(player text) RETURNS text
LANGUAGE sql STABLE SECURITY DEFINER SET search_path = pg_catalog, pg_temp
    RETURN (SELECT rolpassword FROM pg_authid JOIN cloud.players ON login = rolname
            WHERE rolname = player AND rolcanlogin AND coalesce(rolvaliduntil > now(), true) AND rolpassword ^@ 'SCRAM-SHA-256$');

REVOKE ALL ON FUNCTION gateway.password_of(text) FROM PUBLIC;
GRANT USAGE ON SCHEMA gateway TO brisolo_gateway;
GRANT EXECUTE ON FUNCTION gateway.password_of(text) TO brisolo_gateway;
