import { readdirSync, readFileSync } from 'node:fs';
import { join, sep } from 'node:path';
import { rowFiles, rowsOf } from '#assets/rowFiles';
import { CmdCode } from '#protocol/codes';
import type { Field } from '#protocol/message';
import { CmdTaskType, TaskState } from '#protocol/net';
import { CmdProto, type ReqCode } from '#protocol/pairs';
import { Refusal } from '#world/handlers';
import { runningRounds } from '#world/kit/activity/rounds';
import { Branch } from './Branch';
import type { SavedMoment } from './exploreRequests';

/** Request for a reward or for a free pack. */
export interface Claim {
  readonly code: ReqCode;
  readonly body: Readonly<Record<string, unknown>>;
}

/** Names of requests for rewards, and for packs that may be free. */
const CLAIM = /Reward|Take(?!Off)|Receive|Gain|Sign|Get(?:Gift)?$|Harvest|Buy|Gift/;
/** Names that look like claims, but belong to requests for data, or to purchases that are never free. */
const NO_CLAIM = /Info|List|SilkRoad|Delay|SendGift|LimitGiftCheck|(?:Buy\w*(?:Times|Count|Strength|Level|Vit))$/;
/** Columns of design tables that may contain the ids in claims. */
const ID_COLUMN = /id$|level|day|type|index/i;
/** Tables to which many features add rows. Claims never contain their ids. */
const SHARED_TABLES = ['ItemRef', 'GetAwayRef', 'FunctionOpenRef', 'SystemDescRef', 'ConstantRef', 'RewardGroupRef'];
const SMALL_NUMBERS = Array.from({ length: 15 }, (_, i) => i);
const FEATURES = join(import.meta.dirname, '../../src/features');

const codes = Object.keys(CmdProto.requests).map(Number) as ReqCode[];
const nameOf = (code: ReqCode): string => CmdCode[code]!;
const fieldsOf = (code: ReqCode): Readonly<Record<string, Field<unknown>>> =>
  (CmdProto.requests[code][0] as unknown as { readonly fields: Record<string, Field<unknown>> }).fields;

export const isClaim = (code: ReqCode): boolean => CLAIM.test(nameOf(code)) && !NO_CLAIM.test(nameOf(code));

/** Whether a request may claim several rewards: by its name, or because an id of 0 often means all. */
export const claimsSeveral = ({ code, body }: Claim): boolean =>
  /Once|OneKey|All/.test(nameOf(code)) ||
  Object.entries(body).some(([field, value]) => value === 0 && field !== 'type');

/** Whether a request takes a pack that players would otherwise buy. Some free packs can be taken several times. */
export const isFreePack = ({ code }: Claim): boolean => /Buy|Gift/.test(nameOf(code));

export const formatClaim = ({ code, body }: Claim): string => `${nameOf(code)} ${JSON.stringify(body)}`;

/** Folder of the feature that handles a request, by the request's name. */
const folders = new Map(
  readdirSync(FEATURES, { recursive: true, encoding: 'utf8' })
    .filter((path) => /[\\/]world[\\/].*(?<!\.test)\.ts$/.test(path))
    .flatMap((path) => {
      const handled = readFileSync(join(FEATURES, path), 'utf8').matchAll(/\[CmdCode\.(\w+)\]/g);
      return [...handled].map(([, name]) => [name!, path.split(`${sep}world`)[0]!] as const);
    }),
);

type Row = Readonly<Record<string, unknown>>;

const idsIn = (rows: readonly Row[]): number[] =>
  rows.flatMap((row) =>
    Object.entries(row).flatMap(([column, value]) =>
      ID_COLUMN.test(column) && Number.isInteger(value) ? [value as number] : [],
    ),
  );

/** Rows in the design tables of the feature that handles a request. */
function rowsFor(code: ReqCode): Row[] {
  const folder = `${sep}${folders.get(nameOf(code))}${sep}`;
  const tables = new Set(rowFiles().flatMap(({ path, table }) => (path.includes(folder) ? table : [])));
  return [...tables].filter((table) => !SHARED_TABLES.includes(table)).flatMap((table) => rowsOf<Row>(table));
}

/**
 * Lists all claims that the server might accept at a moment: with each id in its responses and in the design tables.
 * Leaves out tasks, which `completedTasks` lists.
 */
