import { POINT_EVENT_KINDS, PointEventProxy } from './PointEventProxy';

/** Progress in the outfit event in which the player gets points for using koi lamps (an item). */
export class CommonClothingActivityProxy extends PointEventProxy {
  static override readonly NAME: string = 'CommonClothingActivityProxy';
  declare static readonly re: CommonClothingActivityProxy;

  constructor(name: string) {
    super(name, POINT_EVENT_KINDS.common);
  }
}
