import { readdirSync, readFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { type Columns, fullRow, type Row, type Table } from '#data/ref/table';
import { type Schedule, stateAt } from '#features/activity/ActivityRules';
import { DynamicActivityState } from '#framework/enums/activities';
import type { Body } from '#protocol/message';
import { type CmdDynamicActivityInfo, CmdEnumActivityType } from '#protocol/net';
import type { ReqCode } from '#protocol/pairs';
import { type Answer, type Handler, Refusal, type Request } from '../handlers';
import type { Player } from '../Player';
import { calendar, roundOn } from './calendar';
import { owned, take } from './goods';
import { remember } from './remember';

/** What operators say of an activity; when it runs stands in the calendar. */
interface ActivityFile {
  /** Its rounds have ids of their own, which begin with this one. */
  readonly id: number;
  readonly type: keyof typeof CmdEnumActivityType;
  /** Texts and pictures, by the names of the message. */
  readonly info: Partial<Body<CmdDynamicActivityInfo>>;
  readonly tables: Readonly<Record<string, readonly object[]>>;
  /** Points and tokens that are worth nothing after the last day. */
  readonly tokens?: readonly number[];
}

export interface Running extends Schedule {
  readonly activityId: string;
  readonly file: ActivityFile;
  readonly type: CmdEnumActivityType;
}

const FOLDER = join(import.meta.dirname, '../activities');
const ROUNDS = 1000;

const files = new Map<string, ActivityFile>(
  readdirSync(FOLDER).map((file) => [basename(file, '.json'), JSON.parse(readFileSync(join(FOLDER, file), 'utf8'))]),
);

const rowsIn = <C extends Columns>(file: ActivityFile | undefined, declaration: Table<C>): Row<C>[] =>
  (file?.tables[declaration.name] ?? []).map((row) => fullRow(declaration, row as object));

/** The rows of an activity by the name of its file, also when it doesn't run: what was paid for is delivered. */
export const rowsOf = <C extends Columns>(activity: string, declaration: Table<C>): Row<C>[] =>
  rowsIn(files.get(activity), declaration);

/** Kinds that not everybody meets, whatever the calendar says. */
const appears = new Map<CmdEnumActivityType, (player: Player) => boolean>();

/** The id of a round, counted from 0; none when the activity has no file. */
export function idOfRound(activity: string, nth: number): string | null {
  const file = files.get(activity);
  return file ? `${file.id * ROUNDS + nth}` : null;
}

/** What runs for her now, of one kind or of all; if asked for, with what operators withdrew. */
export function runningFor(player: Player, kind?: CmdEnumActivityType, alsoWithdrawn = false): Running[] {
  const { world, record } = player;
  const { clock } = world;
  const [opened, registered] = [world.store.data.openTime, record.registerTime].map((time) => clock.dayOf(time));
  return calendar.lines.flatMap((line) => {
    const file = files.get(line.activity);
    if (!file) return [];
    const type = CmdEnumActivityType[file.type];
    if (type !== (kind ?? type)) return [];
    const round = roundOn(alsoWithdrawn ? { ...line, off: false } : line, clock.dayOf(), opened!, registered!);
    if (!round || !(appears.get(type)?.(player) ?? true)) return [];
    const [startTime, endTime, closeTime] = [round.start, round.end, round.close].map((day) => clock.startOf(day));
    return {
      activityId: idOfRound(line.activity, round.nth)!,
      file,
      type,
      openTime: startTime!,
      startTime: startTime!,
      endTime: endTime!,
      awardStartTime: endTime!,
      awardEndTime: closeTime!,
      closeTime: closeTime!,
    };
  });
}

/** As the client is told of it, with its tables. */
export function activityInfo({ file, type, ...running }: Running): Body<CmdDynamicActivityInfo> {
  const tables = Object.entries(file.tables).map(([name, rows]) => [`${name}.json`, JSON.stringify(rows)]);
  return {
    ...running,
    ...file.info,
    activityType: type,
    isOpen: true,
    extJsons: JSON.stringify(Object.fromEntries(tables)),
  };
}

/** What players did in each round, by its id. */
const states = remember<Record<string, object>>('activities', () => ({}));

/** A round that is over. */
export interface Ended {
  readonly activityId: string;
  readonly title: string;
  rows<C extends Columns>(declaration: Table<C>): Row<C>[];
}

/** What players are still owed when a round of a kind is over. */
const settles = new Map<CmdEnumActivityType, (player: Player, state: any, round: Ended) => void>();

/** A round that is over leaves nothing behind. What was withdrawn may come back, and then goes on. */
export function forgetEnded(player: Player): void {
  const running = runningFor(player, undefined, true);
  const all = states(player);
  for (const id of Object.keys(all)) {
    if (running.some(({ activityId }) => activityId === id)) continue;
    const file = [...files.values()].find((one) => one.id === Math.floor(Number(id) / ROUNDS));
    const state = all[id];
    delete all[id];
    if (file) {
      const round: Ended = { activityId: id, title: file.info.title ?? '', rows: (table) => rowsIn(file, table) };
      settles.get(CmdEnumActivityType[file.type])?.(player, state, round);
    }
    const left = (file?.tokens ?? []).map((token) => ({ id: token, count: owned(player, token) }));
    take(
      player,
      left.filter(({ count }) => count > 0),
    );
  }
}

/** A round of an activity, as its handlers see it. */
export interface Run<T> extends Running {
  /** What this player did in it. */
  readonly state: T;
  rows<C extends Columns>(declaration: Table<C>): Row<C>[];
}

export const isOngoing = ({ world }: Player, run: Schedule): boolean =>
  stateAt(run, world.clock.now()).state === DynamicActivityState.ongoing;

/** The day that an activity has reached, from 1. */
export const dayIn = ({ world: { clock } }: Player, { startTime }: Pick<Schedule, 'startTime'>): number =>
  clock.dayOf() - clock.dayOf(startTime) + 1;

type Played<T, C extends ReqCode> = (player: Player, request: Request<C>, run: Run<T>) => Answer<C> | undefined;

/**
 * The world's half of an activity. `const pass = activity(CmdEnumActivityType.EasyPassActivity, () => ({ exp: 0 }))`,
 * and its handlers are `pass.play(…)`, `pass.award(…)` or, until it closes, `pass.always(…)`: whoever asks at another
 * time, or for something else, is refused. Each round begins with what `fresh` gives; `isFor` says who meets it at all.
 */
export function activity<T extends object>(
  type: CmdEnumActivityType,
  fresh: (player: Player, running: Running) => T,
  isFor?: (player: Player) => boolean,
) {
  if (isFor) appears.set(type, isFor);
  const runs = (player: Player): Run<T>[] =>
    runningFor(player, type).map((running) => {
      const all = states(player);
      all[running.activityId] ??= fresh(player, running);
      return {
        ...running,
        state: all[running.activityId] as T,
        rows: (declaration) => rowsIn(running.file, declaration),
      };
    });
  const during =
    (...phases: readonly DynamicActivityState[]) =>
    <C extends ReqCode>(handler: Played<T, C>): Handler<C> =>
    (player, request) => {
      const { activityId = '' } = request as { readonly activityId?: string };
      const run = runs(player).find((one) => !activityId || one.activityId === activityId);
      if (!run || !phases.includes(stateAt(run, player.world.clock.now()).state)) throw new Refusal('活动已经结束啦');
      return handler(player, request, run);
    };
  const { ongoing, activityEnd, rewarding, rewardEnd } = DynamicActivityState;
  return {
    /** Those that run for somebody now. */
    runs,
    play: during(ongoing),
    award: during(rewarding),
    always: during(ongoing, activityEnd, rewarding, rewardEnd),
    /** Hands over what she is still owed when a round is over. */
    ended: (settle: (player: Player, state: T, round: Ended) => void) => void settles.set(type, settle),
  };
}
