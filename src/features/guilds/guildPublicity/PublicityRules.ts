import { CmdPlayerGuildPublicityType } from '#protocol/net';

/** How far a member is with today's publicity. */
export enum GuildPublicityState {
  /** Nothing is known of her: she has no guild, or it wasn't told yet. */
  NONE = 0,
  /** She hasn't chosen a way, or has no partner yet. */
  NO_START = 1,
  DOING = 2,
  /** The guild has reached its goal. */
  FINISH = 3,
}

interface Own {
  readonly type: CmdPlayerGuildPublicityType;
  readonly coopPlayer?: unknown;
}

const { GuildPublicityType_Single: single, GuildPublicityType_Coop: coop } = CmdPlayerGuildPublicityType;

/** `goal` is that of the guild's task, if that is known. */
export function publicityState(progress: number, goal: number | undefined, own: Own | null): GuildPublicityState {
  if (goal !== undefined && progress >= goal) return GuildPublicityState.FINISH;
  if (!own) return GuildPublicityState.NONE;
  const isOnHerWay = own.type === single || (own.type === coop && !!own.coopPlayer);
  return isOnHerWay ? GuildPublicityState.DOING : GuildPublicityState.NO_START;
}
