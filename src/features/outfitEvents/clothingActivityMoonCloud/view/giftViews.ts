import { goalClaims } from '#features/activities/activity/goalClaims';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { ClothingActivityMoonCloudGiftViewUI } from '#ui/clothingActivityMoonCloud/ClothingActivityMoonCloudGiftView';
import { ClothingActivityMoonCloudProxy } from '../ClothingActivityMoonCloudProxy';
import { CommonClothingActivityProxy } from '../CommonClothingActivityProxy';
import type { PointEventRecord } from '../PointEventProxy';
import { toPointGoal } from '../PointEventRules';
import { PointEventDialog } from './PointEventDialog';

/** Base class for a dialog in which the player claims unlocked pieces of the outfit. */
export abstract class PointPiecesView extends view(ClothingActivityMoonCloudGiftViewUI, 0, PointEventDialog) {
  protected override show({ activity, point, rewardRefId, rewards, words }: PointEventRecord): void {
    const name = words[0]?.desc || Language.outfitPoints;
    const goals = rewards.map((row) => ({ ...toPointGoal(row), label: `${name} ${row.value}` }));
    this.ui.list.array = goalClaims(goals, {
      now: point,
      taken: rewardRefId,
      take: (refId) => this.event.sendTakeReward(activity.activityId, refId),
    });
  }
}

export class ClothingActivityMoonCloudGiftView extends PointPiecesView {
  protected readonly event = ClothingActivityMoonCloudProxy.re;
}

export class CommonClothingActivityGiftView extends PointPiecesView {
  static override readonly NAME: string = 'CommonClothingActivityGiftView';
  protected readonly event = CommonClothingActivityProxy.re;
}
