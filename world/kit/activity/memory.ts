import type { ActionName } from '#data/ref/countedActions';
import { CmdEnumActivityType } from '#protocol/net';
import { DAY } from '../../Clock';
import type { Player } from '../../Player';
import { definePlayerState, defineServerState } from '../defineState';
import { deduct, type Goods, grant, mailGoods, ownedCount } from '../goods';
import { type ActivityFile, activityFiles, activityOfRound } from './files';
import { buildSchedule, type ScheduledRound, scheduledRounds } from './rounds';
import { convertToParts, splitSavedState } from './savedBefore';

/**
 * Saved data of a player in one round of an activity. Kept until the round closes, even if the activity is missing in
 * the calendar for a while.
 */
interface SavedRound {
  readonly activity: string;
  start: number;
  end: number;
  close: number;
  /** Saved data of each part of the activity, by the part's name. */
  own: Record<string, object>;
}

/** Saved rounds of a player, by round id. The first access converts data that older versions of the server saved. */
const savedRounds = definePlayerState<Record<string, SavedRound>>('rounds', (player) => {
  const { clock } = player.world;
  const { features } = player.record;
  const rounds = (features.rounds ?? {}) as Record<string, SavedRound>;
  for (const [id, round] of Object.entries(rounds)) {
    const file = activityFiles.get(round.activity);
    round.own = splitSavedState(file, round.own, clock.dayOf(round.start));
    if (file?.type !== 'EasyPassActivity') continue;
    const heir = scheduledRounds(player, CmdEnumActivityType[file.type]).find(
      ({ startTime }) => startTime === round.start,
    );
    if (!heir || heir.activityId in rounds) continue;
    // If operators move a season pass to another activity file, its round gets a new id. Find the new round by its
    // start time. Other activities of the same type may start together, so this only works for season passes.
    rounds[heir.activityId] = { ...round, activity: activityOfRound(heir.activityId) };
    delete rounds[id];
  }
  return features.activities ? convertSaveWithoutTimes(player, features.activities) : {};
});

/**
 * Converts older saves, which don't contain the start and end times of rounds. Takes the times from today's calendar.
 * If a round isn't in it, takes them from the calendar on the day of the player's last visit.
 */
function convertSaveWithoutTimes(player: Player, states: object): Record<string, SavedRound> {
  const { clock } = player.world;
  const { features, offlineTime } = player.record;
  delete features.activities;
  const known = [...scheduledRounds(player)];
  clock.at(offlineTime, () => void known.push(...scheduledRounds(player)));
  const rounds = Object.entries(states).map(([id, state]): [string, SavedRound] => {
    const activity = activityOfRound(id);
    const round = known.find(({ activityId }) => activityId === id);
    const { startTime: start = 0, endTime: end = 0, closeTime: close = 0 } = round ?? {};
    const own = convertToParts(activityFiles.get(activity), state, clock.dayOf(start));
    return [id, { activity, start, end, close, own }];
  });
  return Object.fromEntries(rounds);
}

/** A player's saved data in a round, by activity part. Undefined if the player hasn't joined the round. */
export const roundDataOf = (player: Player, { activityId }: ScheduledRound): Record<string, object> | undefined =>
  savedRounds(player)[activityId]?.own;

/** A player's saved data in a round, by activity part. Created if the player hasn't joined the round yet. */
export function ensureRoundData(player: Player, { activityId, ...round }: ScheduledRound): Record<string, object> {
  const all = savedRounds(player);
  const times = { start: round.startTime, end: round.endTime, close: round.closeTime };
  all[activityId] ??= { activity: activityOfRound(activityId), ...times, own: {} };
  return all[activityId].own;
}

/** Callbacks of an activity type for actions of players and for the end of a round. */
export interface ActivityHooks {
  /** Called after each action of a player while a round runs. */
  deed(player: Player, round: ScheduledRound, ...deed: ActionArgs): void;
  /** Called once for each server when the play phase has ended. The first argument is any player of that server. */
  over(anybody: Player, round: ScheduledRound): void;
  /** Returns the rewards that a player has reached but not claimed. Called when the round closes. */
  owed(player: Player, round: ScheduledRound): readonly Goods[];
}
/** Describes a player's action: `'hire', 10, shopId` means that the player has hired 10 workers in a shop. */
export type ActionArgs = readonly [what: ActionName, count: number, subject: number];

export const activityHooks = new Map<CmdEnumActivityType, ActivityHooks>();

