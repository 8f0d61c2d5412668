import { diamondHeap } from '../diamondHeaps';
import { iconArt } from '../icons';
import { vipPlate } from '../ranks';
import { privilegePaper, privilegeRod } from '../vipScroll';
import type { PictureRule } from './request';

/** Pictures of diamond packs and VIP privileges. */
export const vipPictureRules: readonly PictureRule[] = [
  [/^icon\/goods\//, ({ number }) => diamondHeap(number)],
  [/^icon\/vip\/vip_txt_/, ({ number }) => vipPlate(number)],
  [/^ui\/vip\/scrollRod$/, privilegeRod],
  [/^ui\/vip\/scrollPaper$/, privilegePaper],
  // Badges beside an item's name that show its type: partner, outfit or vehicle
  [/vip_bs_hb$/, () => iconArt('partner')],
  [/vip_bs_fz$/, () => iconArt('dress')],
  [/vip_bs_zq$/, () => iconArt('carriage')],
];
