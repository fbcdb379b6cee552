-- Who may read and write what, and what follows from it. What no rule allows is the operator's alone.
--
-- `me` is the caller's user id. A write is judged by what it changes: `old` and `new` are the document before and after
-- the whole batch, null where there is none. Nothing of the batch is stored yet, so rules that look at other documents
-- see the state before it; `batch` maps each written path to what it will be, and a room to what may be trimmed. A rule
-- that yields null refuses. Nothing is locked meanwhile: rules may read what they like, and change nothing.
--
-- What the server knows by itself no rule judges: cloud.settled has the last word on it, whatever was written.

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

-- Who is in a team, once the batch is stored.
CREATE OR REPLACE FUNCTION cloud.members(team text, batch jsonb) RETURNS TABLE (id text, level bigint) LANGUAGE plpgsql STABLE AS $$
DECLARE
    users text := cloud.world('LBDataNewTST');
BEGIN
    RETURN QUERY SELECT it.id COLLATE "default", it."ReachLevel" FROM cloud.documents AS it
                 WHERE collection = users AND "TeamID" = team AND NOT batch ? (users || '/' || it.id)
                 UNION ALL
                 SELECT cloud.id_of(key), cloud.whole(value->>'ReachLevel') FROM jsonb_each(batch)
                 WHERE cloud.collection_of(key) = users AND cloud.short_text(value->'TeamID') = team;
END $$;

-- 'Leader' or 'CoLeader'; an office counts only while its holder is a member.
CREATE OR REPLACE FUNCTION cloud.holds(office text, player text, team text) RETURNS boolean LANGUAGE sql STABLE
    RETURN coalesce(cloud.stored(cloud.world('LBTeam/' || team))->>office = player AND cloud.team_of(player) = team, false);

-- As texts: 50.0 is another number than 50 for the games, and not for jsonb.
CREATE OR REPLACE FUNCTION cloud.changed(old jsonb, new jsonb) RETURNS text[] LANGUAGE plpgsql IMMUTABLE AS $$
BEGIN
    RETURN ARRAY(SELECT key FROM jsonb_each(old) AS was FULL JOIN jsonb_each(new) AS now USING (key)
                 WHERE was.value::text IS DISTINCT FROM now.value::text);
END $$;

-- Of these fields, which the games or the rules read: each is of its type, or absent.
CREATE OR REPLACE FUNCTION cloud.are_sound(fields text[], document jsonb, texts text[], numbers text[]) RETURNS boolean
LANGUAGE plpgsql IMMUTABLE AS $$
BEGIN
    RETURN NOT EXISTS (SELECT FROM unnest(fields) AS field
                       WHERE field = ANY (texts) AND (jsonb_typeof(document->field) <> 'string'
                                                      OR octet_length((document->field)::text) > 2000)
                          OR field = ANY (numbers) AND document ? field AND cloud.whole((document->field)::text) IS NULL);
END $$;

-- Unix seconds, by the writer's clock: what comes from the future would stay on top for ever. A clock that is off by seven
-- hours or more is the player's to set, as their game tells them; less may be a time zone.
CREATE OR REPLACE FUNCTION cloud.is_past(sent bigint) RETURNS boolean LANGUAGE sql STABLE
    RETURN sent BETWEEN 0 AND cloud.microseconds() / 1000000 + 7 * 3600;

CREATE OR REPLACE FUNCTION cloud.list(value jsonb) RETURNS jsonb LANGUAGE sql IMMUTABLE
    RETURN CASE jsonb_typeof(value) WHEN 'array' THEN value ELSE '[]' END;

CREATE OR REPLACE FUNCTION cloud.friends_in(friendship jsonb) RETURNS text[] LANGUAGE sql IMMUTABLE
    RETURN ARRAY(SELECT jsonb_array_elements_text(
                            cloud.list(cloud.parsed(friendship->>'UserGameFriendShipData')->'friendIds')));

-- A request for lives reads "given/asked/{1_17:time},{2_23:time},", and each giver adds the next of these marks.
CREATE OR REPLACE FUNCTION cloud.givers(request text) RETURNS integer LANGUAGE sql IMMUTABLE
    RETURN length(request) - length(replace(request, '{', ''));

