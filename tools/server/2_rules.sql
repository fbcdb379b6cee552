-- Who may read and write what. What no rule allows is the operator's alone.
--
-- `me` is the caller's user id. A write is judged by what it changes: `old` and `new` are the document before and after
-- the whole batch, null where there is none. Nothing of the batch is stored yet, so rules that look at other documents
-- see the state before it; `batch` maps each written path to what it will be. A rule that yields null refuses.

CREATE OR REPLACE FUNCTION cloud.world(below text) RETURNS text LANGUAGE sql IMMUTABLE
    RETURN 'FBLeaderBoardNew/LeaderBoard/' || below;

CREATE OR REPLACE FUNCTION cloud.kind_of(collection text) RETURNS text LANGUAGE sql IMMUTABLE
    RETURN CASE
        WHEN collection = cloud.world('LBDataNewTST') THEN 'user'
        WHEN collection = cloud.world('LBTeam') THEN 'team'
        WHEN collection = cloud.world('LBChat') THEN 'chat root'
        WHEN collection = cloud.world('LBLivesData') THEN 'lives'
        WHEN collection = cloud.world('Inbox') THEN 'inbox'
        WHEN collection = 'FBLeaderBoardNew' THEN 'jackpot'
        WHEN collection = 'GlobalChatDataBase/GlobalChatDocumentData/GlobalChatMessagesData' THEN 'global chat'
        WHEN collection = 'UserGameFriendDataBase' THEN 'friends'
        WHEN collection = 'UserGameFriendshipDataBase' THEN 'friendship'
        WHEN collection = 'UniqueIDPlatformRootNewTST' THEN 'mapping'
        WHEN collection = 'UpdateVersionRoot' THEN 'store version'
        WHEN collection = 'TestTime' THEN 'clock'
        WHEN collection ~ '^FBLeaderBoardNew/LeaderBoard/LBChat/[^/]+/Messages$' THEN 'chat'
        WHEN collection ~ '^SaveUserDataRoot/[^/]+/Data$' THEN 'save'
        WHEN collection ~ '^TestingData/[^/]+/Users/[^/]+/AutoIncrementLevelRoot$' THEN 'level counter'
        WHEN collection ~ '^TestingData/[^/]+/Users/[^/]+/[^/]+$' THEN 'telemetry'
    END;

-- ------------------------------------------------------------------ What the rules ask

-- '' for none. With a batch: once that is stored.
CREATE OR REPLACE FUNCTION cloud.team_of(player text, batch jsonb = '{}') RETURNS text LANGUAGE plpgsql STABLE AS $$
DECLARE
    written jsonb := batch->cloud.world('LBDataNewTST/' || player);
BEGIN
    IF written IS NOT NULL THEN
        RETURN coalesce(cloud.short_text(written->'TeamID'), '');
    END IF;
    RETURN coalesce((SELECT "TeamID" FROM cloud.documents
                     WHERE collection = cloud.world('LBDataNewTST') AND id = player), '');
END $$;

CREATE OR REPLACE FUNCTION cloud.members_besides(player text, team text) RETURNS bigint LANGUAGE plpgsql STABLE AS $$
BEGIN
    RETURN (SELECT count(*) FROM cloud.documents
            WHERE collection = cloud.world('LBDataNewTST') AND "TeamID" = team AND id <> player);
END $$;

CREATE OR REPLACE FUNCTION cloud.has_room(player text, team text) RETURNS boolean LANGUAGE plpgsql AS $$
BEGIN
    PERFORM cloud.lock(cloud.world('LBTeam/' || team));  -- two must not both take the last place
    RETURN cloud.members_besides(player, team) < 30;
END $$;

-- 'Leader' or 'CoLeader'; an office counts only while its holder is a member.
CREATE OR REPLACE FUNCTION cloud.holds(office text, player text, team text) RETURNS boolean LANGUAGE sql STABLE
    RETURN coalesce(cloud.stored(cloud.world('LBTeam/' || team))->>office = player AND cloud.team_of(player) = team, false);

CREATE OR REPLACE FUNCTION cloud.may_dissolve(me text, team text) RETURNS boolean LANGUAGE sql STABLE
    RETURN cloud.members_besides(me, team) = 0;

