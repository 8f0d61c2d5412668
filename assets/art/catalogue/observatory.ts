import {
  mapStar,
  observatorySky,
  observatoryTerrace,
  passMark,
  passPlate,
  passWindow,
  skyFeast,
  starBlessing,
  starCard,
  starThread,
} from '../scenes/observatory';
import type { Rule } from './request';

/** Theme of an observatory: the number in the folder's name. */
const themeOf = (path: string): number => Number(/observatory(\d)/.exec(path)?.[1] ?? 1);

/** Pictures of the observatory. The backgrounds exist in the colours of each theme. */
export const observatoryRules: readonly Rule[] = [
  [/^single\/observatory\d?\/gxl_bg_01$/, ({ path }) => observatoryTerrace(themeOf(path))],
  [/^single\/observatory\d?\/gxl_bg_02$/, ({ path }) => observatorySky(themeOf(path))],
  [/^single\/observatory\d?\/gxl_12$/, ({ path }) => passWindow(themeOf(path))],
  [/^single\/observatory\/gxl_card_01_0/, ({ number }) => starCard(number)],
  [/^ui\/observatory\/gxl_img_02/, ({ dim }) => mapStar(true, dim)],
  [/^ui\/observatory\/gxl_img_03/, ({ dim }) => mapStar(false, dim)],
  [/^ui\/observatory\/feast$/, skyFeast],
  [/^ui\/observatory\/thread-/, ({ name }) => starThread(name.endsWith('lit'))],
  [/^ui\/observatory\/gxl_04_/, ({ number }) => passMark(number === 2)],
  [/^ui\/observatory\/gxl_0[23]$/, ({ number }) => passPlate(number === 3)],
  [/^ui\/observatoryAstrology\/gxl_bufficom_/, ({ number }) => starBlessing(number === 1)],
];
