import type { ActionName } from '#data/ref/countedActions';
import { totalIncome } from '#features/business/building/world/buildings';
import { CmdCode } from '#protocol/codes';
import { CmdChangeLogType } from '#protocol/net';
import { MINUTE } from '#world/Clock';
import type { Handlers } from '#world/handlers';
import { definePlayerState } from '#world/kit/defineState';
import { powerOfAllPartners } from '#world/kit/partners';
import type { Player } from '#world/Player';
import type { World } from '#world/world';

const { MoneyType, PowerType } = CmdChangeLogType;
const MAX_ENTRIES = 50;

interface LogEntry {
  readonly refId: number;
  time: number;
  /** Values for the placeholders of the log text. The last value is the gained amount. */
  fields: string[];
}

const logs = definePlayerState('changeLog', () => ({ [PowerType]: [] as LogEntry[], [MoneyType]: [] as LogEntry[] }));

/** Ids of the log texts (rows of `changeLogRef`) for a gain of power and for a gain of income. */
type LogRowIds = readonly [power: number, income: number];
const PARTNER: LogRowIds = [1, 5];
const HELPER: LogRowIds = [2, 5];
const LEVEL: LogRowIds = [2, 3];
const FURNITURE: LogRowIds = [2, 4];

/** Actions that can raise power or income, with the log texts for them. */
const LOG_ROWS: Readonly<Partial<Record<ActionName, LogRowIds>>> = {
  talentLevel: PARTNER,
  talentStar: PARTNER,
  talentSkill: PARTNER,
  talentBook: PARTNER,
  training: PARTNER,
  vehicleLevel: HELPER,
  petLevel: HELPER,
  clothes: HELPER,
  level: LEVEL,
  furniture: FURNITURE,
};

interface PowerAndIncome {
  readonly power: number;
  readonly income: number;
}
/** Power and income of each player before the current request, from which the gains are calculated. */
const lastKnown = new WeakMap<Player, PowerAndIncome>();

const currentPowerAndIncome = (player: Player): PowerAndIncome => ({
  power: powerOfAllPartners(player),
  income: totalIncome(player),
});

/** Logs a gain. Adds it to the last entry if that is less than a minute old and has the same cause. */
function addLogEntry(
  player: Player,
  type: CmdChangeLogType,
  refId: number,
  about: readonly string[],
  gain: number,
): void {
  const own = logs(player)[type];
  const time = player.world.clock.now();
  const last = own.at(-1);
  if (last?.refId === refId && time - last.time < MINUTE && about.every((field, i) => field === last.fields[i])) {
    last.time = time;
    last.fields = [...about, `${Number(last.fields.at(-1)) + gain}`];
    player.tell(CmdCode.ChangeLogBc, { type, log: last });
    return;
  }
  const line = { refId, time, fields: [...about, `${gain}`] };
  own.push(line);
  own.splice(0, own.length - MAX_ENTRIES);
  player.tell(CmdCode.ChangeLogBc, { type, log: line });
}

function logGains(player: Player, { power, income }: PowerAndIncome, lines: LogRowIds, subject: number): void {
  const now = currentPowerAndIncome(player);
  const [stronger, richer] = [Math.floor(now.power - power), Math.floor(now.income - income)];
  if (stronger > 0 && lines !== LEVEL) addLogEntry(player, PowerType, lines[0], [`${subject}`], stronger);
  const about = lines === LEVEL ? ['', `${subject}`, ''] : ['', '', `${subject}`];
  if (richer > 0) addLogEntry(player, MoneyType, lines[1], about, richer);
}

export const requestHandlers: Handlers = {
  [CmdCode.ChangeLog]: (player, { type }) => ({ type, logs: logs(player)[type] }),
};

export function start(world: World): void {
  world.events.on('asked', (player) => lastKnown.set(player, currentPowerAndIncome(player)));
  world.events.on('happened', (player, what, _, subject) => {
    const lines = LOG_ROWS[what];
    const known = lastKnown.get(player);
    if (!lines || !known) return;
    lastKnown.delete(player);
    // Calculate the gains after the request, when power and income are up to date.
    setImmediate(() => logGains(player, known, lines, subject));
  });
}
