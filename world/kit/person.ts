import type { Player } from '../Player';
import { guildOf } from './guilds';
import { presenceOf, publicProfile } from './people';

/** Entry for lists of players: the public profile, online state and guild. */
export const profileWithPresence = (player: Player) => ({
  ...publicProfile(player),
  ...presenceOf(player),
  guildId: guildOf(player)?.id ?? 0,
});
