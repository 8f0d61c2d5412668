import type { Player } from '../Player';
import { serversInArea } from '../servers';
import type { World } from '../world';

type Memory = Record<string, object>;

const names = new Set<string>();

/**
 * What a feature remembers of each player: plain data, kept over restarts. A save that is older than a field gets its
 * fresh value. Neighbours have a past that nobody played: `neighbour` says what of it differs.
 */
export const definePlayerState = <T extends object>(
  name: string,
  fresh: (player: Player) => T,
  neighbour?: (player: Player) => Partial<T>,
): ((player: Player) => T) =>
  defineState(
    name,
    ({ record }) => record.features,
    (player) => Object.assign(fresh(player), player.hasPast && neighbour?.(player)),
  );

/** What all who live on one server have in common, such as its guilds and what was said. Any of them leads there. */
export const defineServerState = <T extends object>(
  name: string,
  fresh: (player: Player) => T,
): ((player: Player) => T) => defineState(name, ({ world, record }) => memoryOf(world, record.serverId), fresh);

/** The same for a group of servers, such as who won a contest between them. */
export const defineAreaState = <T extends object>(
  name: string,
  fresh: (player: Player) => T,
): ((player: Player) => T) =>
  // The oldest one keeps it.
  defineState(name, ({ world, record }) => memoryOf(world, Math.min(...serversInArea(record.serverId))), fresh);

export const defineWorldState = <T extends object>(name: string, fresh: (world: World) => T): ((world: World) => T) =>
  defineState(name, (world) => memoryOf(world, 0), fresh);

function memoryOf({ store: { data } }: World, server: number): Memory {
  data.servers ??= {};
  data.servers[server] ??= {};
  return data.servers[server];
}

/** What a feature keeps of anything else that has a memory, such as a guild. */
export function defineState<O, T extends object>(
  name: string,
  memoryOf: (owner: O) => Memory,
  fresh: (owner: O) => T,
): (owner: O) => T {
  if (names.has(name)) throw new Error(`two features remember "${name}"`);
  names.add(name);
  const whole = new WeakSet<object>();
  return (owner) => {
    const memory = memoryOf(owner);
    const kept = memory[name];
    if (kept && whole.has(kept)) return kept as T;
    const own = Object.assign(fresh(owner), kept);
    memory[name] = own;
    whole.add(own);
    return own;
  };
}
