import type { Player } from '../Player';
import { serversInArea } from '../servers';
import type { World } from '../world';

type Memory = Record<string, object>;

const names = new Set<string>();

/**
 * Declares data that a feature saves for each player. `fresh` also gives the values of fields that an older save lacks,
 * but not of fields in nested objects. `neighbour` returns initial values that differ for bots.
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

/** Declares saved data that all players and bots of a server share, such as guilds and chat messages. */
export const defineServerState = <T extends object>(
  name: string,
  fresh: (player: Player) => T,
): ((player: Player) => T) => defineState(name, ({ world, record }) => memoryOf(world, record.serverId), fresh);

/** Declares saved data that all servers of an area share, such as the winners of a contest between these servers. */
export const defineAreaState = <T extends object>(
  name: string,
  fresh: (player: Player) => T,
): ((player: Player) => T) =>
  // The data is saved with the server that has the lowest id in the area.
  defineState(name, ({ world, record }) => memoryOf(world, Math.min(...serversInArea(record.serverId))), fresh);

/** Declares data that is saved once for all servers of the world, such as the queue of scheduled events. */
export const defineWorldState = <T extends object>(name: string, fresh: (world: World) => T): ((world: World) => T) =>
  defineState(name, (world) => memoryOf(world, 0), fresh);

function memoryOf({ store: { data } }: World, server: number): Memory {
  data.servers ??= {};
  data.servers[server] ??= {};
  return data.servers[server];
}

/** Declares data that a feature saves for any kind of owner. `memoryOf` returns the object that stores the data. */
export function defineState<O, T extends object>(
  name: string,
  memoryOf: (owner: O) => Memory,
  fresh: (owner: O) => T,
): (owner: O) => T {
  if (names.has(name)) throw new Error(`the name "${name}" is already used by the saved data of another feature`);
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
