import { isDeepStrictEqual } from 'node:util';
import { Node } from '#engine/Node';
import { ActivityRecords } from '#features/activities/activity/ActivityRecords';
import { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { AppFacade } from '#framework/facade/AppFacade';
import { CmdChatPlayer, CmdPrivateChatTab } from '#protocol/net';
import { createFreshProxy } from '#tests/driver/createFreshProxy';

/** Data of all proxies, which store the client's state, as plain objects. Keys are "ProxyName.field". */
type ProxyData = Readonly<Record<string, unknown>>;

/** Returns the client's stored state of all game features, without fields that still have their initial value. */
export function readProxyData(): ProxyData {
  return Object.fromEntries(
    AppFacade.it.allProxies.flatMap((proxy) => {
      const fresh = fieldsOf(createFreshProxy(proxy));
      return Object.entries(fieldsOf(proxy))
        .filter(([field, value]) => !isDeepStrictEqual(value, fresh[field]))
        .map(([field, value]) => [`${proxy.proxyName}.${field}`, value]);
    }),
  );
}

/**
 * Returns the fields of a proxy as plain data. If the proxy has a `state` object, the fields of that object take its
 * place.
 */
function fieldsOf(proxy: object): ProxyData {
  const { state, ...others } = plain(proxy) as Record<string, unknown>;
  return isRecord(state) ? { ...others, ...state } : { ...others, state };
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/**
 * Converts a value to plain data that doesn't depend on the order of maps and sets. Leaves out functions and display
 * nodes.
 */
function plain(value: unknown, above: readonly unknown[] = []): unknown {
  // Activities read their tables only on first access. Access the tables now, so that they can be compared.
  if (value instanceof ActivityRecords) return plain(new Map(value.ids.map((id) => [id, value.get(id)])), above);
  if (value instanceof DynamicActivityVO) void value.refs;
  // Compare only the sender's id: a chat message that was loaded earlier contains older data of its sender.
  if (value instanceof CmdChatPlayer) return Number(value.playerId);
  // The server doesn't know private chats that the player has opened but not written in yet.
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

/** Whether a value counts as missing: undefined, null, 0, false, or an empty text, list or object. */
const isEmpty = (value: unknown): boolean =>
  typeof value === 'object' && value !== null ? Object.keys(value).length === 0 : !value;

/**
 * Converts a list to an object with ids as keys, so that the order of the entries doesn't matter. Returns the list
 * unchanged if ids are missing or repeated.
 */
function byId(list: unknown[]): unknown {
  const ids = list.map((one) => {
    const [, id] = Object.entries(one ?? {}).find(([key]) => /id$/i.test(key)) ?? [];
    return typeof id === 'number' ? id : Number.NaN;
  });
  const areKnown = list.length > 0 && new Set(ids).size === list.length && !ids.includes(Number.NaN);
  return areKnown ? Object.fromEntries(list.map((one, i) => [ids[i], one])) : list;
}

/** Lists fields of the server's data (`world`) that differ in the client, except paths that match `notTold`. */
export function findDifferences(client: object, world: object, notTold: readonly RegExp[] = []): string[] {
  const compare = (path: string, known: unknown, told: unknown): string[] => {
    if (isDeepStrictEqual(known, told) || (isEmpty(known) && isEmpty(told))) return [];
    if (notTold.some((field) => field.test(path))) return [];
    const keys = keysOf(known ?? told, told ?? known);
    const inside = keys?.flatMap((key) => compare(`${path}.${key}`, fieldOf(known, key), fieldOf(told, key)));
    if (inside && (inside.length === 0 || known !== undefined)) return inside;
    return [`${path}: ${JSON.stringify(known)} in the client, ${JSON.stringify(told)} on the server`];
  };
  const known = plain(client) as ProxyData;
  return Object.entries(plain(world) as ProxyData).flatMap(([field, told]) => compare(field, known[field], told));
}

/**
 * Keys for comparing two values piece by piece: the fields of two objects, or the indexes of two lists with the same
 * length. Undefined for all other values.
 */
function keysOf(one: unknown, other: unknown): string[] | undefined {
  const areAlike =
    (isRecord(one) && isRecord(other)) || (Array.isArray(one) && Array.isArray(other) && one.length === other.length);
  return areAlike ? [...new Set([...Object.keys(one as object), ...Object.keys(other as object)])] : undefined;
}

const fieldOf = (value: unknown, key: string): unknown => (value as ProxyData | undefined)?.[key];
