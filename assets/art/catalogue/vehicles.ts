import { dyes } from '../dyes';
import { iconArt } from '../icons';
import { skin } from '../kit';
import { art, group } from '../svg';
import type { SkinName } from '../tokens';
import { vehicleWheels } from '../vehicles/vehicleWheels';
import type { PictureRule } from './request';

const wheel = () => art(48, 48, group(vehicleWheels.single(dyes.coral), { x: -110, y: -98 }));

/** Icons and backgrounds of vehicle inscriptions, which are upgradable bonuses on the parts of a vehicle. */
export const vehiclePictureRules: readonly PictureRule[] = [
  [/^ui\/vehicle\/epigraph\/icon_mw_04$/, wheel],
  [/^ui\/vehicle\/epigraph\/icon_mw_01$/, () => iconArt('carriage')],
  [/^ui\/vehicle\/epigraph\/icon_mw_03$/, () => iconArt('hammer')],
  [/^ui\/vehicle\/epigraph\/icon_mw_02$/, () => iconArt('gear')],
  // Background of a vehicle's inscription in the colour of its quality. "btn_chm_02" is the lowest quality: blue.
  [/^ui\/vehicle\/btn_chm_0\d$/, ({ number }) => skin(`item${Math.min(6, number + 1)}` as SkinName)],
];
