import { dataHooks } from '#data/hooks';
import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { AppFacade } from '#framework/facade/AppFacade';
import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { EventCenter } from '#framework/facade/EventCenter';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { SocketMgr } from '#framework/net/SocketMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { BeMgr } from '#platform/behaviour/BeMgr';
import { BeTransVO } from '#platform/behaviour/BeTransVO';
import { CmdCode } from '#protocol/codes';
import type { CmdLevelUpBC } from '#protocol/net';
import { IdentityUtil, type Promotion } from './IdentityUtil';

/** Screens that a promotion must not interrupt. */
const BUSY_VIEWS = [
  'FightView',
  'FightLoadingView',
  'DressMainView',
  'BargainBattleView',
  'MainlineMapView',
  'MainlineChapterView',
];

/** The player's grade and level, her signature, and what others did to her. */
export class IdentityProxy extends BaseProxy {
  static override readonly NAME: string = 'IdentityProxy';

  static get re(): IdentityProxy {
    return proxyOf(this);
  }

  /** Further reasons to wait, such as a battle that is being asked for. */
  readonly busy: (() => boolean)[] = [];

  override onRegister(): void {
    SocketMgr.it.on(CmdCode.LevelUpBc, this, this.postIdentityUpBC);
    EventCenter.ED.on(String(CmdCode.HourRefreshBc), this, (hour: number) => {
      if (hour === 0) GlobalData.player.dailyReward = false;
    });
  }

  override clear(): void {
    IdentityUtil.clear();
  }

  async sendIdentityUp(): Promise<void> {
    const { player } = GlobalData;
    const old = player.identityRefId;
    const { newIdentityRefId, reward, operationId } = await SocketMgr.it.send(CmdCode.IdentityUp);
    player.identityRefId = newIdentityRefId;
    player.dailyReward = true;
    dataHooks.showReward(ItemUtils.server2itemList(reward), true);
    this.announce({ isGrading: true, old, new: newIdentityRefId }, operationId);
    AppFacade.it.eventAll(CmdCode.IdentityUp, newIdentityRefId);
  }

  async sendIdentityDailyReward(): Promise<void> {
    const { reward } = await SocketMgr.it.send(CmdCode.IdentityDailyReward);
    GlobalData.player.dailyReward = false;
    dataHooks.showReward(ItemUtils.server2itemList(reward));
    AppFacade.it.eventAll(CmdCode.IdentityDailyReward);
  }

  async sendrModifyDeclaration(newDeclaration: string): Promise<void> {
    await SocketMgr.it.send(CmdCode.PlayerModifyDeclaration, { newDeclaration });
    gameHooks.showTips(Language.p15);
    ViewMgr.it.popByName('IdentityDeclarationDialog');
    AppFacade.it.eventAll(CmdCode.PlayerModifyDeclaration);
  }

  /** 2 what others did to her, 1 what her soulmates did. */
  async sendPrankQuery(type: number): Promise<void> {
    const answer = await SocketMgr.it.send(CmdCode.PrankQuery, { type });
    AppFacade.it.sendNotification(CmdCode.PrankQuery, answer);
  }

  /** The level itself comes with the player's record. */
  private postIdentityUpBC({ oldLevel, newLevel }: CmdLevelUpBC): void {
    this.announce({ isGrading: false, old: oldLevel, new: newLevel });
    AppFacade.it.eventAll(CmdCode.LevelUpBc);
  }

  private announce(promotion: Promotion, operationId?: string): void {
    if (this.checkWaitingShow()) {
      IdentityUtil.waitingShowLevelUp(promotion);
      return;
    }
    if (operationId) BeMgr.it.bindView('IdentityGradingPromoteDialog', BeTransVO.createById(operationId));
    IdentityUtil.show(promotion);
  }

  checkWaitingShow(): boolean {
    return BUSY_VIEWS.some((name) => ViewMgr.it.getMediator(name)) || this.busy.some((isBusy) => isBusy());
  }
}