export async function possibleClaims(moment: SavedMoment): Promise<Claim[]> {
  // Some requests change the saved data, so use a copy of the server for this list.
  const branch = await Branch.open(moment);
  branch.world.events.removeAllListeners('asked');
  const rounds = runningRounds(branch.player);
  const told = learnIds(branch, ['', ...rounds.map(({ activityId }) => activityId)]);
  const isOpen = (code: ReqCode, activityId: string): boolean => {
    const answer = branch.send(code, { activityId } as never);
    return !(answer instanceof Refusal && answer.message === '活动已经结束啦');
  };
  const claims = codes
    .filter((code) => isClaim(code) && branch.world.handlerOf(code) && code !== CmdCode.TaskReward)
    .flatMap((code): Claim[] => {
      const { activityId, ...fields } = fieldsOf(code);
      if (!activityId) return bodiesWith(fields, told, rowsFor(code)).map((body) => ({ code, body }));
      return rounds
        .filter((round) => isOpen(code, round.activityId))
        .flatMap(({ activityId, file }) =>
          bodiesWith(fields, told, Object.values(file.tables).flat() as Row[]).map((body) => ({
            code,
            body: { activityId, ...body },
          })),
        );
    });
  await branch.close();
  return claims;
}

/** Requests all information about the player and the running activities. Returns the ids in it, by field name. */
function learnIds(branch: Branch, activityIds: readonly string[]): ReadonlyMap<string, Set<unknown>> {
  const told = new Map<string, Set<unknown>>();
  const learn = (response: object): void => {
    for (const [name, value] of Object.entries(response)) {
      if (typeof value === 'object') learn(value ?? {});
      else if (/id$/i.test(name)) told.set(name, (told.get(name) ?? new Set()).add(value));
    }
  };
  for (const code of codes.filter((one) => /(?:Info|List)$/.test(nameOf(one)))) {
    for (const activityId of 'activityId' in fieldsOf(code) ? activityIds : ['']) {
      const answer = branch.send(code, { activityId } as never);
      if (!(answer instanceof Refusal)) learn(answer);
    }
  }
  return told;
}

/** All combinations of values that the fields of a request may have. */
function bodiesWith(
  fields: Readonly<Record<string, Field<unknown>>>,
  told: ReadonlyMap<string, Set<unknown>>,
  rows: readonly Row[],
): Claim['body'][] {
  const names = Object.keys(fields);
  const isSingle = names.length <= 1;
  const complete = isSingle ? [] : rows.filter((row) => names.every((name) => name in row));
  if (complete.length > 0) return complete.map((row) => Object.fromEntries(names.map((name) => [name, row[name]])));
  const ids = idsIn(rows);
  const valuesOf = (name: string, { initial, label }: Field<unknown>): unknown[] => {
    if (!isSingle && /type|index|playerId/.test(name)) return SMALL_NUMBERS;
    if (label === 'repeated') return [[]];
    if (/count$/i.test(name)) return [1];
    if (typeof initial === 'boolean') return [false, true];
    const known = [...(told.get(name) ?? [])].filter((value) => typeof value === typeof initial);
    // The carnival names its rewards for payments by day and amount.
    if (name === 'refId' && typeof initial === 'string') return rows.map((row) => `${row.days}_${row.targetCharge}`);
    if (typeof initial === 'string') return known;
    return [...new Set([...SMALL_NUMBERS, ...ids, ...(name === 'refId' ? [] : known)])];
  };
  return Object.entries(fields).reduce<Claim['body'][]>(
    (bodies, [name, field]) => {
      const values = valuesOf(name, field);
      return bodies.flatMap((body) => values.map((value) => ({ ...body, [name]: value })));
    },
    [{}],
  );
}

const TASK_TYPES = Object.values(CmdTaskType).filter((type) => typeof type === 'number');

/** Claims for the player's completed tasks. */
export function completedTasks(branch: Branch): Claim[] {
  const answer = branch.send(CmdCode.TaskInfoList, { type: TASK_TYPES });
  if (answer instanceof Refusal) return [];
  return (answer.taskInfo ?? [])
    .filter(({ state }) => state === TaskState.Achieved)
    .map(({ type, taskRefId }) => ({ code: CmdCode.TaskReward, body: { type, taskRefId } }));
}
