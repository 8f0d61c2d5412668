import { ItemRefMgr } from '#data/ref/tables/ItemRefs';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { StateProxy } from '#framework/facade/StateProxy';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { request } from '#framework/net/request';
import { KeyedList } from '#framework/util/KeyedList';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { CmdSuitLevelInfo, type CmdSuitLevelItemInfo } from '#protocol/net';

/** Client state of suit upgrades: the level and stage of each suit that the player has upgraded. */
export class SuitProxy extends StateProxy<KeyedList<CmdSuitLevelInfo>> {
  static override readonly NAME: string = 'SuitProxy';
  declare static readonly re: SuitProxy;

  protected fresh(): KeyedList<CmdSuitLevelInfo> {
    return new KeyedList(({ refId }) => refId);
  }

  getInfo(suit: number): CmdSuitLevelInfo {
    return this.state.get(suit) ?? new CmdSuitLevelInfo({ refId: suit, level: 0, stage: 0, curExp: 0 });
  }

  sendSuitLevelInfo = () => request(CmdCode.SuitLevelInfo, null, ({ levelInfo }) => this.state.fill(levelInfo));

  async sendSuitLevelUp(refId: number, items: MessageBody<CmdSuitLevelItemInfo>[]): Promise<void> {
    await request(CmdCode.SuitLevelUp, { refId, items }, ({ levelInfo }) => this.storeRaisedSuit(levelInfo));
    const exp = items.reduce((sum, { itemId = 0, count = 0 }) => sum + suitExpFromItem(itemId!) * count!, 0);
    if (exp > 0) gameHooks.showTips(Language.w217 + exp);
  }

  async sendSuitStageUp(refId: number): Promise<void> {
    await request(CmdCode.SuitStageUp, { refId }, ({ levelInfo }) => this.storeRaisedSuit(levelInfo));
    gameHooks.showTips(Language.p334);
  }

  /**
   * Stores the new level or stage of a suit. Then recalculates the power of partners and the income of shops, which
   * depend on suits.
   */
  private storeRaisedSuit(record: CmdSuitLevelInfo | null | undefined): void {
    if (!record) return;
    FightUtil.changeProfit(() => {
      this.state.patch([record]);
      FightUtil.dispose();
    });
  }
}

/** Experience that one item of this kind gives to a suit. */
export const suitExpFromItem = (item: number): number => Number(ItemRefMgr.it.getItemRef(item)?.effectValue) || 0;