-- One life a day comes from each, counted from the request by the server's clock.
CREATE OR REPLACE FUNCTION cloud.adds_help(me text, asked bigint, old text, new text) RETURNS boolean LANGUAGE sql STABLE
    RETURN cloud.givers(old) < cloud.whole(split_part(old, '/', 2))
       AND regexp_count(old, '_' || me || ':') <= greatest(cloud.microseconds() / 86400000000 - asked / 86400, 0)
       AND new = cloud.givers(new) || '/' || split_part(old, '/', 2) || '/' || split_part(old, '/', 3) || '{'
                 || cloud.givers(old) + 1 || '_' || me || ':' || cloud.whole(rtrim(split_part(new, ':', -1), '},')) || '},';

-- A message of the global or a private chat, as its sender may add it. 300 of the longest fit into one document.
CREATE OR REPLACE FUNCTION cloud.is_message_of(me text, message jsonb) RETURNS boolean LANGUAGE sql STABLE
    RETURN jsonb_typeof(message) = 'object' AND message->'chatUserID' = to_jsonb(me)
       AND message - '{chatUserID, chatTime, chatMessageType, chatMessage}'::text[] = '{}'
       AND cloud.is_past(cloud.whole((message->'chatTime')::text)) AND (message->'chatMessageType')::text ~ '^[0-9]{1,2}$'
       AND jsonb_typeof(message->'chatMessage') = 'string' AND octet_length(to_json(message::text)::text) <= 2500;

CREATE OR REPLACE FUNCTION cloud.is_life(message text) RETURNS boolean LANGUAGE sql IMMUTABLE
    RETURN CASE WHEN message ^@ '{' THEN coalesce(cloud.parsed(message)->'chatMessageType' = '5', false) ELSE false END;

-- A life that is given in one of them.
CREATE OR REPLACE FUNCTION cloud.adds_help_to(me text, old jsonb, new jsonb) RETURNS boolean LANGUAGE sql STABLE
    RETURN CASE WHEN old->'chatMessageType' = '3' AND jsonb_typeof(new) = 'object' THEN
        cloud.changed(old, new) = '{chatMessage}' AND jsonb_typeof(new->'chatMessage') = 'string'
        AND cloud.adds_help(me, cloud.whole(old->>'chatTime'), old->>'chatMessage', new->>'chatMessage') END;

-- ------------------------------------------------------------------ Reading

-- Who may read a document, and hears of its changes: null for all. Of a friendship the two. Nobody can ask later for what they
-- couldn't read then, and nobody loses it.
CREATE OR REPLACE FUNCTION cloud.readers_now(path text, friends text[] = '{}') RETURNS text[] LANGUAGE plpgsql STABLE AS $$
DECLARE
    owner text := cloud.id_of(path);
    kind text := cloud.kind_of(cloud.collection_of(path));
    team text COLLATE "default" := split_part(path, '/', 4);  -- as the index has it, whatever the path's collation
BEGIN
    RETURN CASE
        WHEN kind IN ('user', 'team', 'inbox', 'jackpot', 'global chat', 'friends', 'store version', 'clock') THEN NULL
        WHEN kind IN ('mapping', 'lives') THEN ARRAY[owner]
        WHEN kind = 'friendship' THEN friends
        WHEN kind = 'chat' THEN owner || ARRAY(SELECT id FROM cloud.documents WHERE documents.collection = cloud.world('LBDataNewTST')
                                                                                AND "TeamID" = team)
        WHEN kind = 'save' THEN ARRAY[split_part(path, '/', 2)]
        WHEN kind = 'level counter' THEN ARRAY[split_part(path, '/', 4)]
        ELSE '{}' END;
END $$;

-- What a player sees of a collection: 'all', 'own' (the document with their id), 'shared' (those that name them as a
-- reader), or null.
CREATE OR REPLACE FUNCTION cloud.sight(me text, collection text) RETURNS text LANGUAGE plpgsql STABLE AS $$
DECLARE
    readers text[] := cloud.readers_now(collection || '/?');
BEGIN
    RETURN CASE WHEN me IS NULL OR readers IS NULL OR me = ANY (readers) THEN 'all'
                WHEN cloud.kind_of(collection) = 'friendship' THEN 'shared'
                WHEN me = ANY (cloud.readers_now(concat(collection, '/', me))) THEN 'own' END;
END $$;

-- ------------------------------------------------------------------ Users

-- One that the batch founds, or a public one.
CREATE OR REPLACE FUNCTION cloud.may_join(team text, level bigint, batch jsonb) RETURNS boolean LANGUAGE sql STABLE
    RETURN (SELECT CASE WHEN it IS NULL THEN batch->>path IS NOT NULL
                        ELSE it->>'TeamType' = 'Public' AND coalesce(level, 0) >= coalesce(cloud.whole(it->>'RequiredLevel'), 0) END
            FROM cloud.world('LBTeam/' || team) AS path, cloud.stored(path) AS it);

