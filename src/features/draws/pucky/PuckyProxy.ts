import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { activityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { request } from '#framework/net/request';
import { Keyed } from '#framework/util/Keyed';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, type CmdPuckyBox, type CmdPuckyHistory } from '#protocol/net';
import { ANY } from './PuckyRules';
import { puckyRef } from './tables';

/** Sets of boxes: nobody knows which holds what. */
export class PuckyProxy extends RecordsProxy {
  static override readonly NAME: string = 'PuckyProxy';
  declare static readonly re: PuckyProxy;

  readonly records = activityRecords({
    type: CmdEnumActivityType.Pucky,
    tables: { prizes: puckyRef },
    known: () => ({
      /** The set that is open now. */
      round: 1,
      /** One can be opened for nothing; and so many others. */
      free: false,
      count: 0,
      /** Those of the set that were opened. */
      box: new Keyed<CmdPuckyBox>(({ index }) => index),
      history: [] as readonly CmdPuckyHistory[],
    }),
    ask: (activityId) => this.sendCmdPuckyInfoReqMsg(activityId),
  });

  override onRegister(): void {
    this.records.hear(CmdCode.PuckyPushBc);
    this.records.hear(CmdCode.PuckyCountChangeBc);
  }

  sendCmdPuckyInfoReqMsg = (activityId: string): Promise<unknown> =>
    this.records.fetch(CmdCode.PuckyInfo, { activityId });

  /** Opens a box by its place. Gives those that are open now, and what they held. */
  async sendCmdPuckySummonReqMsg(
    activityId: string,
    index = ANY,
  ): Promise<{ readonly opened: readonly CmdPuckyBox[]; readonly won: readonly ItemVO[] }> {
    const { changeBox, reward } = await request(CmdCode.PuckySummon, { activityId, index }, (answer) => {
      const { box, count, free, round } = answer;
      this.records.get(activityId)?.box.fill(box);
      this.records.keep(activityId, { count, free, round });
    });
    return { opened: changeBox, won: ItemUtils.server2itemList(reward) };
  }

  sendCmdPuckyExitReqMsg = () => request(CmdCode.PuckyExit);
}

export type Pucky = RecordOf<PuckyProxy['records']>;
