import { KINDS, PointEventProxy } from './PointEventProxy';

/** The event of moon and clouds. */
export class ClothingActivityMoonCloudProxy extends PointEventProxy {
  static override readonly NAME: string = 'ClothingActivityMoonCloudProxy';
  declare static readonly re: ClothingActivityMoonCloudProxy;

  constructor(name: string) {
    super(name, KINDS.moonCloud);
  }
}
