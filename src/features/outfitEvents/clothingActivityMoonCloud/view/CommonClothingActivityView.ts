import { commonClothingActivityClothingActivityCtrl } from '../badges';
import { CommonClothingActivityProxy } from '../CommonClothingActivityProxy';
import { PointEventView } from './PointEventView';

export class CommonClothingActivityView extends PointEventView {
  protected readonly event = CommonClothingActivityProxy.re;
  protected readonly badges = commonClothingActivityClothingActivityCtrl;
  protected readonly dialogs = [
    'CommonClothingActivityGiftView',
    'CommonClothingActivityTaskView',
    'CommonClothingActivityPackView',
  ] as const;
}
