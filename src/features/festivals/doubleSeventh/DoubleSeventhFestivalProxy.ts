import { activityRecords } from '#features/activities/activity/ActivityRecords';
import type { Pieces } from '#features/activities/activity/keepNews';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { CmdCode } from '#protocol/codes';
import { type CmdDoubleSeventhFestivalTaskInfo, CmdEnumActivityType } from '#protocol/net';
import type { Int64 } from '#protocol/wire';
import { DoubleSeventhFestivalVO, type FestivalPage } from './DoubleSeventhFestivalVO';
import * as tables from './tables';

/** The night on which magpies build a bridge: gifts for coming, paying and wishing. */
export class DoubleSeventhFestivalProxy extends RecordsProxy {
  static override readonly NAME: string = 'DoubleSeventhFestivalProxy';
  declare static readonly re: DoubleSeventhFestivalProxy;

  readonly records = activityRecords({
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

  /** `lost`: of a day that she missed, for diamonds. */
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

  /** She looks at a page. The server remembers the first time. */
  see({ activity: { activityId }, hasSeen }: DoubleSeventhFestivalVO, index: FestivalPage): void {
    if (hasSeen(index)) return;
    void this.records.send(CmdCode.DoubleSeventhFestivalRedPointUpdate, { activityId, index }, (festival) => {
      festival.firstRedPoint = [...festival.firstRedPoint, { index, value: 1 }];
    });
  }
}

interface Wishes {
  readonly task: Pieces<CmdDoubleSeventhFestivalTaskInfo>;
  readonly progress: Int64;
}

/** The bridge never gets shorter: without a length, the news are only of wishes. */
function keepWishes(festival: DoubleSeventhFestivalVO, { task, progress }: Wishes): void {
  festival.task.patch(task);
  if (progress) festival.progress = progress;
}
