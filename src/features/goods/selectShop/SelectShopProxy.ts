import { createActivityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { KeyedList } from '#framework/util/KeyedList';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, type CmdSelectShopInfo } from '#protocol/net';
import { arrangePicks, type CustomPack, type PackCandidate } from './SelectShopRules';
import { selectShopItemRef, selectShopRef } from './tables';

/** State and requests of the activity that sells packs whose items the player selects. */
export class SelectShopProxy extends RecordsProxy {
  static override readonly NAME: string = 'SelectShopProxy';
  declare static readonly re: SelectShopProxy;

  readonly records = createActivityRecords({
    type: CmdEnumActivityType.selectShop,
    tables: { packs: selectShopRef, candidates: selectShopItemRef },
    known: () => ({
      /** Purchase counts and selected items, by pack. */
      infos: new KeyedList<CmdSelectShopInfo>(({ refId }) => refId),
    }),
    ask: (activityId) => this.sendSelectShopInfo(activityId),
  });

  private wasSeen = false;

  override onRegister(): void {
    this.records.hear(CmdCode.SelectShopBuyBc, ({ infos }, { info }) => infos.patch(info ? [info] : []));
  }

  override clear(): void {
    super.clear();
    this.wasSeen = false;
  }

  get isRunning(): boolean {
    return this.records.ids.length > 0;
  }

  /** Whether to show the activity's badge: after each login until the player opens the activity. */
  get isNews(): boolean {
    return this.isRunning && !this.wasSeen;
  }

  markSeen = (): void => {
    this.wasSeen = true;
  };

  getItemRefs = (): readonly PackCandidate[] => this.records.get()?.candidates ?? [];

  leftOf = ({ refId, count }: CustomPack): number =>
    Math.max(0, count - (this.records.get()?.infos.get(refId)?.buyCount ?? 0));

  /** Packs to show. Packs that the player can't buy any more come last. */
  get packs(): CustomPack[] {
    const isOver = (pack: CustomPack): number => Number(this.leftOf(pack) === 0);
    return (this.records.get()?.packs ?? [])
      .filter(({ open }) => open > 0)
      .sort((a, b) => isOver(a) - isOver(b) || a.sort - b.sort);
  }

  /** Items that the player has selected for a pack, one entry per slot. Null for an empty slot. */
  slotsOf(pack: CustomPack): (PackCandidate | null)[] {
    const saved = this.records.get()?.infos.get(pack.refId)?.items ?? [];
    const picks = [...saved]
      .sort((a, b) => a.index - b.index)
      .flatMap(({ shopItemRefId }) => this.getItemRefs().find(({ refId }) => refId === shopItemRefId) ?? []);
    return arrangePicks(picks, pack);
  }

  sendSelectShopInfo = (activityId: string): Promise<unknown> =>
    this.records.fetch(CmdCode.SelectShopInfo, { activityId });

  sendSelectShopConfirm = (refId: number, chosen: readonly PackCandidate[]): Promise<void> => {
    const items = chosen.map((item, index) => ({ index, shopItemRefId: item.refId }));
    const activityId = this.records.ids[0] ?? '';
    return this.records.send(CmdCode.SelectShopConfirm, { activityId, refId, items }, ({ infos }, { info }) =>
      infos.patch(info ? [info] : []),
    );
  };
}

export type SelectShop = RecordOf<SelectShopProxy['records']>;