CREATE OR REPLACE FUNCTION cloud.changed(old jsonb, new jsonb) RETURNS text[] LANGUAGE sql IMMUTABLE
    RETURN ARRAY(SELECT key FROM jsonb_each(old) AS was FULL JOIN jsonb_each(new) AS now USING (key)
                 WHERE was.value IS DISTINCT FROM now.value);

CREATE OR REPLACE FUNCTION cloud.list(value jsonb) RETURNS jsonb LANGUAGE sql IMMUTABLE
    RETURN CASE jsonb_typeof(value) WHEN 'array' THEN value ELSE '[]' END;

CREATE OR REPLACE FUNCTION cloud.friends_in(friendship jsonb) RETURNS text[] LANGUAGE sql IMMUTABLE
    RETURN ARRAY(SELECT jsonb_array_elements_text(
                            cloud.list(cloud.parsed(friendship->>'UserGameFriendShipData')->'friendIds')));

-- A request for lives reads "given/asked/{1_17:time},{2_23:time},".
CREATE OR REPLACE FUNCTION cloud.givers(request text) RETURNS integer LANGUAGE sql IMMUTABLE
    RETURN length(request) - length(replace(request, '{', ''));

CREATE OR REPLACE FUNCTION cloud.adds_help(me text, old text, new text) RETURNS boolean LANGUAGE sql IMMUTABLE
    RETURN split_part(new, '/', 2) = split_part(old, '/', 2)
       AND cloud.whole(split_part(new, '/', 1)) = cloud.givers(new)
       AND cloud.givers(new) <= cloud.whole(split_part(old, '/', 2))
       AND new ~ '^[^/]*/[^/]*/[^/]*$'
       AND regexp_replace(split_part(new, '/', 3), '\{[0-9]+_' || me || ':[0-9]+\},$', '') = split_part(old, '/', 3)
       AND cloud.givers(new) = cloud.givers(old) + 1;

-- The same for a message of the global or a private chat.
CREATE OR REPLACE FUNCTION cloud.adds_help_to(me text, old jsonb, new jsonb) RETURNS boolean LANGUAGE sql IMMUTABLE
    RETURN CASE WHEN old->'chatMessageType' = '3' AND jsonb_typeof(new) = 'object' THEN
        old - 'chatMessage' = new - 'chatMessage' AND cloud.adds_help(me, old->>'chatMessage', new->>'chatMessage') END;

-- ------------------------------------------------------------------ Reading

-- What a player sees of a collection: 'all', 'own' (the document with their id), 'shared' (those that name them as a
-- reader), or null.
CREATE OR REPLACE FUNCTION cloud.sight(me text, collection text) RETURNS text LANGUAGE plpgsql STABLE AS $$
DECLARE
    kind text := cloud.kind_of(collection);
BEGIN
    RETURN CASE
        WHEN me IS NULL THEN 'all'
        WHEN kind IN ('user', 'team', 'inbox', 'jackpot', 'global chat', 'friends', 'store version', 'clock') THEN 'all'
        WHEN kind IN ('mapping', 'lives') THEN 'own'
        WHEN kind = 'friendship' THEN 'shared'
        WHEN kind = 'chat' THEN CASE WHEN cloud.team_of(me) = split_part(collection, '/', 4) THEN 'all' ELSE 'own' END
        WHEN kind = 'save' AND split_part(collection, '/', 2) = me THEN 'all'
        WHEN kind = 'level counter' AND split_part(collection, '/', 4) = me THEN 'all'
    END;
END $$;

-- ------------------------------------------------------------------ Users

CREATE OR REPLACE FUNCTION cloud.may_join(me text, team text, level bigint, batch jsonb) RETURNS boolean
LANGUAGE plpgsql AS $$
DECLARE
    path text := cloud.world('LBTeam/' || team);
    it jsonb := cloud.stored(path);
BEGIN
    IF coalesce(it, batch->path)->>'Leader' = me AND cloud.members_besides(me, team) = 0 THEN
        RETURN true;  -- just founded
    END IF;
    RETURN it->>'TeamType' = 'Public' AND coalesce(level, 0) >= coalesce(cloud.whole(it->>'RequiredLevel'), 0)
       AND cloud.has_room(me, team);
END $$;

CREATE OR REPLACE FUNCTION cloud.may_write_user(me text, player text, old jsonb, new jsonb, batch jsonb) RETURNS boolean
LANGUAGE plpgsql AS $$
DECLARE
    was_in text := coalesce(cloud.short_text(old->'TeamID'), '');
    is_in text := coalesce(cloud.short_text(new->'TeamID'), '');
    my_team text;
    changed text[];
