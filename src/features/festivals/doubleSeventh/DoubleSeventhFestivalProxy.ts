import { createActivityRecords } from '#features/activities/activity/ActivityRecords';
import type { OneOrMany } from '#features/activities/activity/mergeMessage';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { CmdCode } from '#protocol/codes';
import { type CmdDoubleSeventhFestivalTaskInfo, CmdEnumActivityType } from '#protocol/net';
import type { Int64 } from '#protocol/wire';
import { DoubleSeventhFestivalVO, type FestivalPage } from './DoubleSeventhFestivalVO';
import * as tables from './tables';

/** Double Seventh Festival: gifts for logins, payments and tasks, and a bridge (progress bar) with more gifts. */
export class DoubleSeventhFestivalProxy extends RecordsProxy {
  static override readonly NAME: string = 'DoubleSeventhFestivalProxy';
  declare static readonly re: DoubleSeventhFestivalProxy;

  readonly records = createActivityRecords({
    type: CmdEnumActivityType.DoubleSeventhFestival,
    tables: {
      gifts: tables.DoubleSeventhFestivalLoginRef,
      payOuts: tables.DoubleSeventhFestivalInvestmentRef,
      charges: tables.DoubleSeventhFestivalChargeRef,
      wishes: tables.DoubleSeventhFestivalTaskRef,
      steps: tables.DoubleSeventhFestivalProgressRef,
    },
    known: () => new DoubleSeventhFestivalVO(),
    ask: (activityId) => this.sendDoubleSeventhFestivalInfo(activityId),
  });

  override onRegister(): void {
    const { records } = this;
    records.hear(CmdCode.DoubleSeventhFestivalBuyBc, (festival) => {
      festival.buyInvestment = true;
    });
    records.hear(CmdCode.DoubleSeventhFestivalChargeUpdateBc);
    records.hear(CmdCode.DoubleSeventhFestivalTaskUpdateBc, keepWishes);
  }

  sendDoubleSeventhFestivalInfo = (activityId: string): Promise<unknown> =>
    this.records.fetch(CmdCode.DoubleSeventhFestivalInfo, { activityId });

  /** Claims the gift for logging in on a day. With `lost`, buys the gift of a missed day for diamonds. */
  sendDoubleSeventhFestivalLoginReward = (activityId: string, refId: number, lost: boolean) =>
    this.records.send(
      CmdCode.DoubleSeventhFestivalLoginReward,
      { activityId, refId, lost },
      (festival, { info: visit }) => {
        if (visit) festival.info = [...festival.info.filter(({ days }) => days !== visit.days), visit];
      },
    );

  sendDoubleSeventhFestivalInvestmentReward = (activityId: string, refId: number) =>
    this.records.send(CmdCode.DoubleSeventhFestivalInvestmentReward, { activityId, refId }, (festival) => {
      festival.investmentReward = [...festival.investmentReward, refId];
    });

  sendDoubleSeventhFestivalChargeReward = (activityId: string, refId: number) =>
    this.records.send(CmdCode.DoubleSeventhFestivalChargeReward, { activityId, refId }, (festival) => {
      festival.cumulativeChargeReward = [...festival.cumulativeChargeReward, refId];
    });

  sendDoubleSeventhFestivalTaskReward = (activityId: string, refId: number) =>
    this.records.send(CmdCode.DoubleSeventhFestivalTaskReward, { activityId, refId }, keepWishes);

  sendDoubleSeventhFestivalProgressReward = (activityId: string, refId: number) =>
    this.records.send(CmdCode.DoubleSeventhFestivalProgressReward, { activityId, refId }, (festival) => {
      festival.progressReward = [...festival.progressReward, refId];
    });

  /** Saves the player's first visit to a festival page, which clears the badge that marks the page as new. */
  see({ activity: { activityId }, hasSeen }: DoubleSeventhFestivalVO, index: FestivalPage): void {
    if (hasSeen(index)) return;
    void this.records.send(CmdCode.DoubleSeventhFestivalRedPointUpdate, { activityId, index }, (festival) => {
      festival.firstRedPoint = [...festival.firstRedPoint, { index, value: 1 }];
    });
  }
}

interface Wishes {
  readonly task: OneOrMany<CmdDoubleSeventhFestivalTaskInfo>;
  readonly progress: Int64;
}

/** Updates the tasks. Also updates the progress bar of the festival's bridge if the message has `progress`. */
function keepWishes(festival: DoubleSeventhFestivalVO, { task, progress }: Wishes): void {
  festival.task.patch(task);
  if (progress) festival.progress = progress;
}
