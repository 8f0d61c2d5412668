import { backdrop } from '../backdrops';
import { guildCourt, guildHouses } from '../scenes/guildCourt';
import { houseArt } from '../town/buildings';
import type { PictureRule } from './request';

/** Pictures of a guild's home: its stage, court and houses. */
export const guildPictureRules: readonly PictureRule[] = [
  [/^ui\/guild\/stage$/, () => backdrop(1, { place: 'stage', hour: 'noon', dye: 'rose' })],
  [/^ui\/guild\/court$/, guildCourt],
  [/^ui\/guild\/house-/, ({ name }) => houseArt(guildHouses[name.slice('house-'.length)] ?? guildHouses.hall!)],
];
