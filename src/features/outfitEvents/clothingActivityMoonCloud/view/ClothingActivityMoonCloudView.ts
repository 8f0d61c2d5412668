import { clothingActivityMoonCloudCtrl } from '../badges';
import { ClothingActivityMoonCloudProxy } from '../ClothingActivityMoonCloudProxy';
import { PointEventView } from './PointEventView';

export class ClothingActivityMoonCloudView extends PointEventView {
  static override readonly NAME: string = 'ClothingActivityMoonCloudView';
  protected readonly event = ClothingActivityMoonCloudProxy.re;
  protected readonly badges = clothingActivityMoonCloudCtrl;
  protected readonly dialogs = [
    'ClothingActivityMoonCloudGiftView',
    'ClothingActivityMoonCloudTaskView',
    'ClothingActivityMoonCloudPackView',
  ] as const;
}
