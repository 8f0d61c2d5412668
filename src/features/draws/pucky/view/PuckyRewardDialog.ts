import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { PuckyRewardDialogUI } from '#ui/pucky/PuckyRewardDialog';
import { type Pucky, PuckyProxy } from '../PuckyProxy';
import type { PuckySet } from './item/PuckyRewardItem';

/** Rewards in the mystery boxes, by set. */
export class PuckyRewardDialog extends view(PuckyRewardDialogUI, eOpenRefId.Pucky, ActivityRecordPage) {
  protected readonly records = PuckyProxy.re.records;

  protected show({ prizes }: Pucky): void {
    const rounds = [...new Set(prizes.map(({ round }) => round))];
    this.ui.list.array = rounds.map(
      (round): PuckySet => ({
        round,
        rewards: prizes.filter((row) => row.round === round).map(({ reward }) => reward),
      }),
    );
  }
}
