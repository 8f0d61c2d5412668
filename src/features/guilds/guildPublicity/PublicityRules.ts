import { CmdPlayerGuildPublicityType } from '#protocol/net';

/** A player's state in today's publicity. */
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

/** `goal` is the number of runs that the guild's task needs; undefined if the task is unknown. */
export function publicityState(progress: number, goal: number | undefined, own: Own | null): GuildPublicityState {
  if (goal !== undefined && progress >= goal) return GuildPublicityState.FINISH;
  if (!own) return GuildPublicityState.NONE;
  const isOnHerWay = own.type === single || (own.type === coop && !!own.coopPlayer);
  return isOnHerWay ? GuildPublicityState.DOING : GuildPublicityState.NO_START;
}
