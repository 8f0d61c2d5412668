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
 * Saved data of a player in a round. Kept until the round closes, even if the activity is missing in the calendar for a
 * while.
 */
interface Kept {
  readonly activity: string;
  start: number;
  end: number;
  close: number;
  /** Saved data of the activity's parts, by their names. */
  own: Record<string, object>;
}

/** Saved rounds of a player by id. Converts the data of older saves when it is first read. */
const kept = definePlayerState<Record<string, Kept>>('rounds', (player) => {
  const { clock } = player.world;
  const { features } = player.record;
  const rounds = (features.rounds ?? {}) as Record<string, Kept>;
  for (const [id, round] of Object.entries(rounds)) {
    const file = activityFiles.get(round.activity);
    round.own = splitSavedState(file, round.own, clock.dayOf(round.start));
    if (file?.type !== 'EasyPassActivity') continue;
    const heir = scheduledRounds(player, CmdEnumActivityType[file.type]).find(
      ({ startTime }) => startTime === round.start,
    );
    if (!heir || heir.activityId in rounds) continue;
    // The season has moved to an activity file of its own, so its round has a new id. Only season passes can be matched
    // by their start: other activities may run side by side.
    rounds[heir.activityId] = { ...round, activity: activityOfRound(heir.activityId) };
    delete rounds[id];
  }
  return features.activities ? keptBefore(player, features.activities) : {};
});

/**
 * Converts older saves, which have no times of rounds. The times come from the calendar of today and of the player's
 * last visit.
 */
function keptBefore(player: Player, states: object): Record<string, Kept> {
  const { clock } = player.world;
  const { features, offlineTime } = player.record;
  delete features.activities;
  const known = [...scheduledRounds(player)];
  clock.at(offlineTime, () => void known.push(...scheduledRounds(player)));
  const rounds = Object.entries(states).map(([id, state]): [string, Kept] => {
    const activity = activityOfRound(id);
    const round = known.find(({ activityId }) => activityId === id);
    const { startTime: start = 0, endTime: end = 0, closeTime: close = 0 } = round ?? {};
    const own = convertToParts(activityFiles.get(activity), state, clock.dayOf(start));
    return [id, { activity, start, end, close, own }];
  });
  return Object.fromEntries(rounds);
}

/** Saved data of a player in a round, by part; undefined if the player didn't take part. */
export const roundDataOf = (player: Player, { activityId }: ScheduledRound): Record<string, object> | undefined =>
  kept(player)[activityId]?.own;

/** Saved data of a player in a round, by part. Created if it doesn't exist yet. */
export function ensureRoundData(player: Player, { activityId, ...round }: ScheduledRound): Record<string, object> {
  const all = kept(player);
  const times = { start: round.startTime, end: round.endTime, close: round.closeTime };
  all[activityId] ??= { activity: activityOfRound(activityId), ...times, own: {} };
  return all[activityId].own;
}

/** Callbacks of an activity for events other than requests. */
export interface ActivityHooks {
  /** Called after each action of a player while a round runs. */
  deed(player: Player, round: ScheduledRound, ...deed: ActionArgs): void;
  /** Called once for each server when the play phase has ended. The first argument is any player of that server. */
  over(anybody: Player, round: ScheduledRound): void;
  /** Rewards that a player has reached but not claimed when the round closes. */
  owed(player: Player, round: ScheduledRound): readonly Goods[];
}
export type ActionArgs = readonly [what: ActionName, count: number, subject: number];

export const activityHooks = new Map<CmdEnumActivityType, ActivityHooks>();

/**
 * Rounds whose unclaimed rewards are being collected. Granting tokens may call `closeRounds` again, which must skip
 * them.
 */
const settling = new WeakSet<Kept>();

/** Deletes the closed rounds of a player, mails their unclaimed rewards and removes their tokens. */
export function closeRounds(player: Player): void {
  const all = kept(player);
  const running = scheduledRounds(player);
  for (const { activityId, startTime: start, endTime: end, closeTime: close } of running) {
    const round = all[activityId];
    // Don't update the times if a changed calendar has given this id to a later season.
    if (round && start < round.close) Object.assign(round, { start, end, close });
  }
  const now = player.world.clock.now();
  const closed = Object.entries(all).filter(([, round]) => round.close <= now && !settling.has(round));
  for (const [activityId, round] of closed) {
    // A nested call from `settle` may have closed this round already.
    if (!all[activityId]) continue;
    settling.add(round);
    try {
      settle(player, activityId, round);
    } finally {
      settling.delete(round);
    }
    delete all[activityId];
  }
  // Keep tokens that an activity which ran at the same time still uses. Later seasons start without them.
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

const fileOf = ({ activity }: Kept): ActivityFile | undefined => activityFiles.get(activity);
const tokensOf = (file: ActivityFile | undefined): readonly number[] => file?.tokens ?? [];

function settle(player: Player, activityId: string, round: Kept): void {
  const file = fileOf(round);
  // Simulated players don't read in-game mail.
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

/**
 * Delivers unclaimed rewards of a past day or week while the activity goes on: tokens directly, the rest by in-game
 * mail.
 */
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

/** How long shared data of a closed round, such as the final ranking, is kept for players who return late. */
const KEPT_AFTER_CLOSE = 30 * DAY;

/**
 * Declares saved data of each round that all players of a server share. With `defineAreaState` for `together`, all
 * servers of an area share it.
 */
export function defineRoundState<T extends object>(name: string, fresh: () => T, together = defineServerState) {
  const rounds = together<Record<string, { readonly close: number; readonly own: T }>>(name, () => ({}));
  return (player: Player, { activityId, closeTime: close }: Pick<ScheduledRound, 'activityId' | 'closeTime'>): T => {
    const all = rounds(player);
    if (!all[activityId]) {
      const now = player.world.clock.now();
      for (const [id, old] of Object.entries(all)) if (old.close + KEPT_AFTER_CLOSE < now) delete all[id];
      all[activityId] = { close, own: fresh() };
    }
    return all[activityId].own;
  };
}
