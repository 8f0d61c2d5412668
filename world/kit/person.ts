import type { Player } from '../Player';
import { guildOf } from './guilds';
import { presenceOf, publicProfile } from './people';

/** Somebody as lists of people show her: her card, whether she is there, and her guild. */
export const personOf = (player: Player) => ({
  ...publicProfile(player),
  ...presenceOf(player),
  guildId: guildOf(player)?.id ?? 0,
});