CREATE OR REPLACE FUNCTION cloud.may_write_user(me text, player text, old jsonb, new jsonb, batch jsonb) RETURNS boolean
LANGUAGE plpgsql STABLE AS $$
DECLARE
    texts text[] := '{TeamID, Country, DisplayName, IsUserRemovedBytheLeader}';
    numbers text[] := '{ReachLevel, LastUpdateTime, Request, Help}';
    was_in text := coalesce(cloud.short_text(old->'TeamID'), '');
    is_in text := coalesce(cloud.short_text(new->'TeamID'), '');
    my_team text;
    changed text[] := cloud.changed(old, new);
BEGIN
    IF NOT cloud.are_sound(changed, new, texts, numbers)
       OR 'LastUpdateTime' = ANY (changed) AND NOT cloud.is_past(cloud.whole(new->>'LastUpdateTime'))
       OR is_in NOT IN ('', was_in) AND (SELECT count(*) FROM cloud.members(is_in, batch)) > 30 THEN
        RETURN false;
    ELSIF player = me THEN
        RETURN coalesce(octet_length(new::text) <= greatest(60000, octet_length(old::text))  -- everybody online gets it
                        AND cloud.is_short(new::text || repeat(':', 100)), true)             -- and others add some fields
           AND (is_in IN ('', was_in) OR cloud.may_join(is_in, cloud.whole(new->>'ReachLevel'), batch));
    ELSIF old IS NULL OR new IS NULL THEN
        RETURN false;
    END IF;
    my_team := nullif(cloud.team_of(me), '');
    IF changed <@ '{ViewedUsers}' THEN
        RETURN changed = '{}' OR new->'ViewedUsers' = to_jsonb(concat_ws(',', nullif(old->>'ViewedUsers', ''), me))
                                 AND (me = ANY (regexp_split_to_array(old->>'ViewedUsers', '[, ]+'))) IS NOT TRUE
                                 AND length(new->>'ViewedUsers') < 20000;
    ELSIF was_in = is_in THEN  -- a team-mate helps
        RETURN was_in = my_team AND changed <@ '{Request, LastUpdateTime}'
           AND new->'Request' = to_jsonb(coalesce(cloud.whole(old->>'Request'), 0) + 1);
    ELSIF is_in = '' THEN  -- a kick
        RETURN was_in = my_team AND changed <@ '{TeamID, IsUserRemovedBytheLeader, LastUpdateTime}'
           AND new->'TeamID' = '""' AND (cloud.holds('Leader', me, my_team) OR cloud.holds('CoLeader', me, my_team))
           AND NOT cloud.holds('Leader', player, my_team);
    END IF;
    RETURN was_in = '' AND new->'TeamID' = to_jsonb(my_team) AND changed <@ '{TeamID, LastUpdateTime}'  -- a request is accepted
       AND cloud.holds('Leader', me, my_team) AND EXISTS (
        SELECT FROM json_each_text(cloud.stored(cloud.world('LBChat/' || my_team || '/Messages/' || player)))
        WHERE value ^@ 'RequestToJoinTeamType:');
END $$;

-- ------------------------------------------------------------------ Teams

-- Only its members write it, and only its leader what isn't counted.
CREATE OR REPLACE FUNCTION cloud.may_write_team(me text, team text, old jsonb, new jsonb, batch jsonb) RETURNS boolean
LANGUAGE plpgsql STABLE AS $$
DECLARE
    counts text[] := '{Member, TeamScore, TeamUserIDs, TeamRequest, Help, TrmScore, LastUpdateTime}';
    numbers text[] := '{Member, TeamScore, TeamRequest, Help, TrmScore, LastUpdateTime, RequiredLevel, TeamIcon}';
    texts text[] := '{TeamID, Leader, CoLeader, TeamName, TeamDESC, Country, TeamType, TeamUserIDs}';
    changed text[] := cloud.changed(old, new);
BEGIN
    IF new IS NULL OR team NOT IN (cloud.team_of(me), cloud.team_of(me, batch)) THEN
        RETURN true;  -- which changes nothing
    END IF;
    RETURN changed <@ (numbers || texts) AND cloud.are_sound(changed, new, texts, numbers)
       AND octet_length((new - counts)::text) <= greatest(4000, octet_length(old::text))  -- every game reads all teams
       AND (changed <@ counts OR cloud.holds('Leader', me, team) OR old IS NULL AND team ~ '^[0-9]{1,18}$');
