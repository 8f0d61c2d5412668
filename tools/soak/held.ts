import { isDeepStrictEqual } from 'node:util';
import { Node } from '#engine/Node';
import { ActivityRecords } from '#features/activities/activity/ActivityRecords';
import { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { AppFacade } from '#framework/facade/AppFacade';
import { CmdChatPlayer, CmdPrivateChatTab } from '#protocol/net';
import { unplayed } from '#tests/driver/unplayed';

/** By proxy and field, as plain data. */
type Held = Readonly<Record<string, unknown>>;

/** What the features' proxies know of the player. */
export function heldByProxies(): Held {
  return Object.fromEntries(
    AppFacade.it.allProxies.flatMap((proxy) => {
      // What a new proxy holds says nothing of the player.
      const fresh = fieldsOf(unplayed(proxy));
      return Object.entries(fieldsOf(proxy))
        .filter(([field, value]) => !isDeepStrictEqual(value, fresh[field]))
        .map(([field, value]) => [`${proxy.proxyName}.${field}`, value]);
    }),
  );
}

/** A proxy's one record of state counts field by field. */
function fieldsOf(proxy: object): Held {
  const { state, ...others } = plain(proxy) as Record<string, unknown>;
  return isRecord(state) ? { ...others, ...state } : { ...others, state };
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Maps and sets become records, whatever their order; functions and what is on the screen are left out. */
function plain(value: unknown, above: readonly unknown[] = []): unknown {
  // These read the tables of an activity only when somebody asks.
  if (value instanceof ActivityRecords) return plain(new Map(value.ids.map((id) => [id, value.get(id)])), above);
  if (value instanceof DynamicActivityVO) void value.refs;
  // Old lines name their senders as they look now.
  if (value instanceof CmdChatPlayer) return Number(value.playerId);
  // Whom she opened a talk with, and hasn't written to yet, only the client knows.
  if (value instanceof CmdPrivateChatTab && !value.lastMsg) return undefined;
  if (typeof value === 'bigint') return Number(value);
  if (typeof value === 'function' || value instanceof Node || above.includes(value)) return undefined;
  if (typeof value !== 'object' || value === null) return value ?? undefined;
  const inside = [...above, value];
  if (Array.isArray(value)) return byId(value.map((one) => plain(one, inside)));
  if (value instanceof Set) return [...value].map((one) => plain(one, inside)).sort();
  const entries = value instanceof Map ? [...value] : Object.entries(value);
  return Object.fromEntries(
    entries
      .map(([key, one]) => [String(key), plain(one, inside)] as const)
      .filter(([, one]) => one !== undefined)
      .sort(([a], [b]) => (a < b ? -1 : 1)),
  );
}

/** A count that never rose, or a list that was never filled, tells no more than none. */
const isNothing = (value: unknown): boolean =>
  typeof value === 'object' && value !== null ? Object.keys(value).length === 0 : !value;

/** Records are known by their ids, not by their places. */
function byId(list: unknown[]): unknown {
  const ids = list.map((one) => {
    const [, id] = Object.entries(one ?? {}).find(([key]) => /id$/i.test(key)) ?? [];
    return typeof id === 'number' ? id : Number.NaN;
  });
  const areKnown = list.length > 0 && new Set(ids).size === list.length && !ids.includes(Number.NaN);
  return areKnown ? Object.fromEntries(list.map((one, i) => [ids[i], one])) : list;
}

/**
 * Where the client was wrong, a line each. What the world doesn't name is not compared: the client may know more, such
 * as what its views asked for.
 */
export function differences(client: object, world: object, notTold: readonly RegExp[] = []): string[] {
  const compare = (path: string, known: unknown, told: unknown): string[] => {
    if (isDeepStrictEqual(known, told) || (isNothing(known) && isNothing(told))) return [];
    if (notTold.some((field) => field.test(path))) return [];
    const keys = keysOf(known ?? told, told ?? known);
    const inside = keys?.flatMap((key) => compare(`${path}.${key}`, fieldOf(known, key), fieldOf(told, key)));
    if (inside && (inside.length === 0 || known !== undefined)) return inside;
    return [`${path}: ${JSON.stringify(known)} in the client, ${JSON.stringify(told)} in the world`];
  };
  const known = plain(client) as Held;
  return Object.entries(plain(world) as Held).flatMap(([field, told]) => {
    if (!BY_WISH.includes(field)) return compare(field, known[field], told);
    const boards = (known[field] ?? {}) as Held;
    return Object.entries(told as Held).flatMap(([board, own]) => compare(`${field}.${board}`, boards[board], own));
  });
}

/** A login asks for some boards, and views for others. */
const BY_WISH = ['RankProxy.own'];

/** What can be compared one by one: the fields of two records, or the places of two lists as long as each other. */
function keysOf(one: unknown, other: unknown): string[] | undefined {
  const areAlike =
    (isRecord(one) && isRecord(other)) || (Array.isArray(one) && Array.isArray(other) && one.length === other.length);
  return areAlike ? [...new Set([...Object.keys(one as object), ...Object.keys(other as object)])] : undefined;
}

const fieldOf = (value: unknown, key: string): unknown => (value as Held | undefined)?.[key];
