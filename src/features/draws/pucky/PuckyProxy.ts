import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { createActivityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { request } from '#framework/net/request';
import { KeyedList } from '#framework/util/KeyedList';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, type CmdPuckyBox, type CmdPuckyHistory } from '#protocol/net';
import { ANY_BOX } from './PuckyRules';
import { puckyRef } from './tables';

/** Mystery boxes with hidden rewards, in sets. When all boxes of a set are open, the next set begins. */
export class PuckyProxy extends RecordsProxy {
  static override readonly NAME: string = 'PuckyProxy';
  declare static readonly re: PuckyProxy;

  readonly records = createActivityRecords({
    type: CmdEnumActivityType.Pucky,
    tables: { prizes: puckyRef },
    known: () => ({
      /** Number of the current set of mystery boxes, from 1. */
      round: 1,
      /**
       * Whether a box can be opened for free today. `count` is the number of boxes earned by payments and not yet
       * opened.
       */
      free: false,
      count: 0,
      /** Boxes of the current set that are open. */
      box: new KeyedList<CmdPuckyBox>(({ index }) => index),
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

  /** Opens the box at `index`, or a random box if `index` is -1. Returns the opened boxes and their rewards. */
  async sendCmdPuckySummonReqMsg(
    activityId: string,
    index = ANY_BOX,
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