END $$;

-- ------------------------------------------------------------------ Chats

-- An entry of a team's chat reads "Kind:text"; `old` and `new` are one entry of another player's document.
CREATE OR REPLACE FUNCTION cloud.may_touch_entry(me text, team text, sender text, sent bigint, old text, new text, batch jsonb)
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
        RETURN (leads OR kind = 'LeaveType') AND old IS NULL
           AND becomes ~ '^.* has (joined the|left this|been (promoted|demoted) by the) (Team|Leader)$';
    ELSIF split_part(old, ':', 1) IS DISTINCT FROM kind THEN
        RETURN false;
    ELSIF kind = 'RequestingHeartType' THEN
        RETURN cloud.adds_help(me, sent, was, becomes) AND batch ? cloud.world('LBLivesData/' || sender);  -- with the life
    END IF;
    was := rtrim(was, ',');  -- "Coin/250/17,23"
    RETURN kind = 'CookPassType' AND becomes IN (was || ',' || me, was || ',' || me || ',')
       AND NOT me = ANY (string_to_array(split_part(was, '/', 3), ','));
END $$;

-- The coins that a player may still give to their team: once for each pass that they have bought.
CREATE OR REPLACE FUNCTION cloud.gifts_due(me text, batch jsonb) RETURNS bigint LANGUAGE sql STABLE
    RETURN (SELECT count(DISTINCT pass) - coalesce(max(gifts), 0)
            FROM cloud.players, cloud.world('LBDataNewTST/' || me) AS path,
                 jsonb_each_text(coalesce(batch->path, cloud.stored(path)::jsonb)), string_to_table(value, '$') AS pass
            WHERE id = me AND key ^@ 'seasonPassPurchaseIDs' AND pass ~ '^[A-Z]+#.+#$');

CREATE OR REPLACE FUNCTION cloud.may_write_chat(me text, team text, sender text, old jsonb, new jsonb, batch jsonb)
RETURNS boolean LANGUAGE plpgsql STABLE AS $$
DECLARE
    changed text[] := cloud.changed(old, new);
BEGIN
    IF EXISTS (SELECT FROM unnest(changed) AS key
               WHERE new ? key AND (jsonb_typeof(new->key) = 'string' AND octet_length((new->key)::text) <= 2500
                                    AND cloud.is_past(cloud.whole(key))) IS NOT TRUE) THEN
        RETURN false;
    ELSIF sender = me AND team IN (cloud.team_of(me), cloud.team_of(me, batch)) THEN
        RETURN (SELECT count(*) = 0 OR count(*) <= cloud.gifts_due(me, batch)
                FROM unnest(changed) AS key WHERE new->>key ^@ 'CookPassType:');
    ELSIF sender = me THEN  -- a stranger may only ask to join, and only once
        RETURN NOT EXISTS (SELECT FROM unnest(changed) AS key WHERE new->>key !~ '^(RequestToJoinTeam|Leave)Type:')
           AND (NOT new ?| changed OR (SELECT count(*) FROM jsonb_each_text(new) WHERE value ^@ 'RequestToJoinTeamType:') <= 1);
    END IF;
    RETURN cloud.team_of(me) = team AND NOT EXISTS (
        SELECT FROM unnest(changed) AS key
        WHERE cloud.may_touch_entry(me, team, sender, cloud.whole(key), old->>key, new->>key, batch) IS NOT TRUE);
END $$;

-- Of a room in which the batch deletes messages: up to when anybody may, so that the newest 200 stay. Lives aren't shown there.
CREATE OR REPLACE FUNCTION cloud.trimmed(paths text[], bodies json[]) RETURNS jsonb LANGUAGE plpgsql STABLE AS $$
BEGIN
    RETURN (SELECT coalesce(jsonb_object_agg(room, (
                SELECT sent FROM (SELECT cloud.whole(key) AS sent, value FROM cloud.documents, json_each_text(body) AS it (key, value)
                                  WHERE collection = room ORDER BY sent DESC NULLS LAST OFFSET 0) AS latest
                WHERE NOT cloud.is_life(value) OFFSET 200 LIMIT 1)), '{}')
            FROM (SELECT DISTINCT cloud.collection_of(path) AS room FROM unnest(paths, bodies) AS it (path, body)
                  WHERE cloud.kind_of(cloud.collection_of(path)) = 'global chat'
                    AND EXISTS (SELECT json_object_keys(cloud.stored(path)) EXCEPT SELECT json_object_keys(body))) AS rooms);
