import { closeAt } from '#kit/view/closeAt';
import type { CmdPayType } from '#protocol/net';
import type { KeyPackViewUI } from '#ui/activity/KeyPackView';
import { packRows, type Useless } from '../goodsRows';
import { giftOf, listed } from '../KeyRules';
import type { KeyGame } from '../keyGame';
import { ActivityRecordPage } from './ActivityRecordPage';

/** Gifts with keys for a game: a free one, some for things or money, and one for what she paid today. */
export abstract class KeyPackPage extends ActivityRecordPage<KeyPackViewUI> {
  /** Who sells what is paid with money. */
  protected readonly payType?: CmdPayType;

  /** Keys, once there is nothing left that they open. */
  protected abstract useless(game: KeyGame): Useless | undefined;

  protected abstract buy(activityId: string, refId: number, count: number): Promise<unknown>;

  /** Keys come only while the game lasts. */
  protected override begin({ activity }: KeyGame): void {
    closeAt(this, activity.endTime);
  }

  protected show(game: KeyGame): void {
    const { gifts, giftInfo, activity } = game;
    const { payType } = this;
    this.ui.panel.array = packRows(
      listed(gifts)
        .sort((a, b) => a.type - b.type)
        .map(giftOf),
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
