import { GlobalData } from '#data/player/GlobalData';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { MainlineProxy } from '#features/story/mainline/MainlineProxy';
import { eMonthCardType } from '#framework/enums/activities';
import { eReceiveStatus } from '#framework/enums/views';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { retryRequest } from '#framework/net/retryRequest';
import type { Answer } from '#framework/net/SocketMgr';
import { KeyedList } from '#framework/util/KeyedList';
import { longToNumber } from '#framework/util/longToNumber';
import { CmdCode } from '#protocol/codes';
import type { CmdMonthlyCardInfo } from '#protocol/net';
import { MonthlyCardPushRefMgr, MonthlyCardRefMgr } from './MonthCardRefs';
import { canOfferCard, cardIncomeBonus, cardStoryEffect } from './MonthCardRules';

/** Month cards and permanent cards, with the player's status for each. Activities have other proxies. */
export class ActivityProxy extends StateProxy<KeyedList<CmdMonthlyCardInfo>> {
  static override readonly NAME: string = 'ActivityProxy';
  declare static readonly re: ActivityProxy;

  protected fresh(): KeyedList<CmdMonthlyCardInfo> {
    return new KeyedList(({ refId }) => refId);
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.MonthlyCardBc, this, ({ info }) => {
      if (info && this.state.has(info.refId)) FightUtil.changeProfit(() => this.state.patch([info]));
    });
  }

  override async dealOClock(): Promise<void> {
    await this.sendMonthlyCardInfo();
  }

  get monthCardList(): CmdMonthlyCardInfo[] {
    return this.state.all;
  }

  getMonthCard = (type: number): CmdMonthlyCardInfo | null => this.state.get(type) ?? null;
  isMonthCardEnable = (type: number): boolean => longToNumber(this.getMonthCard(type)?.effectTime) > 0;
  canReceive = (type: number): boolean => this.getMonthCard(type)?.status === eReceiveStatus.canReceive;

  getMonthCardMakeMoneyEffect = (): number =>
    cardIncomeBonus(MonthlyCardRefMgr.it.getMonthlyCardRef(), this.isMonthCardEnable);

  /**
   * Change of prices or earnings in the story by the player's card, in ten-thousandths: -2000 lowers prices by 20%. 0
   * if the player doesn't have the card.
   */
  storyChange = (type: eMonthCardType): number =>
    this.isMonthCardEnable(type) ? cardStoryEffect(MonthlyCardRefMgr.it.getMonthlyCardRefById(type)) : 0;

  /**
   * Requests the player's cards, and updates the income of the shops if it has changed, for example because a card has
   * expired.
   */
  async sendMonthlyCardInfo(): Promise<void> {
    const before = this.getMonthCardMakeMoneyEffect();
    await request(CmdCode.MonthlyCardInfo, null, ({ infos }) => this.state.fill(infos));
    if (this.getMonthCardMakeMoneyEffect() !== before) AppFacade.it.eventAll(NotifyName.FIGHT_ATTR_CHANGE);
  }

  async sendMonthlyCardDailyReward(refId: number): Promise<void> {
    await request(CmdCode.MonthlyCardDailyReward, { refId });
    await retryRequest(() => this.sendMonthlyCardInfo());
  }

  async sendMonthlyCardMainlineCulReward(refId: number): Promise<void> {
    await request(CmdCode.MonthlyCardMainlineCulReward, { refId });
    await retryRequest(() => this.sendMonthlyCardInfo());
  }

  canPushMonthCard({ refId, dailyPushCount, pushCount }: CmdMonthlyCardInfo): boolean {
    return canOfferCard(MonthlyCardPushRefMgr.it.getMonthlyCardPushRefById(refId), {
      stage: MainlineProxy.re.getCurrentRefId(),
      charged: GlobalData.player.cumulativeChargeDaily,
      dailyPushCount,
      pushCount,
    });
  }

  /**
   * Reports to the server that a card is offered to the player, since the number of offers is limited. Returns null if
   * the card must not be offered now.
   */
  async openMonthCardPush(type: number): Promise<Answer<CmdCode.MonthlyCardPush> | null> {
    const card = this.getMonthCard(type);
    const isOffered = type === eMonthCardType.silver || type === eMonthCardType.gold;
    if (!isOffered || card?.status !== eReceiveStatus.notReceive || !this.canPushMonthCard(card)) return null;
    return request(CmdCode.MonthlyCardPush, { refId: type }, ({ dailyPushCount, pushCount }) =>
      Object.assign(card, { dailyPushCount, pushCount }),
    );
  }
}
