-- Where the documents lie. Each statement holds by itself and can be run again: while games play, none may have one table and
-- wait for the next.
CREATE SCHEMA IF NOT EXISTS cloud;

CREATE TABLE IF NOT EXISTS cloud.players (
    login name PRIMARY KEY,
    id text UNIQUE  -- the game's user id, from the first sign-in on
);
ALTER TABLE cloud.players ADD COLUMN IF NOT EXISTS day date, ADD COLUMN IF NOT EXISTS bytes bigint,  -- written that day
                          ADD COLUMN IF NOT EXISTS calm_at timestamptz,  -- until then everybody has heard enough of them
                          ADD COLUMN IF NOT EXISTS gifts integer;        -- to their teams, for a pass each

CREATE TABLE IF NOT EXISTS cloud.documents (
    collection text COLLATE "C",
    id text COLLATE "C",
    body json NOT NULL,  -- not jsonb, which reorders fields
    tx xid8 NOT NULL,    -- the transaction that wrote it
    readers text[],      -- of a friendship
    -- Copies of the fields that can be asked for.
    "ReachLevel" bigint, "LastUpdateTime" bigint, "TeamScore" bigint,
    "Country" text, "DisplayName" text, "TeamName" text, "TeamID" text,
    PRIMARY KEY (collection, id)
);
DROP INDEX IF EXISTS cloud.news, cloud.markers;  -- deleted documents used to stay for a day
DELETE FROM cloud.documents WHERE body IS NULL;
ALTER TABLE cloud.documents DROP COLUMN IF EXISTS deleted_at;
CREATE INDEX IF NOT EXISTS by_reader ON cloud.documents USING gin (readers) WHERE readers IS NOT NULL;
CREATE INDEX IF NOT EXISTS by_level ON cloud.documents (collection, "ReachLevel" DESC, id)
    WHERE "ReachLevel" IS NOT NULL;
CREATE INDEX IF NOT EXISTS by_country ON cloud.documents (collection, "Country", "ReachLevel" DESC, id)
    WHERE "Country" IS NOT NULL;
CREATE INDEX IF NOT EXISTS by_update ON cloud.documents (collection, "LastUpdateTime")
    WHERE "LastUpdateTime" IS NOT NULL;
CREATE INDEX IF NOT EXISTS by_score ON cloud.documents (collection, "TeamScore" DESC, id) WHERE "TeamScore" IS NOT NULL;
CREATE INDEX IF NOT EXISTS by_name ON cloud.documents (collection, "DisplayName") WHERE "DisplayName" IS NOT NULL;
CREATE INDEX IF NOT EXISTS by_team_name ON cloud.documents (collection, "TeamName") WHERE "TeamName" IS NOT NULL;
CREATE INDEX IF NOT EXISTS by_team ON cloud.documents (collection, "TeamID") WHERE "TeamID" IS NOT NULL;
CREATE INDEX IF NOT EXISTS by_sender ON cloud.documents (id) WHERE collection ^@ 'FBLeaderBoardNew/LeaderBoard/LBChat/';

-- What was written in the last minutes, for the games that are online: only the fields that changed, and who could read
-- them at that moment.
CREATE TABLE IF NOT EXISTS cloud.changes (
    tx xid8 NOT NULL,
    collection text COLLATE "C" NOT NULL,
    id text COLLATE "C",  -- null: its readers see more or less of the collection than before
    since bigint,         -- the version before, 0 for none
    fields json,          -- as a merge; null: deleted
    readers text[],       -- user ids; null: all
    made_at timestamptz NOT NULL DEFAULT now()
);
ALTER TABLE cloud.changes ADD COLUMN IF NOT EXISTS bytes integer;  -- of the fields, so that nobody reads them to count
CREATE INDEX IF NOT EXISTS latest ON cloud.changes (tx);
CREATE INDEX IF NOT EXISTS oldest ON cloud.changes (made_at);
