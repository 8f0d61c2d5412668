import { createActivityRecords } from '#features/activities/activity/ActivityRecords';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { dyOneYuanBuyCtrl } from './badges';
import { DyOneYuanBuyVO } from './DyOneYuanBuyVO';
import { oneYuanBuyConfigRef, oneYuanBuyRef } from './tables';

/** Activities that sell cheap packs, for one yuan and up. */
export class DyOneYuanBuyProxy extends RecordsProxy {
  static override readonly NAME: string = 'DyOneYuanBuyProxy';
  declare static readonly re: DyOneYuanBuyProxy;

  readonly records = createActivityRecords({
    type: CmdEnumActivityType.OneYuanBuyActivity,
    tables: { packs: oneYuanBuyRef, configs: oneYuanBuyConfigRef },
    known: () => new DyOneYuanBuyVO(),
    ask: (activityId) => this.requestOneYuanBuyInfoList(activityId),
    badges: (activityId) => dyOneYuanBuyCtrl.path(activityId),
  });

  override onRegister(): void {
    this.records.hear(CmdCode.DynamicOneYuanBuyRewardBc, (record, { refId }) => record.setRewardTaken(refId));
  }

  getDyOneYuanBuyVO = (activityId: string): DyOneYuanBuyVO | undefined => this.records.get(activityId);

  /** The running activity with the lowest id. */
  findFirstOpenActivity = (): DyOneYuanBuyVO | undefined => {
    const open = this.records.ids.filter(DynamicActivityProxy.re.activityIsOpenAndGoing);
    return this.records.get(open.sort((a, b) => Number(a) - Number(b))[0] ?? '');
  };

  requestOneYuanBuyInfoList = (activityId: string): Promise<unknown> =>
    this.records.fetch(CmdCode.DynamicOneYuanBuyInfoList, { activityId });

  /** Claims a free pack. The server delivers paid packs without a request. */
  requestOneYuanBuyReward = (activityId: string, refId: number) =>
    request(CmdCode.DynamicOneYuanBuyReward, { activityId, refId }, () =>
      this.getDyOneYuanBuyVO(activityId)?.setRewardTaken([refId]),
    );
}