END $$;

-- The lives that a player sends to another with this document of theirs. One from before the request, by whosever clock, would be
-- tidied away at once.
CREATE OR REPLACE FUNCTION cloud.lives_sent(asker text, asked bigint, old jsonb, new jsonb) RETURNS bigint LANGUAGE sql STABLE
    RETURN (SELECT count(*) FROM unnest(cloud.changed(old, new)) AS key
            WHERE cloud.parsed(new->>key) @> jsonb_build_object('chatMessageType', 5, 'chatMessage', asker)
              AND cloud.whole(key) > asked - 14 * 3600);

CREATE OR REPLACE FUNCTION cloud.may_write_global_chat(me text, room text, sender text, old jsonb, new jsonb, batch jsonb)
RETURNS boolean LANGUAGE plpgsql STABLE AS $$
DECLARE
    changed text[] := cloud.changed(old, new);
    written text[] := ARRAY(SELECT key FROM unnest(changed) AS key WHERE new ? key);
    newest_to_trim bigint := batch->>room;
BEGIN
    RETURN CASE WHEN sender = me THEN (SELECT coalesce(sum(lives) <= 300 AND max(lives) <= 12 AND max(longest) <= 200, true) FROM (
                    SELECT count(*) AS lives, max(length(value)) AS longest FROM jsonb_each_text(new) WHERE cloud.is_life(value)
                    GROUP BY cloud.parsed(value)->'chatMessage') AS asker)
                -- Each request that is marked as helped takes a life, which is a message of its own.
                ELSE old IS NOT NULL AND (written = '{}' OR cardinality(written) <= cloud.lives_sent(
                    sender, (SELECT max(cloud.whole(key)) FROM unnest(written) AS key),
                    cloud.stored(room || '/' || me)::jsonb, nullif(batch->(room || '/' || me), 'null'))) END
       AND NOT EXISTS (
        SELECT FROM unnest(changed) AS key, cloud.parsed(old->>key) AS was, cloud.parsed(new->>key) AS becomes,
                    cloud.is_life(old->>key) AS is_life
        WHERE CASE WHEN sender = me AND is_life IS NOT TRUE
                   THEN new->key IS NULL OR cloud.is_message_of(me, becomes) AND becomes->>'chatTime' = key
                   -- An old message may go. A life that waits for its asker goes with them, or after a month.
                   WHEN new->key IS NULL THEN is_life AND was->>'chatMessage' = me OR cloud.whole(key) <= newest_to_trim
                        AND (NOT is_life OR cloud.whole(key) < cloud.microseconds() / 1000000 - 30 * 24 * 3600 + 600)
                   ELSE jsonb_typeof(new->key) = 'string' AND cloud.is_compact(new->>key)
                        AND cloud.adds_help_to(me, was, becomes) END IS NOT TRUE);
END $$;

-- ------------------------------------------------------------------ Lives and friends

CREATE OR REPLACE FUNCTION cloud.may_write_lives(me text, asker text, old jsonb, new jsonb) RETURNS boolean
LANGUAGE plpgsql STABLE AS $$
DECLARE
    changed text[] := cloud.changed(old, new);
BEGIN
    RETURN asker = me OR cardinality(changed) = 1 AND old->changed[1] IS NULL AND cloud.is_past(cloud.whole(changed[1]))
       AND cloud.short_text(new->changed[1]) ^@ (me || ':')
       AND (SELECT count(*) FROM jsonb_each_text(new) WHERE value ^@ (me || ':')) <= 12
       AND (nullif(cloud.team_of(me), '') = cloud.team_of(asker)
            OR EXISTS (SELECT FROM cloud.documents WHERE readers @> ARRAY[me, asker]));
END $$;

-- JSON that games read, as text, without anything that lengthens it for nothing.
CREATE OR REPLACE FUNCTION cloud.is_compact(words text) RETURNS boolean LANGUAGE sql IMMUTABLE
    RETURN CASE WHEN cloud.is_readable(words) THEN octet_length(words) <= octet_length(words::jsonb::text) END;

