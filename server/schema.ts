/**
 * Creates the tables of an empty database, and upgrades those of an earlier version. After any change here
 * all statements run again: each must be harmless then, and quick with a million players.
 */
export const schema = [
  `create table if not exists player (
    id text primary key,
    session text not null,
    save text,
    reset_count integer not null default 0,
    save_count integer not null default 0,
    ban_end text,
    ban_next text
  )`,
  // When the player first logged in. It is 0, long ago, for players from before the server noted it.
  'alter table player add column if not exists since bigint not null default 0',
  // A summary of the last save, so that the server needn't parse the whole save. Null for saves from before
  // these columns.
  'alter table player add column if not exists level integer',
  'alter table player add column if not exists earned text',
  // Copies for the support desk: the save before a reset and at the last big level, and the log of currency changes.
  `create table if not exists snapshot (
    player text,
    kind text,
    save text not null,
    primary key (player, kind)
  )`,
  `create table if not exists wallet (
    player text primary key,
    diamonds integer not null,
    reset_count integer not null
  )`,
  // "time" identifies a change: the game gives each one its own, and sends the same again when it retries.
  `create table if not exists diamond_change (
    player text,
    time bigint,
    amount integer,
    reason text not null,
    made_at bigint not null,
    primary key (player, time, amount)
  )`,
  'create table if not exists mail (id text primary key, player text, mail text not null)',

  // The players of a leaderboard, by channel and id ("WX/202612"). Without a room they gather points, but
  // have no rivals yet. "earned_until" is the earliest time by which anybody can have earned their points.
  // Points change all the time: so no index contains them, and "fillfactor" leaves room for updates.
  `create table if not exists leaderboard_player (
    player text,
    board text,
    team smallint,
    step smallint,
    room integer,
    score integer not null default 0,
    scored_at bigint not null default 0,
    day integer not null default 0,
    day_score integer not null default 0,
    earned_until bigint not null default 0,
    card text not null,
    primary key (player, board)
  ) with (fillfactor = 80)`,
  // The timestamps of the latest requests, by which a retry is recognised and doesn't count twice.
  "alter table leaderboard_player add column if not exists requests bigint[] not null default '{}'",
  // Points that were reported, but aren't in the save yet.
  'alter table leaderboard_player add column if not exists waiting integer not null default 0',
  // Points from before the player left and came again: the save still contains them, and they must not count
  // twice. After a reset it no longer does.
  'alter table leaderboard_player add column if not exists former_score integer not null default 0',
  'alter table leaderboard_player add column if not exists reset_count integer',
  'create index if not exists leaderboard_rivals on leaderboard_player (board, room)',
  // Keeps "earned_until" of players who leave: they can't report points any faster by coming again.
  `create table if not exists leaderboard_left (
    player text,
    board text,
    earned_until bigint not null,
    primary key (player, board)
  )`,
  // Players who have left still count as rivals, but only once if they come back.
  'alter table leaderboard_left add column if not exists room integer',
  'alter table leaderboard_left add column if not exists score integer not null default 0',
  'alter table leaderboard_left add column if not exists reset_count integer',
  'create index if not exists leaderboard_former on leaderboard_left (board, room)',
  // Only the latest room of each team and step takes new players. Awards have been given for the days before
  // "settled".
  `create table if not exists leaderboard_room (
    board text,
    room integer,
    team smallint not null,
    step smallint not null,
    members integer not null,
    opened_at bigint not null,
    settled integer not null,
    primary key (board, room)
  )`,
  // Places count from 0. Day 0 stands for the whole time.
  `create table if not exists leaderboard_award (
    player text,
    board text,
    day integer,
    place integer not null,
    is_claimed boolean not null default false,
    primary key (player, board, day)
  )`,
  // The `idempotencyKey` of the claim that was granted: the same claim is granted again, no other one is.
  'alter table leaderboard_award add column if not exists claim text',
  `create table if not exists invitation (
    friend text primary key,
    inviter text not null,
    channel smallint not null,
    invited_at bigint not null,
    level integer not null default 1,
    claimed integer[] not null default '{}',
    card text not null
  )`,
  'create index if not exists invitation_list on invitation (inviter, invited_at)',
  // What was claimed together, by the `idempotencyKey` of the claim.
  `create table if not exists invitation_claim (
    player text,
    name text,
    awards text not null,
    primary key (player, name)
  )`,
  'create table if not exists gift_board (player text primary key, day integer not null, board text not null)',
  // Slots count from 0. A friend takes one gift from each board.
  `create table if not exists gift_taken (
    owner text,
    day integer,
    slot smallint,
    taker text not null,
    avatar text not null,
    primary key (owner, day, slot),
    unique (taker, day, owner)
  )`,
  // The gift itself, for a friend whose response was lost and who asks again when the board is gone.
  'alter table gift_taken add column if not exists gift text',
  // The price is in fen.
  `create table if not exists pay_order (
    id text primary key,
    player text not null,
    product text not null,
    price integer not null,
    made_at bigint not null,
    paid_at bigint,
    given_at bigint
  )`,
  // `Order` in payments.ts says what these columns mean.
  'create sequence if not exists pay_place',
  'alter table pay_order add column if not exists place bigint',
  'alter table pay_order add column if not exists is_bought boolean not null default false',
  'alter table pay_order add column if not exists is_taken boolean not null default false',
  // What the order brings, as the game has reported it, and how often the player had begun anew by then.
  "alter table pay_order add column if not exists sale text not null default ''",
  'alter table pay_order add column if not exists reset_count integer not null default 0',
  // When the payment provider was last asked about the order.
  'alter table pay_order add column if not exists asked_at bigint not null default 0',
  'create index if not exists pay_order_player on pay_order (player, made_at)',
]
