import { CmdPlayerGuildPublicityType } from '#protocol/net';

/** State of a player in today's publicity campaign of the guild. */
export enum GuildPublicityState {
  /** No data: the player has no guild, or no response has arrived yet. */
  NONE = 0,
  /** The player hasn't chosen how to take part, or is still waiting for a partner. */
  NO_START = 1,
  DOING = 2,
  /** The guild has completed today's task. */
  FINISH = 3,
}

interface Own {
  readonly type: CmdPlayerGuildPublicityType;
  readonly coopPlayer?: unknown;
}

const { GuildPublicityType_Single: single, GuildPublicityType_Coop: coop } = CmdPlayerGuildPublicityType;

/** Player's state in the publicity campaign. `goal` is the number of trips that completes the guild's task. */
export function publicityState(progress: number, goal: number | undefined, own: Own | null): GuildPublicityState {
  if (goal !== undefined && progress >= goal) return GuildPublicityState.FINISH;
  if (!own) return GuildPublicityState.NONE;
  const isOnHerWay = own.type === single || (own.type === coop && !!own.coopPlayer);
  return isOnHerWay ? GuildPublicityState.DOING : GuildPublicityState.NO_START;
}