CREATE OR REPLACE FUNCTION cloud.may_write_friendship(me text, old jsonb, new jsonb, batch jsonb) RETURNS boolean
LANGUAGE plpgsql STABLE AS $$
DECLARE
    friends text[] := cloud.friends_in(coalesce(old, new));
    record jsonb := cloud.parsed(new->>'UserGameFriendShipData');
    was_record jsonb := cloud.parsed(old->>'UserGameFriendShipData');
    was jsonb := cloud.list(was_record->'gameFriendChatDatas');
    becomes jsonb := cloud.list(record->'gameFriendChatDatas');
BEGIN
    RETURN CASE WHEN new IS NULL THEN old IS NULL OR me = ANY (friends)
                ELSE me = ANY (friends) AND cardinality(friends) = 2
       AND new - 'UserGameFriendShipData' = '{}' AND cloud.is_compact(new->>'UserGameFriendShipData')
       AND jsonb_typeof(new->'UserGameFriendShipData') = 'string' AND record->'friendIds' = to_jsonb(friends)
       AND cloud.are_sound(cloud.changed(was_record, record), record, '{friendshipUniqueID}', '{friendshipStartDateTime}')
       AND (old IS NOT NULL OR (SELECT count(*) FROM cloud.documents WHERE readers @> friends) < 5)
       AND octet_length((record - 'gameFriendChatDatas')::text) <= 1000 AND jsonb_array_length(becomes) <= greatest(300, jsonb_array_length(was))
       AND NOT EXISTS (
        SELECT FROM (SELECT jsonb_array_elements(becomes)::text EXCEPT ALL SELECT jsonb_array_elements(was)::text) AS added (message)
        WHERE cloud.is_message_of(me, message::jsonb) IS NOT TRUE
          AND NOT EXISTS (SELECT FROM jsonb_array_elements(was) AS request
                          WHERE cloud.adds_help_to(me, request, message::jsonb)
                            AND batch ? cloud.world('LBLivesData/' || (request->>'chatUserID')))) END;
END $$;

-- ------------------------------------------------------------------ All writes

-- Whether a player might ever write there. Asked before anything is locked.
CREATE OR REPLACE FUNCTION cloud.is_open_to(me text, path text) RETURNS boolean LANGUAGE sql IMMUTABLE
    RETURN me IS NULL OR me <> '' AND CASE cloud.kind_of(cloud.collection_of(path))
        WHEN 'mapping' THEN cloud.id_of(path) = me
        WHEN 'save' THEN split_part(path, '/', 2) = me
        WHEN 'telemetry' THEN split_part(path, '/', 4) = me
        WHEN 'level counter' THEN split_part(path, '/', 4) = me
        WHEN 'store version' THEN false
        ELSE cloud.kind_of(cloud.collection_of(path)) IS NOT NULL END;

CREATE OR REPLACE FUNCTION cloud.may_write(me text, path text, old jsonb, new jsonb, batch jsonb) RETURNS boolean
LANGUAGE plpgsql STABLE AS $$
DECLARE
    collection text := cloud.collection_of(path);
    id text := cloud.id_of(path);
BEGIN
    RETURN cloud.is_open_to(me, path) AND CASE cloud.kind_of(collection)
        WHEN 'user' THEN cloud.may_write_user(me, id, old, new, batch)
        WHEN 'team' THEN cloud.may_write_team(me, id, old, new, batch)
        WHEN 'chat root' THEN new IS NULL
        WHEN 'chat' THEN cloud.may_write_chat(me, split_part(path, '/', 4), id, old, new, batch)
        WHEN 'global chat' THEN cloud.may_write_global_chat(me, collection, id, old, new, batch)
        WHEN 'lives' THEN cloud.may_write_lives(me, id, old, new)
        WHEN 'friends' THEN new IS NULL OR octet_length(new::text) <= greatest(500000, octet_length(old::text))  -- two at once
        WHEN 'friendship' THEN cloud.may_write_friendship(me, old, new, batch)
        WHEN 'inbox' THEN old IS NOT NULL AND new IS NOT NULL AND CASE cloud.changed(old, new)
            WHEN '{}' THEN true
            WHEN '{claimedBy}' THEN NOT cloud.list(old->'claimedBy') @> to_jsonb(me)
                                    AND new->'claimedBy' = cloud.list(old->'claimedBy') || to_jsonb(me) END
        WHEN 'jackpot' THEN id = 'SpinRootData' AND new->>'UserId' = me AND octet_length(new::text) <= 10000
        ELSE true  -- the player's own
    END;
END $$;

-- ------------------------------------------------------------------ What follows by itself