BEGIN
    IF player = me THEN
        RETURN is_in IN ('', was_in) OR cloud.may_join(me, is_in, cloud.whole(new->>'ReachLevel'), batch);
    ELSIF old IS NULL OR new IS NULL THEN
        RETURN false;
    END IF;
    changed := cloud.changed(old, new);
    my_team := nullif(cloud.team_of(me), '');
    IF changed <@ '{ViewedUsers}' THEN
        RETURN changed = '{}' OR new->'ViewedUsers' = to_jsonb(concat_ws(',', nullif(old->>'ViewedUsers', ''), me));
    ELSIF 'LastUpdateTime' = ANY (changed) AND cloud.whole((new->'LastUpdateTime')::text) IS NULL THEN
        RETURN false;
    ELSIF was_in = is_in THEN  -- a team-mate helps
        RETURN was_in = my_team AND changed <@ '{Request, LastUpdateTime}'
           AND new->'Request' = to_jsonb(coalesce(cloud.whole(old->>'Request'), 0) + 1);
    ELSIF is_in = '' THEN  -- a kick
        RETURN was_in = my_team AND changed <@ '{TeamID, IsUserRemovedBytheLeader, LastUpdateTime}'
           AND new->'TeamID' = '""' AND cloud.short_text(coalesce(new->'IsUserRemovedBytheLeader', '""')) IS NOT NULL
           AND (cloud.holds('Leader', me, my_team) OR cloud.holds('CoLeader', me, my_team))
           AND NOT cloud.holds('Leader', player, my_team);
    END IF;
    RETURN was_in = '' AND new->'TeamID' = to_jsonb(my_team) AND changed <@ '{TeamID, LastUpdateTime}'  -- a request is accepted
       AND cloud.holds('Leader', me, my_team) AND cloud.has_room(player, my_team)
       AND EXISTS (SELECT FROM json_each_text(cloud.stored(cloud.world('LBChat/' || my_team || '/Messages/' || player)))
                   WHERE value ^@ 'RequestToJoinTeamType:');
END $$;

-- ------------------------------------------------------------------ Teams

CREATE OR REPLACE FUNCTION cloud.may_write_team(me text, team text, old jsonb, new jsonb, batch jsonb) RETURNS boolean
LANGUAGE plpgsql STABLE AS $$
DECLARE
    numbers text[] := '{Member, TeamScore, TeamRequest, Help, TrmScore, RequiredLevel, TeamIcon, LastUpdateTime}';
    allowed text[] := '{TrmScore, Member, LastUpdateTime}';
    changed text[] := cloud.changed(old, new);
BEGIN
    IF new IS NULL THEN
        RETURN cloud.may_dissolve(me, team);
    ELSIF old IS NULL THEN
        RETURN new->>'Leader' = me AND team ~ '^[0-9]+$';
    END IF;
    IF team IN (cloud.team_of(me), cloud.team_of(me, batch)) THEN
        allowed := allowed || '{TeamScore, TeamRequest, Help, TeamUserIDs}';
        -- An office whose holder is no member is anybody's to mend: a new leader, no co-leader.
        IF cloud.team_of(old->>'Leader', batch) <> team THEN
            allowed := allowed || '{Leader}';
        END IF;
        IF cloud.team_of(old->>'CoLeader', batch) <> team AND new->>'CoLeader' = '' THEN
            allowed := allowed || '{CoLeader}';
        END IF;
    END IF;
    IF cloud.holds('Leader', me, team) THEN
        allowed := allowed || '{TeamName, TeamDESC, TeamType, RequiredLevel, TeamIcon, Leader, CoLeader}';
    END IF;
    RETURN changed <@ allowed AND NOT EXISTS (
        SELECT FROM unnest(changed) AS field
        WHERE CASE WHEN field = ANY (numbers) THEN cloud.whole((new->field)::text) IS NULL
                   ELSE jsonb_typeof(new->field) IS DISTINCT FROM 'string' OR length(new->>field) > 2000 END);
END $$;

-- ------------------------------------------------------------------ Chats

