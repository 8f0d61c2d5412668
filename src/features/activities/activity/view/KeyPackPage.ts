import { closeAt } from '#kit/view/closeAt';
import type { CmdPayType } from '#protocol/net';
import type { KeyPackViewUI } from '#ui/activity/KeyPackView';
import { packRows, type UselessItem } from '../goodsRows';
import { listedGifts, normalizeKeyGift } from '../KeyRules';
import type { KeyLottery } from '../keyGame';
import { ActivityRecordPage } from './ActivityRecordPage';

/** Base class of views that offer gifts with lottery keys, for free, for items or for real money. */
export abstract class KeyPackPage extends ActivityRecordPage<KeyPackViewUI> {
  /** Payment type of orders for gifts that cost real money. Default: the payment type of each product. */
  protected readonly payType?: CmdPayType;

  /** Returns the key item once the player needs no more keys. Gifts with only keys are then no longer sold. */
  protected abstract useless(game: KeyLottery): UselessItem | undefined;

  protected abstract buy(activityId: string, refId: number, count: number): Promise<unknown>;

  /** Closes the view when the play phase ends, because lottery keys are only available until then. */
  protected override begin({ activity }: KeyLottery): void {
    closeAt(this, activity.endTime);
  }

  protected show(game: KeyLottery): void {
    const { gifts, giftInfo, activity } = game;
    const { payType } = this;
    this.ui.panel.array = packRows(
      listedGifts(gifts)
        .sort((a, b) => a.type - b.type)
        .map(normalizeKeyGift),
      {
        ...(payType !== undefined && { payType }),
        asks: 'howMany',
        useless: this.useless(game),
        count: (refId) => giftInfo.of(refId),
        buy: (refId, count) => this.buy(activity.activityId, refId, count),
      },
    );
  }
}
