import { KINDS, PointEventProxy } from './PointEventProxy';

/** The event of the koi. */
export class CommonClothingActivityProxy extends PointEventProxy {
  static override readonly NAME: string = 'CommonClothingActivityProxy';
  declare static readonly re: CommonClothingActivityProxy;

  constructor(name: string) {
    super(name, KINDS.common);
  }
}