-- An entry of a team's chat reads "Kind:text"; `old` and `new` are one entry of another player's document.
CREATE OR REPLACE FUNCTION cloud.may_touch_entry(me text, team text, sender text, old text, new text, batch jsonb)
RETURNS boolean LANGUAGE plpgsql STABLE AS $$
DECLARE
    leads boolean := cloud.holds('Leader', me, team);
    kind text := split_part(coalesce(new, old), ':', 1);
    was text := substr(old, length(kind) + 2);
    becomes text := substr(new, length(kind) + 2);
BEGIN
    IF new IS NULL THEN
        RETURN leads OR kind = 'RequestingHeartType'
            AND (cloud.givers(was) >= cloud.whole(split_part(was, '/', 2)) OR cloud.team_of(sender, batch) <> team);
    ELSIF kind IN ('JoinedTeamType', 'LeaveType', 'PromoteType', 'DemoteType') THEN
        RETURN leads OR kind = 'LeaveType' AND old IS NULL AND cloud.holds('CoLeader', me, team);
    ELSIF split_part(old, ':', 1) IS DISTINCT FROM kind THEN
        RETURN false;
    ELSIF kind = 'RequestingHeartType' THEN
        RETURN cloud.adds_help(me, was, becomes);
    END IF;
    RETURN kind = 'CookPassType' AND rtrim(becomes, ',') = rtrim(was, ',') || ',' || me;  -- "Coin/250/17,23"
END $$;

CREATE OR REPLACE FUNCTION cloud.may_write_chat(me text, team text, sender text, old jsonb, new jsonb, batch jsonb)
RETURNS boolean LANGUAGE plpgsql STABLE AS $$
DECLARE
    changed text[] := cloud.changed(old, new);
BEGIN
    IF new IS NULL AND cloud.may_dissolve(me, team) THEN
        RETURN true;
    ELSIF EXISTS (SELECT FROM unnest(changed) AS key WHERE jsonb_typeof(new->key) <> 'string') THEN
        RETURN false;
    ELSIF sender = me THEN
        RETURN team IN (cloud.team_of(me), cloud.team_of(me, batch)) OR NOT EXISTS (
            SELECT FROM unnest(changed) AS key
            WHERE split_part(new->>key, ':', 1) NOT IN ('RequestToJoinTeamType', 'JoinedTeamType'));
    END IF;
    RETURN cloud.team_of(me) = team AND NOT EXISTS (
        SELECT FROM unnest(changed) AS key
        WHERE cloud.may_touch_entry(me, team, sender, old->>key, new->>key, batch) IS NOT TRUE);
END $$;

CREATE OR REPLACE FUNCTION cloud.may_write_global_chat(me text, room text, sender text, old jsonb, new jsonb)
RETURNS boolean LANGUAGE plpgsql STABLE AS $$
DECLARE
    changed text[] := cloud.changed(old, new);
    newest_to_trim bigint;
BEGIN
    IF sender = me THEN
        RETURN NOT EXISTS (SELECT FROM unnest(changed) AS key
                           WHERE new ? key AND cloud.parsed(new->>key)->>'chatUserID' IS DISTINCT FROM me);
    END IF;
    IF EXISTS (SELECT FROM unnest(changed) AS key WHERE new->key IS NULL) THEN
        SELECT cloud.whole(key) AS sent INTO newest_to_trim
        FROM cloud.documents, json_object_keys(body) AS key WHERE collection = room
        ORDER BY sent DESC NULLS LAST OFFSET 200 LIMIT 1;
    END IF;
    RETURN old IS NOT NULL AND NOT EXISTS (
        SELECT FROM unnest(changed) AS key
        WHERE CASE WHEN new->key IS NULL THEN cloud.whole(key) <= newest_to_trim
                   ELSE cloud.adds_help_to(me, cloud.parsed(old->>key), cloud.parsed(new->>key)) END IS NOT TRUE);
END $$;

-- ------------------------------------------------------------------ Lives and friends

CREATE OR REPLACE FUNCTION cloud.may_write_lives(me text, asker text, old jsonb, new jsonb) RETURNS boolean
LANGUAGE plpgsql STABLE AS $$
DECLARE
    changed text[] := cloud.changed(old, new);
BEGIN
    IF asker = me THEN
        RETURN NOT coalesce(new ?| changed, false);
    END IF;
    RETURN cardinality(changed) = 1 AND old->changed[1] IS NULL
       AND cloud.short_text(new->changed[1]) ^@ (me || ':')
       AND (nullif(cloud.team_of(me), '') = cloud.team_of(asker)
            OR EXISTS (SELECT FROM cloud.documents WHERE readers @> ARRAY[me, asker] AND body IS NOT NULL));
