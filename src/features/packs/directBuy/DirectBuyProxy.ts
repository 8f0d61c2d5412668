import type { RowOf } from '#data/ref/table';
import { createActivityRecords } from '#features/activities/activity/ActivityRecords';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, type CmdHorsePetGiftInfo } from '#protocol/net';
import { horsePetRef } from './tables';

type DirectPack = RowOf<typeof horsePetRef>;

/** Activities that each sell one pack for real money, with a daily limit. */
export class DirectBuyProxy extends RecordsProxy {
  static override readonly NAME: string = 'DirectBuyProxy';
  declare static readonly re: DirectBuyProxy;

  readonly records = createActivityRecords({
    type: CmdEnumActivityType.HorsePet,
    tables: { packs: horsePetRef },
    known: () => ({ gift: [] as readonly CmdHorsePetGiftInfo[] }),
    ask: (activityId) => this.sendHorsePetInfo(activityId),
  });

  override onRegister(): void {
    this.records.hear(CmdCode.HorsePetInfoBuyBc, (sale, { gift }) => {
      if (gift) sale.gift = [gift];
    });
  }

  getRef = (activityId: string): DirectPack | undefined => this.records.get(activityId)?.packs.at(-1);
  getGift = (activityId: string): CmdHorsePetGiftInfo | undefined => this.records.get(activityId)?.gift[0];

  /** Id of the running activity that sells packs of this type. Null if there is none. */
  getActivityId = (type: number): string | null =>
    this.records.ids.findLast((activityId) => this.getRef(activityId)?.type === type) ?? null;
  isOpen = (type: number): boolean => this.getActivityId(type) !== null;

  /** Number of packs that the player can still buy today. */
  leftOf = (activityId: string): number =>
    Math.max(0, (this.getRef(activityId)?.buyLimitCount ?? 0) - (this.getGift(activityId)?.buyCountDaily ?? 0));

  sendHorsePetInfo = (activityId: string): Promise<unknown> => this.records.fetch(CmdCode.HorsePetInfo, { activityId });
}
