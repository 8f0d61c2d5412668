import { longToNumber } from '#framework/util/longToNumber';
import { GlobalData } from './GlobalData';

/** Whether that is the guild of the player. Those without one have none in common. */
export function isOwnGuild(guildId: number | bigint | undefined): boolean {
  const id = longToNumber(guildId);
  return id > 0 && id === GlobalData.player.guildId;
}
