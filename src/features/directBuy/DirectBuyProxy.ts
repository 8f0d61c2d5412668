import type { RowOf } from '#data/ref/table';
import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { hear, request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, type CmdHorsePetGiftInfo } from '#protocol/net';
import { ActivityRecords } from '../activity/ActivityRecords';
import { activityTable } from '../activity/activityTable';
import { horsePetRef } from './tables';

type DirectPack = RowOf<typeof horsePetRef>;

interface Sale {
  readonly pack: DirectPack;
  gifts: readonly CmdHorsePetGiftInfo[];
}

/** Activities that sell one pack each, so and so often a day. */
export class DirectBuyProxy extends BaseProxy {
  static override readonly NAME: string = 'DirectBuyProxy';

  static get re(): DirectBuyProxy {
    return proxyOf(this);
  }

  private readonly records: ActivityRecords<Sale> = new ActivityRecords({
    type: CmdEnumActivityType.HorsePet,
    make: (activity, before) => {
      const pack = activityTable(activity, horsePetRef).at(-1);
      if (!pack) throw new Error('it sells nothing');
      return { pack, gifts: before?.gifts ?? [] };
    },
    ask: (activityId) => this.sendHorsePetInfo(activityId),
  });

  override onRegister(): void {
    hear(CmdCode.HorsePetInfoBuyBc, this, ({ activityId, gift }) => {
      const sale = this.sale(activityId);
      if (sale && gift) sale.gifts = [...sale.gifts.filter(({ refId }) => refId !== gift.refId), gift];
    });
  }

  override clear(): void {
    this.records.clear();
  }

  private sale = (activityId: string): Sale | undefined => this.records.get(activityId);

  getRef = (activityId: string): DirectPack | undefined => this.sale(activityId)?.pack;
  getGift = (activityId: string): CmdHorsePetGiftInfo | undefined => this.sale(activityId)?.gifts[0];

  /** The activity behind the icon of a type. */
  getActivityId = (type: number): string | null =>
    this.records.ids.findLast((activityId) => this.getRef(activityId)?.type === type) ?? null;
  isOpen = (type: number): boolean => this.getActivityId(type) !== null;

  /** How many she can still buy today. */
  leftOf = (activityId: string): number =>
    Math.max(0, (this.getRef(activityId)?.buyLimitCount ?? 0) - (this.getGift(activityId)?.buyCountDaily ?? 0));

  sendHorsePetInfo = (activityId: string) =>
    request(CmdCode.HorsePetInfo, { activityId }, ({ gift }) => {
      const sale = this.sale(activityId);
      if (sale) sale.gifts = gift;
    });
}
