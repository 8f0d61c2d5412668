import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { hear, request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, type CmdSelectShopInfo } from '#protocol/net';
import { ActivityRecords } from '../activity/ActivityRecords';
import { activityTable } from '../activity/activityTable';
import { type Candidate, type ChosenPack, slotsOf } from './SelectShopRules';
import { selectShopItemRef, selectShopRef } from './tables';

interface Packs {
  readonly activityId: string;
  readonly packs: readonly ChosenPack[];
  readonly candidates: readonly Candidate[];
  /** What she bought and chose, by pack. */
  readonly infos: Map<number, CmdSelectShopInfo>;
}

/** An activity that sells packs with things of her own choice. */
export class SelectShopProxy extends BaseProxy {
  static override readonly NAME: string = 'SelectShopProxy';

  static get re(): SelectShopProxy {
    return proxyOf(this);
  }

  private readonly records: ActivityRecords<Packs> = new ActivityRecords({
    type: CmdEnumActivityType.selectShop,
    make: (activity, before) => ({
      activityId: activity.activityId,
      packs: activityTable(activity, selectShopRef).filter(({ open }) => open > 0),
      candidates: activityTable(activity, selectShopItemRef),
      infos: before?.infos ?? new Map(),
    }),
    ask: (activityId) => this.sendSelectShopInfo(activityId),
  });

  private wasSeen = false;

  override onRegister(): void {
    hear(CmdCode.SelectShopBuyBc, this, ({ info }) => this.keep(info));
  }

  override clear(): void {
    this.records.clear();
    this.wasSeen = false;
  }

  get isRunning(): boolean {
    return this.records.ids.length > 0;
  }

  /** She didn't look at it since she came. */
  get isNews(): boolean {
    return this.isRunning && !this.wasSeen;
  }

  markSeen = (): void => {
    this.wasSeen = true;
  };

  getItemRefs = (): readonly Candidate[] => this.records.get()?.candidates ?? [];

  leftOf = ({ refId, count }: ChosenPack): number =>
    Math.max(0, count - (this.records.get()?.infos.get(refId)?.buyCount ?? 0));

  /** Those that can still be bought come first. */
  get packs(): ChosenPack[] {
    const isOver = (pack: ChosenPack): number => Number(this.leftOf(pack) === 0);
    return [...(this.records.get()?.packs ?? [])].sort((a, b) => isOver(a) - isOver(b) || a.sort - b.sort);
  }

  /** What she saved for a pack, in its places. */
  slotsOf(pack: ChosenPack): (Candidate | null)[] {
    const saved = this.records.get()?.infos.get(pack.refId)?.items ?? [];
    const picks = [...saved]
      .sort((a, b) => a.index - b.index)
      .flatMap(({ shopItemRefId }) => this.getItemRefs().find(({ refId }) => refId === shopItemRefId) ?? []);
    return slotsOf(picks, pack);
  }

  sendSelectShopInfo = (activityId: string) =>
    request(CmdCode.SelectShopInfo, { activityId }, ({ infos }) => {
      for (const info of infos) this.keep(info);
    });

  sendSelectShopConfirm = (refId: number, items: readonly Candidate[]) =>
    request(
      CmdCode.SelectShopConfirm,
      {
        activityId: this.records.get()?.activityId ?? '',
        refId,
        items: items.map((item, index) => ({ index, shopItemRefId: item.refId })),
      },
      ({ info }) => this.keep(info),
    );

  private keep(info: CmdSelectShopInfo | null): void {
    if (info) this.records.get()?.infos.set(info.refId, info);
  }
}
