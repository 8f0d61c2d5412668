import { FightUtil } from '#features/partners/fight/FightUtil';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { retryRequest } from '#framework/net/retryRequest';
import { Keyed } from '#framework/util/Keyed';
import { CmdCode } from '#protocol/codes';
import type { CmdFiveGodsDirectBuyInfo, CmdFiveGodsInfo } from '#protocol/net';

interface Temple {
  readonly gods: Keyed<CmdFiveGodsInfo>;
  packs: CmdFiveGodsDirectBuyInfo | null;
}

/** How far the gods were raised, and which of their packs were bought. */
export class TempleProxy extends StateProxy<Temple> {
  static override readonly NAME: string = 'TempleProxy';
  declare static readonly re: TempleProxy;

  protected fresh(): Temple {
    return { gods: new Keyed(({ refId }) => refId), packs: null };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.FiveGodsConditionUnlockBc, this, ({ infos }) => this.state.gods.patch(infos));
    handleBroadcast(CmdCode.FiveGodsDirectBuyInfoBc, this, ({ info }) => {
      this.state.packs = info ?? null;
    });
    handleBroadcast(CmdCode.FiveGodsDirectBuyPayBc, this, ({ buyId }) => {
      if (this.state.packs) this.state.packs.buyRefIds.push(buyId);
      else void this.sendFiveGodsDirectBuyInfo();
      // A god came with it.
      void retryRequest(this.sendFiveGodsInfo);
    });
  }

  /** Nothing is new about this income, so nobody is told of a gain. */
  sendFiveGodsInfo = async (): Promise<void> => {
    await request(CmdCode.FiveGodsInfo, null, ({ infos }) => {
      this.state.gods.patch(infos);
      FightUtil.dispose();
    });
    AppFacade.it.eventAll(NotifyName.FIGHT_ATTR_CHANGE);
  };

  sendFiveGodsUnlock = (refId: number) => request(CmdCode.FiveGodsUnlock, { refId }, ({ info }) => this.keep(info));
  sendFiveGodsStageUp = (refId: number) => request(CmdCode.FiveGodsStageUp, { refId }, ({ info }) => this.keep(info));
  sendFiveGodsLevelUp = (refId: number) => request(CmdCode.FiveGodsLevelUp, { refId }, ({ info }) => this.keep(info));

  sendFiveGodsDirectBuyInfo = () =>
    request(CmdCode.FiveGodsDirectBuyInfo, null, ({ info }) => {
      this.state.packs = info ?? null;
    });

  /** Whoever raises a god raises partners and income with her. */
  private keep(record: CmdFiveGodsInfo | null | undefined): void {
    if (!record) return;
    FightUtil.changeProfit(() => {
      this.state.gods.patch([record]);
      FightUtil.dispose();
    });
  }

  getInfo = (god: number): CmdFiveGodsInfo | undefined => this.state.gods.get(god);
  getBuyInfo = (): CmdFiveGodsDirectBuyInfo | null => this.state.packs;
  /** Until it is known what was bought, no pack is offered. */
  hasBuy = (pack: number): boolean => this.state.packs?.buyRefIds.includes(pack) ?? true;
}
