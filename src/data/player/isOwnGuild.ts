import { longToNumber } from '#framework/util/longToNumber';
import { GlobalData } from './GlobalData';

/** Whether the id is that of the player's own guild. Always false for a player without a guild. */
export function isOwnGuild(guildId: number | bigint | undefined): boolean {
  const id = longToNumber(guildId);
  return id > 0 && id === GlobalData.player.guildId;
}
