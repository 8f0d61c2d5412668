import type { Player } from '../Player';
import { serversInArea } from '../servers';
import type { World } from '../world';

type Memory = Record<string, object>;

const names = new Set<string>();

/**
 * Declares what a feature saves for each player, as plain data. Fields that are missing in an older save get their
 * initial value. `neighbour` returns the initial values that differ for bots, which start with some progress.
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

/**
 * Declares state that all players of a server share, such as its guilds and chat. Any player or bot of the server gives
 * access to it.
 */
export const defineServerState = <T extends object>(
  name: string,
  fresh: (player: Player) => T,
): ((player: Player) => T) => defineState(name, ({ world, record }) => memoryOf(world, record.serverId), fresh);

/** Declares state that the servers of an area share, such as the winners of a contest between them. */
export const defineAreaState = <T extends object>(
  name: string,
  fresh: (player: Player) => T,
): ((player: Player) => T) =>
  // Saved with the server that has the lowest id.
  defineState(name, ({ world, record }) => memoryOf(world, Math.min(...serversInArea(record.serverId))), fresh);

export const defineWorldState = <T extends object>(name: string, fresh: (world: World) => T): ((world: World) => T) =>
  defineState(name, (world) => memoryOf(world, 0), fresh);

function memoryOf({ store: { data } }: World, server: number): Memory {
  data.servers ??= {};
  data.servers[server] ??= {};
  return data.servers[server];
}

/** Declares what a feature saves for any other owner, such as a guild. */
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
