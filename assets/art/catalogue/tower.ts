import { towerFloorPlate, towerFoot, towerRoof, towerSky, towerStorey } from '../scenes/tower';
import type { PictureRule } from './request';

/** Pictures of the tower that players climb floor by floor. */
export const towerPictureRules: readonly PictureRule[] = [
  [/^ui\/climbing\/storey$/, towerStorey],
  [/^ui\/climbing\/roof$/, towerRoof],
  [/^ui\/climbing\/foot$/, towerFoot],
  [/^ui\/climbing\/sky$/, towerSky],
  [/^ui\/climbing\/xshd_0[56]$/, ({ name }) => towerFloorPlate(name.endsWith('5'))],
];
