-- A player's login can also run SQL of its own. It may connect and call the door, and nothing else: no tables, temporary
-- or large objects to fill the disk with, no locks to hold others up, no function to compute with.
DO $$
BEGIN
    IF NOT EXISTS (SELECT FROM pg_roles WHERE rolname = 'brisolo_player') THEN
        CREATE ROLE brisolo_player;
    END IF;
    EXECUTE format('REVOKE ALL ON DATABASE %I FROM PUBLIC', current_database());
    EXECUTE format('GRANT CONNECT ON DATABASE %I TO brisolo_player', current_database());
    -- Compiling a query, or planning it anew for each value, takes longer than any call of the door.
    EXECUTE format('ALTER DATABASE %I SET jit = off', current_database());
    EXECUTE format('ALTER DATABASE %I SET plan_cache_mode = force_generic_plan', current_database());
    -- What is refused would stand in the server's log with all that was asked.
    EXECUTE format('ALTER DATABASE %I SET log_min_messages = log', current_database());
END $$;

REVOKE ALL ON ALL ROUTINES IN SCHEMA pg_catalog, information_schema FROM PUBLIC;

REVOKE ALL ON SCHEMA public, cloud, door FROM PUBLIC;
REVOKE ALL ON LANGUAGE plpgsql FROM PUBLIC;
REVOKE ALL ON ALL FUNCTIONS IN SCHEMA door FROM PUBLIC;
GRANT USAGE ON SCHEMA door TO brisolo_player;
GRANT EXECUTE ON ALL FUNCTIONS IN SCHEMA door TO brisolo_player;
