import { dyes } from '../dyes';
import { iconArt } from '../icons';
import { skin } from '../kit';
import { art, group } from '../svg';
import type { SkinName } from '../tokens';
import { wheels } from '../vehicles/wheels';
import type { Rule } from './request';

/** One of its two wheels, alone. */
const wheel = () => art(48, 48, group(wheels.single(dyes.coral), { x: -110, y: -98 }));

/** What vehicles are carved and counted with. */
export const vehicleRules: readonly Rule[] = [
  [/^ui\/vehicle\/epigraph\/icon_mw_04$/, wheel],
  [/^ui\/vehicle\/epigraph\/icon_mw_01$/, () => iconArt('carriage')],
  [/^ui\/vehicle\/epigraph\/icon_mw_03$/, () => iconArt('hammer')],
  [/^ui\/vehicle\/epigraph\/icon_mw_02$/, () => iconArt('gear')],
  // "btn_chm_02" is that of the first order.
  [/^ui\/vehicle\/btn_chm_0\d$/, ({ number }) => skin(`item${Math.min(6, number + 1)}` as SkinName)],
];
