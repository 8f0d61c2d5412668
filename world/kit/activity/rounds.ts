import type { ActivitySchedule } from '#features/activities/activity/ActivityRules';
import type { MessageBody } from '#protocol/message';
import { type CmdDynamicActivityInfo, CmdEnumActivityType } from '#protocol/net';
import type { Player } from '../../Player';
import type { World } from '../../world';
import { type CalendarLine, calendar, roundOn } from '../calendar';
import { type ActivityFile, activityFiles, roundId } from './files';

/** Round of an activity, as scheduled in the calendar. */
export interface ScheduledRound extends ActivitySchedule {
  readonly activityId: string;
  readonly file: ActivityFile;
  readonly type: CmdEnumActivityType;
  /** Whether operators have withdrawn the round. They may bring it back. */
  readonly isWithdrawn: boolean;
}

/** Schedule of an activity round: play until `endTime`, then claim rewards until `closeTime`. */
export const buildSchedule = (startTime: number, endTime: number, closeTime: number): ActivitySchedule => ({
  openTime: startTime,
  startTime,
  endTime,
  awardStartTime: endTime,
  awardEndTime: closeTime,
  closeTime,
});

/** Functions that check whether an activity is open to a player, by activity type. Other types are open to all. */
export const activityConditions = new Map<CmdEnumActivityType, (player: Player) => boolean>();

/** Functions that build an activity file for each day of a round (from 1), if its tables change daily. */
export const dailyFileBuilders = new Map<CmdEnumActivityType, (file: ActivityFile, day: number) => ActivityFile>();

interface Today {
  readonly day: number;
  readonly lines: readonly CalendarLine[];
  /**
   * Cached rounds. The key contains the activity type, the day on which the server opened, and the day on which the
   * player registered.
   */
  readonly rounds: Map<string, readonly ScheduledRound[]>;
}
const todays = new WeakMap<World, Today>();

/** Rounds that are scheduled for a player today, including rounds that operators have withdrawn. */
export function scheduledRounds({ world, record }: Player, kind?: CmdEnumActivityType): readonly ScheduledRound[] {
  const { clock, store } = world;
  const { lines } = calendar;
  const day = clock.dayOf();
  let today = todays.get(world);
  if (today?.day !== day || today.lines !== lines) {
    today = { day, lines, rounds: new Map() };
    todays.set(world, today);
  }
  const [opened, registered] = [clock.dayOf(store.data.openTime), clock.dayOf(record.registerTime)];
  const key = `${kind} ${opened} ${registered}`;
  const rounds = today.rounds.get(key) ?? lines.flatMap((line) => roundOf(world, line, opened, registered, kind) ?? []);
  today.rounds.set(key, rounds);
  return rounds;
}

function roundOf(
  { clock }: World,
  line: CalendarLine,
  opened: number,
  registered: number,
  kind?: CmdEnumActivityType,
): ScheduledRound | null {
  const file = activityFiles.get(line.activity);
  const type = file && CmdEnumActivityType[file.type];
  if (!file || type === undefined || type !== (kind ?? type)) return null;
  const round = roundOn({ ...line, off: false }, clock.dayOf(), opened, registered);
  if (!round) return null;
  const [start, end, close] = [round.start, round.end, round.close].map((day) => clock.startOf(day));
  const activityId = roundId(line.activity, round.nth)!;
  const today = dailyFileBuilders.get(type)?.(file, clock.dayOf() - round.start + 1) ?? file;
  return { activityId, file: today, type, isWithdrawn: line.off === true, ...buildSchedule(start!, end!, close!) };
}

/** Rounds that currently run for a player, of one activity type or of all. */
export const runningRounds = (player: Player, kind?: CmdEnumActivityType): ScheduledRound[] =>
  scheduledRounds(player, kind).filter(
    ({ type, isWithdrawn }) => !isWithdrawn && (activityConditions.get(type)?.(player) ?? true),
  );

/** Creates the message that describes a round to the client. Contains the design tables of the activity. */
export function activityInfo({
  file,
  type,
  isWithdrawn,
  ...running
}: ScheduledRound): MessageBody<CmdDynamicActivityInfo> {
  const tables = Object.entries(file.tables).map(([name, rows]) => [`${name}.json`, JSON.stringify(rows)]);
  return {
    ...running,
    ...file.info,
    activityType: type,
    isOpen: !isWithdrawn,
    extJsons: JSON.stringify(Object.fromEntries(tables)),
  };
}