-- Who is in a team, how many they are and what their levels add up to, their own records tell. Who leads it is a member.
-- Null when nobody is left.
CREATE OR REPLACE FUNCTION cloud.counted(team text, body json, batch jsonb) RETURNS json LANGUAGE plpgsql STABLE AS $$
DECLARE
    listed text[] := string_to_array(cloud.stored(cloud.world('LBTeam/' || team))->>'TeamUserIDs', ',');
    offices text[] := ARRAY[body->>'CoLeader', body->>'Leader'];
BEGIN
    RETURN (SELECT json_strip_nulls(json_build_object(
                'TeamUserIDs', coalesce(string_agg(id, ',' ORDER BY array_position(listed, id), id), ''), 'Member', count(*),
                'TeamScore', least(coalesce(sum(level), 0), 2147483647),
                'Leader', (array_agg(id ORDER BY array_position(offices, id) DESC NULLS LAST, level DESC NULLS LAST, id))[1],
                'CoLeader', CASE WHEN NOT offices[1] = ANY (array_append(array_agg(id), '')) THEN '' END))
            FROM cloud.members(team, batch) HAVING count(*) > 0);
END $$;

-- Of a sender's messages those that are untrue, and the oldest beyond as many. Lives that wait for their askers stay.
CREATE OR REPLACE FUNCTION cloud.without(untrue text[], messages json, most integer) RETURNS json LANGUAGE sql IMMUTABLE
    RETURN (SELECT json_object_agg(key, json '{"$delete":true}')
            FROM (SELECT key, key = ANY (untrue) AS is_untrue,
                         row_number() OVER (PARTITION BY key = ANY (untrue) ORDER BY length(key) DESC, key DESC) AS place
                  FROM json_each_text(messages) WHERE NOT cloud.is_life(value) OR key = ANY (untrue)) AS message
            WHERE is_untrue OR place > most);

-- In another's list of requests and playmates a player writes what it says of the two, and no more than games read.
CREATE OR REPLACE FUNCTION cloud.friends_after(old jsonb, new jsonb, me text, owner text) RETURNS jsonb
LANGUAGE sql IMMUTABLE AS $$
    WITH entries AS (
        SELECT was, key, entry, place, between, between IN (ARRAY[me, owner], ARRAY[owner, me]) AS is_ours
        FROM (VALUES (true, old), (false, new)) AS document (was, body),
             unnest('{gameFriendRequests, gameFriends}'::text[]) AS key,
             jsonb_array_elements(cloud.list(body->key)) WITH ORDINALITY AS it (entry, place),
             LATERAL (SELECT CASE key WHEN 'gameFriends' THEN ARRAY[entry->>'userID', owner]
                                      ELSE ARRAY[entry->>'sentFromUser', entry->>'sentToUser'] END) AS two (between))
    SELECT old || '{"gameFriendRequests": [], "gameFriends": []}' || coalesce(jsonb_object_agg(key, list), '{}')
    FROM (SELECT key, jsonb_agg(entry ORDER BY was DESC, place) AS list
          FROM (SELECT DISTINCT ON (key, was, between, CASE WHEN was THEN place END) *
                FROM entries WHERE was <> is_ours AND (was OR length(entry::text) <= 300)) AS kept GROUP BY key) AS lists
$$;

-- What the server makes of a document that a player has written. Here it believes nobody, so here nothing is refused.
CREATE OR REPLACE FUNCTION cloud.settled(me text, path text, body json, batch jsonb) RETURNS json LANGUAGE plpgsql STABLE AS $$
DECLARE
    id text := cloud.id_of(path);
    was json := cloud.stored(path);
    friends jsonb;
    known json;
