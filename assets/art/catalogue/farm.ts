import { iconArt } from '../icons';
import { farmland, farmTool, plot, plotLock, plotSign } from '../scenes/farm';
import { materials } from '../things/materials';
import type { PictureRule } from './request';

/** Icons of the tools for sowing, feeding and harvesting. */
const tools = [iconArt('sprout').body, materials.bloomFeed, iconArt('fruit').body] as const;

export const farmPictureRules: readonly PictureRule[] = [
  [/^(ui|wx)\/farm\/zyxt$/, () => farmland(0)],
  [/^ui\/farm\/land_/, ({ number }) => farmland(number)],
  [/^ui\/farm\/zy_nc_10(_1)?$/, ({ dim }) => plot(!dim)],
  [/^ui\/farm\/zy_nc_01$/, () => plotSign('sprout', '#b98a5c')],
  [/^ui\/farm\/zy_nc_02$/, () => plotSign('water', '#6bb4d8')],
  [/^ui\/farm\/zy_nc_03$/, () => plotSign('fruit', '#f0a93c')],
  [/^ui\/farm\/zy_nc_js/, ({ name }) => plotLock(name.endsWith('_1'))],
  [
    /^ui\/farm\/zy_nc_0[789]/,
    ({ name }) => farmTool(tools[Number(name.slice(6, 8)) - 7] ?? tools[0], name.endsWith('_1')),
  ],
];
