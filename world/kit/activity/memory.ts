import type { ActionName } from '#data/ref/deeds';
import { CmdEnumActivityType } from '#protocol/net';
import { DAY } from '../../Clock';
import type { Player } from '../../Player';
import { definePlayerState, defineServerState } from '../defineState';
import { deduct, type Goods, grant, mailGoods, ownedCount } from '../goods';
import { type ActivityFile, files, nameOfRound } from './files';
import { onCalendar, type Running, scheduleOf } from './rounds';
import { divide, partsOf } from './savedBefore';

/** What somebody did in a round. It stays until the round closes, whatever is wrong in the calendar meanwhile. */
interface Kept {
  /** By the activity's name. */
  readonly activity: string;
  start: number;
  end: number;
  close: number;
  /** By the names of the activity's parts. */
  own: Record<string, object>;
}

/** Of each player, by the ids of the rounds. */
const kept = definePlayerState<Record<string, Kept>>('rounds', (player) => {
  const { clock } = player.world;
  const { features } = player.record;
  const rounds = (features.rounds ?? {}) as Record<string, Kept>;
  for (const [id, round] of Object.entries(rounds)) {
    const file = files.get(round.activity);
    round.own = divide(file, round.own, clock.dayOf(round.start));
    if (file?.type !== 'EasyPassActivity') continue;
    const heir = onCalendar(player, CmdEnumActivityType[file.type]).find(({ startTime }) => startTime === round.start);
    if (!heir || heir.activityId in rounds) continue;
    // That season has a file of its own by now. Of other kinds several run side by side.
    rounds[heir.activityId] = { ...round, activity: nameOfRound(heir.activityId) };
    delete rounds[id];
  }
  return features.activities ? keptBefore(player, features.activities) : {};
});

/** Worlds that were saved earlier know no times: the calendar has those of rounds that ran when she was last here. */
function keptBefore(player: Player, states: object): Record<string, Kept> {
  const { clock } = player.world;
  const { features, offlineTime } = player.record;
  delete features.activities;
  const known = [...onCalendar(player)];
  clock.at(offlineTime, () => void known.push(...onCalendar(player)));
  const rounds = Object.entries(states).map(([id, state]): [string, Kept] => {
    const activity = nameOfRound(id);
    const round = known.find(({ activityId }) => activityId === id);
    const { startTime: start = 0, endTime: end = 0, closeTime: close = 0 } = round ?? {};
    const own = partsOf(files.get(activity), state, clock.dayOf(start));
    return [id, { activity, start, end, close, own }];
  });
  return Object.fromEntries(rounds);
}

/** What somebody did in a round, by the names of its parts; nothing when she took no part. */
export const memoryOf = (player: Player, { activityId }: Running): Record<string, object> | undefined =>
  kept(player)[activityId]?.own;

/** The same, which begins now if need be. */
export function ownOf(player: Player, { activityId, ...round }: Running): Record<string, object> {
  const all = kept(player);
  const times = { start: round.startTime, end: round.endTime, close: round.closeTime };
  all[activityId] ??= { activity: nameOfRound(activityId), ...times, own: {} };
  return all[activityId].own;
}

/** What goes on in an activity beside requests. */
export interface Life {
  /** Somebody did something. */
  deed(player: Player, round: Running, ...deed: Deed): void;
  /** Play has ended for everybody. Anybody leads to what all on her server have in common. */
  over(anybody: Player, round: Running): void;
  /** What a round still owes somebody when it closes. */
  owed(player: Player, round: Running): readonly Goods[];
}
export type Deed = readonly [what: ActionName, count: number, subject: number];

export const lives = new Map<CmdEnumActivityType, Life>();

/** Rounds whose debts are being counted: points that open what comes after them may lead back here. */
const settling = new WeakSet<Kept>();

/** A round that has closed leaves nothing behind: what it owes her comes by letter, and its tokens go. */
export function closeRounds(player: Player): void {
  const all = kept(player);
  const running = onCalendar(player);
  for (const { activityId, startTime: start, endTime: end, closeTime: close } of running) {
    const round = all[activityId];
    // In a changed calendar a later season may have its number.
    if (round && start < round.close) Object.assign(round, { start, end, close });
  }
  const now = player.world.clock.now();
  const closed = Object.entries(all).filter(([, round]) => round.close <= now && !settling.has(round));
  for (const [activityId, round] of closed) {
    // Another one's debts may have led here meanwhile.
    if (!all[activityId]) continue;
    settling.add(round);
    try {
      settle(player, activityId, round);
    } finally {
      settling.delete(round);
    }
    delete all[activityId];
  }
  // Activities that ran beside it may still take the same tokens; the season after it begins without them.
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

const fileOf = ({ activity }: Kept): ActivityFile | undefined => files.get(activity);
const tokensOf = (file: ActivityFile | undefined): readonly number[] => file?.tokens ?? [];

function settle(player: Player, activityId: string, round: Kept): void {
  const file = fileOf(round);
  // Nobody reads the letters of neighbours.
  if (!file || player.isNeighbour) return;
  const type = CmdEnumActivityType[file.type];
  const schedule = scheduleOf(round.start, round.end, round.close);
  send(player, file, lives.get(type)?.owed(player, { activityId, file, type, isWithdrawn: false, ...schedule }) ?? []);
}

/** By letter, all but its tokens. */
function send(player: Player, file: ActivityFile, debt: readonly Goods[]): void {
  const lasting = debt.filter(({ id }) => !tokensOf(file).includes(id));
  mailGoods(player, file.info.title ?? '', lasting);
}

/** What she reached on a day or in a week that is over, and didn't take, while it goes on: its tokens still count. */
export function keepUnclaimed({ file, player }: Running & { readonly player: Player }, goods: readonly Goods[]): void {
  grant(
    player,
    goods.filter(({ id }) => tokensOf(file).includes(id)),
  );
  send(player, file, goods);
}

/** Whoever comes back within this time is still given what she won. */
const REMEMBERED = 30 * DAY;

/** What all who live on a server have in common in a round; with `rememberAcross`, those of a group of servers. */
export function ofRound<T extends object>(name: string, fresh: () => T, together = defineServerState) {
  const rounds = together<Record<string, { readonly close: number; readonly own: T }>>(name, () => ({}));
  return (player: Player, { activityId, closeTime: close }: Pick<Running, 'activityId' | 'closeTime'>): T => {
    const all = rounds(player);
    if (!all[activityId]) {
      const now = player.world.clock.now();
      for (const [id, old] of Object.entries(all)) if (old.close + REMEMBERED < now) delete all[id];
      all[activityId] = { close, own: fresh() };
    }
    return all[activityId].own;
  };
}
