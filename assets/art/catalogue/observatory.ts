import {
  astrologyCard,
  astrologyEffectIcon,
  mapStar,
  observatorySky,
  observatoryTerrace,
  passLevelDot,
  passPanel,
  passRewardPlate,
  skyFeast,
  starMapLine,
} from '../scenes/observatory';
import type { PictureRule } from './request';

/** Number of an observatory's colour theme, taken from the folder's name. */
const themeOf = (path: string): number => Number(/observatory(\d)/.exec(path)?.[1] ?? 1);

/** Pictures of the observatory. Some exist in several colour themes, which the folder's name selects. */
export const observatoryPictureRules: readonly PictureRule[] = [
  [/^single\/observatory\d?\/gxl_bg_01$/, ({ path }) => observatoryTerrace(themeOf(path))],
  [/^single\/observatory\d?\/gxl_bg_02$/, ({ path }) => observatorySky(themeOf(path))],
  [/^single\/observatory\d?\/gxl_12$/, ({ path }) => passPanel(themeOf(path))],
  [/^single\/observatory\/gxl_card_01_0/, ({ number }) => astrologyCard(number)],
  [/^ui\/observatory\/gxl_img_02/, ({ dim }) => mapStar(true, dim)],
  [/^ui\/observatory\/gxl_img_03/, ({ dim }) => mapStar(false, dim)],
  [/^ui\/observatory\/feast$/, skyFeast],
  [/^ui\/observatory\/thread-/, ({ name }) => starMapLine(name.endsWith('lit'))],
  [/^ui\/observatory\/gxl_04_/, ({ number }) => passLevelDot(number === 2)],
  [/^ui\/observatory\/gxl_0[23]$/, ({ number }) => passRewardPlate(number === 3)],
  [/^ui\/observatoryAstrology\/gxl_bufficom_/, ({ number }) => astrologyEffectIcon(number === 1)],
];
