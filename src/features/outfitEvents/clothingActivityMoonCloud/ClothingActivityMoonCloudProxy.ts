import { POINT_EVENT_KINDS, PointEventProxy } from './PointEventProxy';

/** Progress in the outfit event in which the player gets points for using moon dew (an item). */
export class ClothingActivityMoonCloudProxy extends PointEventProxy {
  static override readonly NAME: string = 'ClothingActivityMoonCloudProxy';
  declare static readonly re: ClothingActivityMoonCloudProxy;

  constructor(name: string) {
    super(name, POINT_EVENT_KINDS.moonCloud);
  }
}
