/**
 * The steps that lead from an empty file to the present schema. A database remembers how many it has behind it, so a
 * change is a new step at the end, which also brings the data along. Steps that were published never change.
 *
 * Every number, rank, due time and mark of a viewer is computed when it is read; only views are counted. Times are Unix
 * seconds. Columns whose names begin with is_ are true or false. Ids are never used twice: a deleted plant's number
 * still stands in wishes and in links that people have shared.
 */
export const migrations = [
  `
  CREATE TABLE users (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    username TEXT NOT NULL,
    is_public INTEGER NOT NULL DEFAULT 0,
    is_shop INTEGER NOT NULL DEFAULT 0,
    -- Set by the operator. Who is blocked may look, whose account is closed may do nothing.
    ban TEXT CHECK (ban IN ('blocked', 'closed')),
    avatar TEXT,
    -- The groups of settings as the app sends them, without what was never changed.
    preferences TEXT NOT NULL DEFAULT '{}',
    -- For the catalogue of shops; set by the operator.
    country_code_override TEXT CHECK (country_code_override GLOB '[A-Z][A-Z]'),
    is_featured INTEGER NOT NULL DEFAULT 0,
    sort_weight INTEGER NOT NULL DEFAULT 0,
    created_at INTEGER NOT NULL,
    shows_archived_plants INTEGER AS (coalesce(preferences ->> '$.privacy.show_archived_plants', 1))
  ) STRICT;

  CREATE TABLE identities (
    issuer TEXT NOT NULL,
    subject TEXT NOT NULL,
    -- By which of the app's two buttons the user came last.
    provider TEXT NOT NULL,
    user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    email TEXT,
    name TEXT,
    PRIMARY KEY (issuer, subject)
  ) STRICT;
  CREATE INDEX identities_of_user ON identities (user_id);

  CREATE TABLE sessions (
    id TEXT PRIMARY KEY,
    user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    refresh_hash TEXT NOT NULL UNIQUE,
    previous_hash TEXT UNIQUE,
    used_at INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX sessions_of_user ON sessions (user_id, used_at);

  -- Answers to calls that change something, for a request that arrives again. Guests have no user.
  CREATE TABLE answers (
    key TEXT NOT NULL,
    call TEXT NOT NULL,
    user_id INTEGER REFERENCES users ON DELETE CASCADE,
    status INTEGER NOT NULL,
    body TEXT NOT NULL,
    created_at INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX answers_by_key ON answers (key, call);
  CREATE INDEX answers_by_age ON answers (created_at);
  CREATE INDEX answers_of_user ON answers (user_id);

  CREATE TABLE plants (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    name TEXT NOT NULL DEFAULT '',
    -- By which folders, similar plants and growers find the same name. Triggers keep it.
    folded_name TEXT NOT NULL DEFAULT '',
    variety TEXT,
    custom_identifier TEXT,
    is_active INTEGER NOT NULL DEFAULT 1,
    is_variegated INTEGER NOT NULL DEFAULT 0,
    note TEXT,
    public_note TEXT,
    date_boarding INTEGER,
    date_purchase INTEGER,
    price_purchase INTEGER,
    purchase_location_lat REAL,
    purchase_location_lon REAL,
    created_at INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX plants_of_user ON plants (user_id, created_at);
  -- Holds what the counters of a user need, so that they don't read his plants.
  CREATE INDEX plants_to_count ON plants (user_id, is_active, is_variegated, price_purchase);
  CREATE INDEX plants_by_name ON plants (folded_name, is_active);
  CREATE TRIGGER plant_named AFTER INSERT ON plants BEGIN
    UPDATE plants SET folded_name = folded(name) WHERE id = new.id;
  END;
  CREATE TRIGGER plant_renamed AFTER UPDATE OF name ON plants BEGIN
    UPDATE plants SET folded_name = folded(name) WHERE id = new.id;
  END;

  CREATE TABLE schedules (
    plant_id INTEGER NOT NULL REFERENCES plants ON DELETE CASCADE,
    kind TEXT NOT NULL CHECK (kind IN ('watering', 'spraying', 'fertilizer', 'transfer')),
    frequency INTEGER NOT NULL,
    how_often INTEGER NOT NULL,
    type TEXT NOT NULL CHECK (type IN ('each', 'repeat_count')),
    recent INTEGER NOT NULL,
    PRIMARY KEY (plant_id, kind)
  ) STRICT, WITHOUT ROWID;

  CREATE TABLE care_log (
    id INTEGER PRIMARY KEY,
    plant_id INTEGER NOT NULL REFERENCES plants ON DELETE CASCADE,
    action TEXT NOT NULL,
    text TEXT,
    done_at INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX care_log_of_plant ON care_log (plant_id, action, done_at);

  CREATE TABLE albums (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    name TEXT NOT NULL,
    created_at INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX albums_of_user ON albums (user_id);

  CREATE TABLE album_plants (
    album_id INTEGER NOT NULL REFERENCES albums ON DELETE CASCADE,
    plant_id INTEGER NOT NULL REFERENCES plants ON DELETE CASCADE,
    PRIMARY KEY (album_id, plant_id)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX albums_of_plant ON album_plants (plant_id);

  CREATE TABLE wishes (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    name TEXT NOT NULL,
    note TEXT,
    is_checked INTEGER NOT NULL DEFAULT 0,
    -- No foreign key: the wish outlives the plant.
    source_plant_id INTEGER,
    created_at INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX wishes_of_user ON wishes (user_id, created_at);
  CREATE INDEX wishes_for_plant ON wishes (source_plant_id);

  CREATE TABLE ads (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    source_plant_id INTEGER REFERENCES plants ON DELETE SET NULL,
    title TEXT NOT NULL,
    description TEXT,
    deal_type TEXT NOT NULL,
    product_type TEXT NOT NULL,
    price TEXT,
    currency TEXT,
    location_lat REAL,
    location_lon REAL,
    extra TEXT NOT NULL DEFAULT '{}',
    views_count INTEGER NOT NULL DEFAULT 0,
    created_at INTEGER NOT NULL,
    updated_at INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX ads_of_user ON ads (user_id, created_at);
  CREATE INDEX ads_by_age ON ads (created_at);
  CREATE INDEX ads_of_plant ON ads (source_plant_id);

  CREATE TABLE posts (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    ad_id INTEGER REFERENCES ads ON DELETE SET NULL,
    text_content TEXT NOT NULL,
    source_lang TEXT,
    translations TEXT NOT NULL DEFAULT '{}',
    post_type TEXT NOT NULL,
    is_pinned INTEGER NOT NULL DEFAULT 0,
    views_count INTEGER NOT NULL DEFAULT 0,
    created_at INTEGER NOT NULL,
    updated_at INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX posts_of_user ON posts (user_id, created_at);
  CREATE INDEX posts_on_wall ON posts (user_id, is_pinned, created_at, id);
  CREATE INDEX posts_by_age ON posts (created_at, id, user_id);
  CREATE INDEX posts_by_type ON posts (post_type, created_at, id, user_id);
  CREATE INDEX posts_of_ad ON posts (ad_id);

  CREATE TABLE post_plants (
    post_id INTEGER NOT NULL REFERENCES posts ON DELETE CASCADE,
    plant_id INTEGER NOT NULL REFERENCES plants ON DELETE CASCADE,
    position INTEGER NOT NULL,
    PRIMARY KEY (post_id, plant_id)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX posts_of_plant ON post_plants (plant_id);

  CREATE TABLE photos (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    plant_id INTEGER REFERENCES plants ON DELETE CASCADE,
    wish_id INTEGER REFERENCES wishes ON DELETE CASCADE,
    ad_id INTEGER REFERENCES ads ON DELETE CASCADE,
    post_id INTEGER REFERENCES posts ON DELETE CASCADE,
    picture TEXT NOT NULL,
    width INTEGER NOT NULL,
    height INTEGER NOT NULL,
    is_main INTEGER NOT NULL DEFAULT 0,
    is_private INTEGER NOT NULL DEFAULT 0,
    description TEXT,
    custom_date INTEGER,
    created_at INTEGER NOT NULL,
    CHECK ((plant_id IS NOT NULL) + (wish_id IS NOT NULL) + (ad_id IS NOT NULL) + (post_id IS NOT NULL) = 1)
  ) STRICT;
  CREATE INDEX photos_of_plant ON photos (plant_id) WHERE plant_id IS NOT NULL;
  CREATE INDEX photos_of_wish ON photos (wish_id) WHERE wish_id IS NOT NULL;
  CREATE INDEX photos_of_ad ON photos (ad_id) WHERE ad_id IS NOT NULL;
  CREATE INDEX photos_of_post ON photos (post_id) WHERE post_id IS NOT NULL;

  CREATE TABLE comments (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    plant_id INTEGER REFERENCES plants ON DELETE CASCADE,
    post_id INTEGER REFERENCES posts ON DELETE CASCADE,
    parent_id INTEGER REFERENCES comments ON DELETE CASCADE,
    user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    text_content TEXT NOT NULL,
    created_at INTEGER NOT NULL,
    CHECK ((plant_id IS NOT NULL) + (post_id IS NOT NULL) = 1)
  ) STRICT;
  CREATE INDEX comments_of_plant ON comments (plant_id, parent_id, created_at, user_id) WHERE plant_id IS NOT NULL;
  CREATE INDEX comments_of_post ON comments (post_id, parent_id, created_at, user_id) WHERE post_id IS NOT NULL;
  CREATE INDEX replies_to_comment ON comments (parent_id);
  CREATE INDEX comments_of_user ON comments (user_id);

  CREATE TABLE plant_likes (
    plant_id INTEGER NOT NULL REFERENCES plants ON DELETE CASCADE,
    user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    created_at INTEGER NOT NULL,
    PRIMARY KEY (plant_id, user_id)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX plant_likes_of_user ON plant_likes (user_id);

  CREATE TABLE post_likes (
    post_id INTEGER NOT NULL REFERENCES posts ON DELETE CASCADE,
    user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    created_at INTEGER NOT NULL,
    PRIMARY KEY (post_id, user_id)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX post_likes_of_user ON post_likes (user_id);

  CREATE TABLE bookmarks (
    post_id INTEGER NOT NULL REFERENCES posts ON DELETE CASCADE,
    user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    created_at INTEGER NOT NULL,
    PRIMARY KEY (post_id, user_id)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX bookmarks_of_user ON bookmarks (user_id, created_at);

  CREATE TABLE favorites (
    ad_id INTEGER NOT NULL REFERENCES ads ON DELETE CASCADE,
    user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    created_at INTEGER NOT NULL,
    PRIMARY KEY (ad_id, user_id)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX favorites_of_user ON favorites (user_id, created_at);

  CREATE TABLE follows (
    user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    follower_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    created_at INTEGER NOT NULL,
    PRIMARY KEY (user_id, follower_id)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX follows_of_user ON follows (user_id, created_at);
  CREATE INDEX follows_of_follower ON follows (follower_id, created_at);
  CREATE INDEX follows_by_age ON follows (created_at);

  CREATE TABLE notifications (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    actor_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    event_type TEXT NOT NULL,
    plant_id INTEGER REFERENCES plants ON DELETE CASCADE,
    post_id INTEGER REFERENCES posts ON DELETE CASCADE,
    comment_id INTEGER REFERENCES comments ON DELETE CASCADE,
    created_at INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX notifications_of_user ON notifications (user_id, created_at);
  CREATE INDEX notifications_of_actor ON notifications (actor_id, user_id, event_type);
  CREATE INDEX notifications_of_plant ON notifications (plant_id);
  CREATE INDEX notifications_of_post ON notifications (post_id);
  CREATE INDEX notifications_of_comment ON notifications (comment_id);

  CREATE TABLE devices (
    push_token TEXT PRIMARY KEY,
    user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    device_id TEXT,
    platform TEXT,
    language TEXT,
    app_build_version TEXT
  ) STRICT;
  CREATE INDEX devices_of_user ON devices (user_id);

  -- For the operator to read. Guests have no user, but may leave a way to reach them.
  CREATE TABLE messages (
    id INTEGER PRIMARY KEY,
    user_id INTEGER REFERENCES users ON DELETE SET NULL,
    text TEXT NOT NULL,
    contact TEXT,
    created_at INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX messages_of_user ON messages (user_id);

  CREATE TABLE reports (
    id INTEGER PRIMARY KEY,
    user_id INTEGER REFERENCES users ON DELETE SET NULL,
    target_type TEXT NOT NULL,
    target_id INTEGER NOT NULL,
    reason TEXT,
    text TEXT,
    source TEXT,
    created_at INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX reports_of_user ON reports (user_id);

  CREATE TABLE analyses (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    plant_id INTEGER NOT NULL REFERENCES plants ON DELETE CASCADE,
    user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    language TEXT NOT NULL,
    text TEXT NOT NULL,
    health_score INTEGER NOT NULL,
    status TEXT NOT NULL,
    status_text TEXT NOT NULL,
    growth_dynamics TEXT,
    checklist TEXT NOT NULL DEFAULT '[]',
    quick_actions TEXT NOT NULL DEFAULT '[]',
    created_at INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX analyses_of_plant ON analyses (plant_id, created_at);
  CREATE INDEX analyses_of_user ON analyses (user_id, created_at);

  CREATE TABLE questions (
    id INTEGER PRIMARY KEY,
    plant_id INTEGER NOT NULL REFERENCES plants ON DELETE CASCADE,
    user_id INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    question TEXT NOT NULL,
    answer TEXT NOT NULL,
    created_at INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX questions_of_plant ON questions (plant_id, created_at);
  CREATE INDEX questions_of_user ON questions (user_id, created_at);

  CREATE TABLE plants_of_the_day (
    day TEXT PRIMARY KEY,
    plant_id INTEGER NOT NULL REFERENCES plants ON DELETE CASCADE
  ) STRICT;
  CREATE INDEX plants_of_the_day_by_plant ON plants_of_the_day (plant_id);

  -- What others may see. Own things are always visible, so these are asked for other people's only.
  CREATE VIEW visible_users AS SELECT * FROM users WHERE is_public AND ban IS NULL;
  CREATE VIEW visible_plants AS
    SELECT plants.* FROM plants JOIN visible_users AS owner ON owner.id = plants.user_id
    WHERE plants.is_active OR owner.shows_archived_plants;
  CREATE VIEW visible_posts AS
    SELECT posts.* FROM posts JOIN visible_users AS author ON author.id = posts.user_id;
  -- A thread vanishes with its first comment.
  CREATE VIEW visible_comments AS
    SELECT comments.* FROM comments JOIN users AS writer ON writer.id = comments.user_id
    WHERE writer.ban IS NULL AND NOT EXISTS (
      SELECT 1 FROM comments AS top JOIN users AS beginner ON beginner.id = top.user_id
      WHERE top.id = comments.parent_id AND beginner.ban IS NOT NULL);
  CREATE VIEW visible_notifications AS
    SELECT notifications.* FROM notifications JOIN users AS actor ON actor.id = notifications.actor_id
    WHERE actor.ban IS NULL;
  CREATE VIEW visible_ads AS
    SELECT ads.* FROM ads JOIN users AS seller ON seller.id = ads.user_id WHERE seller.ban IS NULL;
  CREATE VIEW visible_follows AS
    SELECT follows.* FROM follows
    JOIN users AS followed ON followed.id = follows.user_id
    JOIN users AS follower ON follower.id = follows.follower_id
    WHERE followed.ban IS NULL AND follower.ban IS NULL;

  -- Pictures whose last row has gone. Their files go after the change is certain.
  CREATE TABLE dropped_pictures (picture TEXT PRIMARY KEY) STRICT;
  CREATE TRIGGER photo_dropped AFTER DELETE ON photos BEGIN
    INSERT OR IGNORE INTO dropped_pictures VALUES (old.picture);
  END;
  CREATE TRIGGER avatar_changed AFTER UPDATE OF avatar ON users WHEN old.avatar IS NOT new.avatar BEGIN
    INSERT OR IGNORE INTO dropped_pictures SELECT old.avatar WHERE old.avatar IS NOT NULL;
  END;
  CREATE TRIGGER user_dropped AFTER DELETE ON users WHEN old.avatar IS NOT NULL BEGIN
    INSERT OR IGNORE INTO dropped_pictures VALUES (old.avatar);
  END;
  `,
  `
  -- By which request care was recorded and when the plant had got it before, so that it can be taken back.
  ALTER TABLE care_log ADD COLUMN request TEXT;
  ALTER TABLE care_log ADD COLUMN recent_before INTEGER;
  CREATE INDEX care_log_by_request ON care_log (request) WHERE request IS NOT NULL;
  `,
  `
  -- An edited photo leaves the file of the one before.
  CREATE TRIGGER photo_replaced AFTER UPDATE OF picture ON photos BEGIN
    INSERT OR IGNORE INTO dropped_pictures VALUES (old.picture);
  END;
  `,
]
