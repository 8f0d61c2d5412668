import { createActivityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { request } from '#framework/net/request';
import { longToNumber } from '#framework/util/longToNumber';
import { CmdCode } from '#protocol/codes';
import {
  CmdEnumActivityType,
  type CmdTreasurePotInfo,
  type CmdTreasurePotSaveHistory,
  type CmdTreasurePotTakeHistory,
} from '#protocol/net';
import { treasurePotConfigRef } from './tables';

/** Treasure pot: collects bonus diamonds for spending and payments. The player must pay to take the diamonds out. */
export class CornucopiaProxy extends RecordsProxy {
  static override readonly NAME: string = 'CornucopiaProxy';
  declare static readonly re: CornucopiaProxy;

  readonly records = createActivityRecords({
    type: CmdEnumActivityType.treasure_Pot,
    tables: { config: treasurePotConfigRef },
    known: () => ({
      /** Whether the player has paid for taking the diamonds out. */
      isBuy: false,
      diamond: 0,
      /** Total number of diamonds that were added to the pot during this activity. */
      totalCount: 0,
      saves: [] as readonly CmdTreasurePotSaveHistory[],
      takes: [] as readonly CmdTreasurePotTakeHistory[],
    }),
    ask: (activityId) => this.sendTreasurePotInfo(activityId),
  });

  override onRegister(): void {
    this.records.hear(CmdCode.TreasurePotBuyBc, (_, { potInfo }) => this.keepInfo(potInfo));
    this.records.hear(CmdCode.TreasurePotInfoBc, (_, { potInfo }) => this.keepInfo(potInfo));
  }

  sendTreasurePotInfo = (activityId: string): Promise<unknown> =>
    this.records.fetch(CmdCode.TreasurePotInfo, { activityId }, (_, { potInfo }) => this.keepInfo(potInfo));

  sendTreasurePotHistory = (activityId: string) =>
    request(CmdCode.TreasurePotHistory, { activityId }, ({ saves, takes }) =>
      this.records.keep(activityId, { saves, takes }),
    );

  /** Takes all diamonds out of the pot and returns them as a reward. */
  async sendTreasurePotGain(activityId: string) {
    const { reward } = await request(CmdCode.TreasurePotGain, { activityId }, ({ potInfo }) => this.keepInfo(potInfo));
    return reward;
  }

  /** Stores the state of the treasure pot in the record of its activity. */
  private keepInfo(info: CmdTreasurePotInfo | null): void {
    if (!info) return;
    const { activityId, diamond, isBuy, totalCount } = info;
    this.records.keep(activityId, { isBuy, diamond: longToNumber(diamond), totalCount: longToNumber(totalCount) });
  }
}

export type TreasurePot = RecordOf<CornucopiaProxy['records']>;
