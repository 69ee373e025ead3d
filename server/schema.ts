/**
 * What makes an empty database ready, and one of an earlier version complete. After any change here all of it runs once
 * more: each statement must do no harm then, and be quick with a million players.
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
  // When the player first came. Whoever was there before the server noted it counts as an old friend.
  'alter table player add column if not exists since bigint not null default 0',
  // What the last save says of the player, so that nobody has to read all of it again. Null for saves from before that.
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
  // "time" names a change: the client gives each of them a different one, and keeps it when it asks again.
  `create table if not exists diamond_change (
    player text,
    time bigint,
    amount integer,
    reason text not null,
    made_at bigint not null,
    primary key (player, time, amount)
  )`,
  'create table if not exists mail (id text primary key, player text, mail text not null)',

  // The players of a leaderboard, by channel and id ("WX/202612"). Without a room they gather points, but have no
  // rivals yet. "earned_until" is the earliest time by which anybody can have earned their points. Points change all
  // the time: they stand in no index, and pages keep some room for them.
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
  // The times that name the latest requests: one of them that comes again doesn't count again.
  "alter table leaderboard_player add column if not exists requests bigint[] not null default '{}'",
  // Points that were reported before the save had them.
  'alter table leaderboard_player add column if not exists waiting integer not null default 0',
  // Of a player who has left and come again: points from before, which the save has only once. A reset begins anew.
  'alter table leaderboard_player add column if not exists former_score integer not null default 0',
  'alter table leaderboard_player add column if not exists reset_count integer',
  'create index if not exists leaderboard_rivals on leaderboard_player (board, room)',
  // Whoever leaves and comes again has earned no more in the meantime.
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
  // Of each team and step the latest room takes new players. The days before "settled" have their awards.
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
  // The name that the player gave to the claim that it was paid for.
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
  // What was claimed together, under the name that the player has given it.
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
  // What the gift was, for a friend who hears of it only when the board is gone.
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
  // `Order` in payments.ts says how an order stands.
  'create sequence if not exists pay_place',
  'alter table pay_order add column if not exists place bigint',
  'alter table pay_order add column if not exists is_bought boolean not null default false',
  'alter table pay_order add column if not exists is_taken boolean not null default false',
  // What the order brings, as the game has told it, and how often its player had begun anew by then.
  "alter table pay_order add column if not exists sale text not null default ''",
  'alter table pay_order add column if not exists reset_count integer not null default 0',
  // When the money's side was last asked whether it was paid.
  'alter table pay_order add column if not exists asked_at bigint not null default 0',
  'create index if not exists pay_order_player on pay_order (player, made_at)',
]