BEGIN
    CASE cloud.kind_of(cloud.collection_of(path))
        WHEN 'user' THEN  -- nobody makes another one seem away
            SELECT json_build_object('LastUpdateTime', was->'LastUpdateTime') INTO known
            WHERE id <> me AND cloud.whole(body->>'LastUpdateTime') < cloud.whole(was->>'LastUpdateTime');
        WHEN 'team' THEN
            IF body IS NULL OR NOT id IN (cloud.team_of(me), cloud.team_of(me, batch)) THEN
                body := was;  -- older games write their rivals' scores
            END IF;
            known := cloud.counted(id, body, batch);
            body := CASE WHEN known IS NOT NULL THEN body END;  -- it ends with its last member
        WHEN 'chat' THEN
            known := cloud.without(ARRAY(SELECT key FROM json_each_text(body) WHERE CASE split_part(value, ':', 1)
                WHEN 'RequestToJoinTeamType' THEN cloud.team_of(id, batch) <> ''  -- it was answered
                WHEN 'LeaveType' THEN cloud.team_of(id) = cloud.team_of(id, batch) AND was->key IS NULL
                ELSE value ^@ '{' END), body, 200);
        WHEN 'global chat' THEN known := cloud.without('{}', body, 25);  -- half of what a game shows
        WHEN 'friendship' THEN  -- whoever leaves a team needs a new invitation to come back
            SELECT json_build_object('UserGameFriendShipData', jsonb_set(record, '{gameFriendChatDatas}', jsonb_path_query_array(
                       record, '$.gameFriendChatDatas[*] ? (!(@.chatMessageType == 13 && @.chatMessage == $left[*]))',
                       jsonb_build_object('left', jsonb_agg(left_team))))::text) INTO known
            FROM cloud.parsed(body->>'UserGameFriendShipData') AS record, unnest(cloud.friends_in(body::jsonb)) AS friend,
                 cloud.team_of(friend) AS left_team
            WHERE left_team <> cloud.team_of(friend, batch) AND record->'gameFriendChatDatas' @> jsonb_build_array(
                jsonb_build_object('chatMessageType', 13, 'chatMessage', left_team)) GROUP BY record;
        WHEN 'friends' THEN
            IF id <> me THEN
                friends := coalesce(cloud.parsed(was->>'UserGameFriendsData'), '{"gameFriendRequests": [], "gameFriends": []}');
                SELECT json_build_object('UserGameFriendsData', after::text) INTO known
                FROM cloud.friends_after(friends, cloud.parsed(body->>'UserGameFriendsData'), me, id) AS after WHERE after <> friends;
                body := CASE WHEN known IS NULL THEN was ELSE coalesce(was, '{}') END;
            END IF;
        ELSE
    END CASE;
    RETURN CASE WHEN body IS NULL OR known IS NULL THEN body ELSE cloud.written(body, 'merge', known) END;
END $$;

-- What changes with the players in the batch, and isn't written by it: their teams, the chats in which who comes in has asked,
-- and what the team's leaders have written to who goes.
CREATE OR REPLACE FUNCTION cloud.behind(paths text[], bodies json[]) RETURNS text[] LANGUAGE plpgsql STABLE AS $$
BEGIN
    RETURN ARRAY(SELECT DISTINCT other
                 FROM unnest(paths, bodies) AS it (path, new)
                 LEFT JOIN cloud.documents ON collection = cloud.collection_of(path) AND id = cloud.id_of(path)
                 CROSS JOIN unnest(ARRAY["TeamID", new->>'TeamID']) AS team
                 CROSS JOIN LATERAL (
                     SELECT cloud.world('LBTeam/' || team) UNION ALL
                     SELECT it.collection || '/' || it.id FROM cloud.documents AS it
                     WHERE it.id = cloud.id_of(path) AND it.collection ^@ cloud.world('LBChat/')
                       AND team = new->>'TeamID' AND "TeamID" IS DISTINCT FROM team UNION ALL
                     SELECT it.collection || '/' || it.id
                     FROM json_each_text(cloud.stored(cloud.world('LBTeam/' || team))) AS office (key, holder), cloud.documents AS it
                     WHERE team IS DISTINCT FROM new->>'TeamID' AND key IN ('Leader', 'CoLeader') AND holder <> cloud.id_of(path)
                       AND it.readers @> ARRAY[cloud.id_of(path), holder]) AS behind (other)
                 WHERE path ^@ cloud.world('LBDataNewTST/') AND cloud.stored(other) IS NOT NULL AND NOT other = ANY (paths)
                   AND ("TeamID", "ReachLevel") IS DISTINCT FROM (new->>'TeamID', cloud.whole(new->>'ReachLevel')));
END $$;

-- What lies below the batch's teams that end with it, or begin.
CREATE OR REPLACE FUNCTION cloud.left_behind(paths text[], bodies json[]) RETURNS text[] LANGUAGE plpgsql STABLE AS $$
BEGIN
    RETURN ARRAY(SELECT collection || '/' || id
                 FROM unnest(paths, bodies) AS it (path, new)
                 JOIN cloud.documents ON collection = cloud.world('LBChat/' || cloud.id_of(path) || '/Messages')
                 WHERE path ^@ cloud.world('LBTeam/') AND (new IS NULL OR cloud.stored(path) IS NULL)
                   AND NOT collection || '/' || id = ANY (paths));
END $$;
