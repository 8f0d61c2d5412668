import { FightUtil } from '#features/partners/fight/FightUtil';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { retryRequest } from '#framework/net/retryRequest';
import { KeyedList } from '#framework/util/KeyedList';
import { CmdCode } from '#protocol/codes';
import type { CmdFiveGodsDirectBuyInfo, CmdFiveGodsInfo } from '#protocol/net';

interface Temple {
  readonly gods: KeyedList<CmdFiveGodsInfo>;
  packs: CmdFiveGodsDirectBuyInfo | null;
}

/** State of the temple's flower gods, which give bonuses, and of the god packs that the player has bought. */
export class TempleProxy extends StateProxy<Temple> {
  static override readonly NAME: string = 'TempleProxy';
  declare static readonly re: TempleProxy;

  protected fresh(): Temple {
    return { gods: new KeyedList(({ refId }) => refId), packs: null };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.FiveGodsConditionUnlockBc, this, ({ infos }) => this.state.gods.patch(infos));
    handleBroadcast(CmdCode.FiveGodsDirectBuyInfoBc, this, ({ info }) => {
      this.state.packs = info ?? null;
    });
    handleBroadcast(CmdCode.FiveGodsDirectBuyPayBc, this, ({ buyId }) => {
      if (this.state.packs) this.state.packs.buyRefIds.push(buyId);
      else void this.sendFiveGodsDirectBuyInfo();
      // The pack has unlocked a god: refresh the gods.
      void retryRequest(this.sendFiveGodsInfo);
    });
  }

  /** Fetches the state of all gods, without showing a tip when the shops' income changes. */
  sendFiveGodsInfo = async (): Promise<void> => {
    await request(CmdCode.FiveGodsInfo, null, ({ infos }) => {
      this.state.gods.patch(infos);
      FightUtil.dispose();
    });
    AppFacade.it.eventAll(NotifyName.FIGHT_ATTR_CHANGE);
  };

  sendFiveGodsUnlock = (refId: number) => request(CmdCode.FiveGodsUnlock, { refId }, ({ info }) => this.storeGod(info));
  sendFiveGodsStageUp = (refId: number) =>
    request(CmdCode.FiveGodsStageUp, { refId }, ({ info }) => this.storeGod(info));
  sendFiveGodsLevelUp = (refId: number) =>
    request(CmdCode.FiveGodsLevelUp, { refId }, ({ info }) => this.storeGod(info));

  sendFiveGodsDirectBuyInfo = () =>
    request(CmdCode.FiveGodsDirectBuyInfo, null, ({ info }) => {
      this.state.packs = info ?? null;
    });

  /** Stores an upgraded god, and shows a tip with the change of the shops' income. */
  private storeGod(record: CmdFiveGodsInfo | null | undefined): void {
    if (!record) return;
    FightUtil.changeProfit(() => {
      this.state.gods.patch([record]);
      FightUtil.dispose();
    });
  }

  getInfo = (god: number): CmdFiveGodsInfo | undefined => this.state.gods.get(god);
  getBuyInfo = (): CmdFiveGodsDirectBuyInfo | null => this.state.packs;
  /**
   * Whether the player has bought a pack. Also true until the server has answered, so that no pack is offered too
   * early.
   */
  hasBuy = (pack: number): boolean => this.state.packs?.buyRefIds.includes(pack) ?? true;
}
