import { greatPacket, greatSeal, morningSquare, pedestal, wealthStair } from '../scenes/spokesman';
import { cut } from '../svg';
import type { Rule } from './request';

export const spokesmanRules: readonly Rule[] = [
  [/^ui\/spokesman\/square$/, morningSquare],
  [/^ui\/spokesman\/ad_qfdyr_bg$/, () => cut(morningSquare(), 45, 250, { width: 660, height: 880 })],
  [/^ui\/spokesman\/stair$/, wealthStair],
  [/^ui\/spokesman\/pedestal$/, pedestal],
  [/^ui\/spokesman\/packet$/, greatPacket],
  [/^ui\/spokesman\/seal$/, greatSeal],
];
