import { diamondHeap } from '../diamondHeaps';
import { iconArt } from '../icons';
import { vipPlate } from '../ranks';
import { privilegePaper, privilegeRod } from '../vipScroll';
import type { Rule } from './request';

/** Diamonds, and what VIP levels bring. */
export const vipRules: readonly Rule[] = [
  [/^icon\/goods\//, ({ number }) => diamondHeap(number)],
  [/^icon\/vip\/vip_txt_/, ({ number }) => vipPlate(number)],
  [/^ui\/vip\/scrollRod$/, privilegeRod],
  [/^ui\/vip\/scrollPaper$/, privilegePaper],
  // What kind of thing is praised: a partner, clothes, a carriage
  [/vip_bs_hb$/, () => iconArt('partner')],
  [/vip_bs_fz$/, () => iconArt('dress')],
  [/vip_bs_zq$/, () => iconArt('carriage')],
];
