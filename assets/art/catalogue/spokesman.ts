import { morningSquare, pedestal, spokesmanPacket, spokesmanSeal, wealthStair } from '../scenes/spokesman';
import { cropArt } from '../svg';
import type { PictureRule } from './request';

/** Pictures of the spokesman feature, which honours the player with the most wealth points. */
export const spokesmanPictureRules: readonly PictureRule[] = [
  [/^ui\/spokesman\/square$/, morningSquare],
  [/^ui\/spokesman\/ad_qfdyr_bg$/, () => cropArt(morningSquare(), 45, 250, { width: 660, height: 880 })],
  [/^ui\/spokesman\/stair$/, wealthStair],
  [/^ui\/spokesman\/pedestal$/, pedestal],
  [/^ui\/spokesman\/packet$/, spokesmanPacket],
  [/^ui\/spokesman\/seal$/, spokesmanSeal],
];