/**
 * Rounds that `closeRounds` is closing at the moment. Granting tokens may call `closeRounds` again, which must skip
 * these rounds.
 */
const settling = new WeakSet<SavedRound>();

/** Deletes a player's closed rounds, mails the unclaimed rewards, and removes the tokens of these activities. */
export function closeRounds(player: Player): void {
  const all = savedRounds(player);
  const running = scheduledRounds(player);
  for (const { activityId, startTime: start, endTime: end, closeTime: close } of running) {
    const round = all[activityId];
    // Operators may have changed the calendar: update the saved times. Skip a later round with the same id, which
    // starts only after the saved round has closed.
    if (round && start < round.close) Object.assign(round, { start, end, close });
  }
  const now = player.world.clock.now();
  const closed = Object.entries(all).filter(([, round]) => round.close <= now && !settling.has(round));
  for (const [activityId, round] of closed) {
    // Granting tokens in `settle` can call `closeRounds` again, which may have closed this round already.
    if (!all[activityId]) continue;
    settling.add(round);
    try {
      settle(player, activityId, round);
    } finally {
      settling.delete(round);
    }
    delete all[activityId];
  }
  // Remove the tokens of closed rounds. Keep those that another activity uses, if it began before the round closed.
  const others = [
    ...running.map(({ file, startTime: start }) => ({ file, start })),
    ...Object.values(all).map((round) => ({ file: fileOf(round), start: round.start })),
  ];
  const worthless = closed.flatMap(([, round]) => {
    const used = others.filter(({ start }) => start < round.close).flatMap(({ file }) => tokensOf(file));
    return tokensOf(fileOf(round)).filter((token) => !used.includes(token));
  });
  const left = [...new Set(worthless)].map((id) => ({ id, count: ownedCount(player, id) }));
  deduct(
    player,
    left.filter(({ count }) => count > 0),
  );
}

const fileOf = ({ activity }: SavedRound): ActivityFile | undefined => activityFiles.get(activity);
const tokensOf = (file: ActivityFile | undefined): readonly number[] => file?.tokens ?? [];

function settle(player: Player, activityId: string, round: SavedRound): void {
  const file = fileOf(round);
  // Bots don't read in-game mail.
  if (!file || player.isNeighbour) return;
  const type = CmdEnumActivityType[file.type];
  const schedule = buildSchedule(round.start, round.end, round.close);
  mailWithoutTokens(
    player,
    file,
    activityHooks.get(type)?.owed(player, { activityId, file, type, isWithdrawn: false, ...schedule }) ?? [],
  );
}

/** Mails rewards to a player, except for the activity's tokens. */
function mailWithoutTokens(player: Player, file: ActivityFile, debt: readonly Goods[]): void {
  const lasting = debt.filter(({ id }) => !tokensOf(file).includes(id));
  mailGoods(player, file.info.title ?? '', lasting);
}

/** Delivers unclaimed rewards of a past day or week of a running activity: tokens directly, the rest by mail. */
export function deliverUnclaimed(
  { file, player }: ScheduledRound & { readonly player: Player },
  goods: readonly Goods[],
): void {
  grant(
    player,
    goods.filter(({ id }) => tokensOf(file).includes(id)),
  );
  mailWithoutTokens(player, file, goods);
}

/**
 * How long data that players share in a round, such as the final ranking, is kept after the round has closed. Players
 * who return late still need it.
 */
const KEPT_AFTER_CLOSE = 30 * DAY;

/**
 * Declares data that all players of a server share during one round of an activity. Pass `defineAreaState` as
 * `together` to share it between the servers of an area. If operators schedule the activity again, its new round can have
 * the id of an earlier one, but gets new data.
 */
export function defineRoundState<T extends object>(name: string, fresh: () => T, together = defineServerState) {
  const rounds = together<Record<string, { readonly close: number; readonly own: T }>>(name, () => ({}));
  return (player: Player, { activityId, startTime, closeTime: close }: ScheduledRound): T => {
    const all = rounds(player);
    const saved = all[activityId];
    // Rounds from older saves can lack their times: all of them are 0 then.
    if (saved && (saved.close > startTime || saved.close === close)) return saved.own;
    const now = player.world.clock.now();
    for (const [id, old] of Object.entries(all)) if (old.close + KEPT_AFTER_CLOSE < now) delete all[id];
    const own = fresh();
    all[activityId] = { close, own };
    return own;
  };
}