END $$;

-- The requests and friends of a friends document that don't name this player.
CREATE OR REPLACE FUNCTION cloud.entries_without(player text, friends jsonb) RETURNS jsonb[] LANGUAGE sql IMMUTABLE
    RETURN ARRAY(SELECT entry FROM jsonb_array_elements(cloud.list(friends->'gameFriendRequests')) AS entry
                 WHERE (player IN (entry->>'sentFromUser', entry->>'sentToUser')) IS NOT TRUE)
        || '"and"'::jsonb
        || ARRAY(SELECT entry FROM jsonb_array_elements(cloud.list(friends->'gameFriends')) AS entry
                 WHERE entry->>'userID' IS DISTINCT FROM player);

CREATE OR REPLACE FUNCTION cloud.may_write_friends(me text, owner text, old jsonb, new jsonb) RETURNS boolean
LANGUAGE plpgsql IMMUTABLE AS $$
DECLARE
    was jsonb := cloud.parsed(old->>'UserGameFriendsData');
    becomes jsonb := cloud.parsed(new->>'UserGameFriendsData');
BEGIN
    RETURN owner = me
        OR cloud.changed(old, new) <@ '{UserGameFriendsData}' AND jsonb_typeof(new->'UserGameFriendsData') = 'string'
           AND jsonb_typeof(becomes) = 'object' AND cloud.entries_without(me, was) = cloud.entries_without(me, becomes);
END $$;

CREATE OR REPLACE FUNCTION cloud.may_write_friendship(me text, old jsonb, new jsonb) RETURNS boolean
LANGUAGE plpgsql IMMUTABLE AS $$
DECLARE
    friends text[] := cloud.friends_in(coalesce(old, new));
    was jsonb := cloud.list(cloud.parsed(old->>'UserGameFriendShipData')->'gameFriendChatDatas');
    becomes jsonb := cloud.list(cloud.parsed(new->>'UserGameFriendShipData')->'gameFriendChatDatas');
BEGIN
    IF new IS NULL THEN
        RETURN old IS NULL OR me = ANY (friends);
    END IF;
    RETURN me = ANY (friends) AND cardinality(friends) = 2 AND cloud.friends_in(new) = friends AND NOT EXISTS (
        SELECT FROM (SELECT jsonb_array_elements(becomes) EXCEPT ALL SELECT jsonb_array_elements(was)) AS added (message)
        WHERE message->>'chatUserID' IS DISTINCT FROM me
          AND NOT EXISTS (SELECT FROM jsonb_array_elements(was) AS request WHERE cloud.adds_help_to(me, request, message)));
END $$;

-- ------------------------------------------------------------------ All writes

CREATE OR REPLACE FUNCTION cloud.may_write(me text, path text, old jsonb, new jsonb, batch jsonb) RETURNS boolean
LANGUAGE plpgsql AS $$
DECLARE
    collection text := cloud.collection_of(path);
    id text := cloud.id_of(path);
BEGIN
    RETURN me <> '' AND CASE cloud.kind_of(collection)
        WHEN 'mapping' THEN id = me
        WHEN 'save' THEN split_part(path, '/', 2) = me
        WHEN 'telemetry' THEN split_part(path, '/', 4) = me
        WHEN 'level counter' THEN split_part(path, '/', 4) = me
        WHEN 'user' THEN cloud.may_write_user(me, id, old, new, batch)
        WHEN 'team' THEN cloud.may_write_team(me, id, old, new, batch)
        WHEN 'chat root' THEN new IS NULL AND cloud.may_dissolve(me, id)
        WHEN 'chat' THEN cloud.may_write_chat(me, split_part(path, '/', 4), id, old, new, batch)
        WHEN 'global chat' THEN cloud.may_write_global_chat(me, collection, id, old, new)
        WHEN 'lives' THEN cloud.may_write_lives(me, id, old, new)
        WHEN 'friends' THEN cloud.may_write_friends(me, id, old, new)
        WHEN 'friendship' THEN cloud.may_write_friendship(me, old, new)
        WHEN 'inbox' THEN new IN (old, old || jsonb_build_object('claimedBy', cloud.list(old->'claimedBy') || to_jsonb(me)))
        WHEN 'jackpot' THEN id = 'SpinRootData' AND new->>'UserId' = me
    END;
END $$;
