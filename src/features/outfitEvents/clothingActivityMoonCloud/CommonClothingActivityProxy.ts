import { proxyOf } from '#framework/facade/BaseProxy';
import { KINDS, PointEventProxy } from './PointEventProxy';

/** The event of the koi. */
export class CommonClothingActivityProxy extends PointEventProxy {
  static override readonly NAME: string = 'CommonClothingActivityProxy';

  static get re(): CommonClothingActivityProxy {
    return proxyOf(this);
  }

  constructor(name: string) {
    super(name, KINDS.common);
  }
}
