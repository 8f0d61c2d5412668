import { proxyOf } from '#framework/facade/BaseProxy';
import { KINDS, PointEventProxy } from './PointEventProxy';

/** The event of moon and clouds. */
export class ClothingActivityMoonCloudProxy extends PointEventProxy {
  static override readonly NAME: string = 'ClothingActivityMoonCloudProxy';

  static get re(): ClothingActivityMoonCloudProxy {
    return proxyOf(this);
  }

  constructor(name: string) {
    super(name, KINDS.moonCloud);
  }
}
