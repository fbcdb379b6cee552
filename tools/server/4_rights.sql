-- A player's login can also run SQL of its own. It may connect and call the door, and nothing else: no tables, temporary
-- or large objects to fill the disk with, no locks to hold others up.
DO $$
DECLARE
    it regprocedure;
BEGIN
    IF NOT EXISTS (SELECT FROM pg_roles WHERE rolname = 'brisolo_player') THEN
        CREATE ROLE brisolo_player;
    END IF;
    EXECUTE format('REVOKE ALL ON DATABASE %I FROM PUBLIC', current_database());
    EXECUTE format('GRANT CONNECT ON DATABASE %I TO brisolo_player', current_database());
    FOR it IN SELECT oid FROM pg_proc WHERE pronamespace = 'pg_catalog'::regnamespace
                AND proname ~ '^(lo_|loread$|lowrite$|pg_(try_)?advisory_|pg_logical_emit_message$)' LOOP
        EXECUTE format('REVOKE ALL ON FUNCTION %s FROM PUBLIC', it);
    END LOOP;
END $$;

REVOKE ALL ON SCHEMA public, cloud, door FROM PUBLIC;
REVOKE ALL ON LANGUAGE plpgsql FROM PUBLIC;
REVOKE ALL ON ALL FUNCTIONS IN SCHEMA cloud, door FROM PUBLIC;
GRANT USAGE ON SCHEMA door TO brisolo_player;
GRANT EXECUTE ON ALL FUNCTIONS IN SCHEMA door TO brisolo_player;
