import { SoulmateProxy } from '#features/story/soulmate/SoulmateProxy';
import { AppFacade } from '#framework/facade/AppFacade';
import { StateProxy } from '#framework/facade/StateProxy';
import { GameLog } from '#framework/log/loggers';
import { handleBroadcast, request } from '#framework/net/request';
import { retryRequest } from '#framework/net/retryRequest';
import { SocketMgr } from '#framework/net/SocketMgr';
import { KeyedList } from '#framework/util/KeyedList';
import { CmdCode } from '#protocol/codes';
import type { CmdGlobalTalentCity, CmdGlobalTalentVO } from '#protocol/net';
import { GlobalTalentCityRefMgr, GlobalTalentRefMgr } from './GlobalTalentRefs';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Listeners get no data, because the client also triggers this event itself when a city is unlocked. */
    [CmdCode.GlobalTalentUnlockBc]: undefined;
  }
}

interface Cities {
  readonly cities: KeyedList<CmdGlobalTalentCity>;
  readonly talents: KeyedList<CmdGlobalTalentVO>;
  /**
   * Results of the last gifts. `gains` contains the gained intimacy by friend, `raised` the friends who reached a new
   * friendship level.
   */
  gains: ReadonlyMap<number, number>;
  raised: readonly CmdGlobalTalentVO[];
}

/** Friends of the player in the four cities. Excludes people that the player hasn't met yet. */
export class GlobalTalentProxy extends StateProxy<Cities> {
  static override readonly NAME: string = 'GlobalTalentProxy';
  declare static readonly re: GlobalTalentProxy;

  protected fresh(): Cities {
    return {
      cities: new KeyedList(({ refId }) => refId),
      talents: new KeyedList(({ refId }) => refId),
      gains: new Map(),
      raised: [],
    };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.GlobalTalentUnlockBc, this, ({ talents }) =>
      this.state.talents.patch(talents.filter(({ refId }) => !this.getTalent(refId))),
    );
    SocketMgr.it.on(CmdCode.GlobalTalentCityUnlockBc, this, ({ cities }) => {
      this.state.cities.patch(cities);
      AppFacade.it.tell(CmdCode.GlobalTalentUnlockBc);
    });
  }

  /** Daily reset: friends accept gifts again. */
  override async dealOClock(): Promise<void> {
    if (this.getTalentList().length > 0) await this.sendGlobalTalentList();
  }

  getTalent = (refId: number): CmdGlobalTalentVO | undefined => this.state.talents.get(refId);
  getTalentList = (): readonly CmdGlobalTalentVO[] => this.state.talents.all;
  setTalent(record: CmdGlobalTalentVO): void {
    if (this.getTalent(record.refId)) this.state.talents.patch([record]);
    else GameLog.error('找不到该伙伴 refId:', record.refId);
  }

  getCity = (refId: number): CmdGlobalTalentCity | undefined => this.state.cities.get(refId);
  setCity(record: CmdGlobalTalentCity): void {
    this.state.cities.patch([record]);
  }

  /** The player's intimacy with the soulmate of a city. */
  intimacyIn(city: number): number {
    const soulmate = GlobalTalentCityRefMgr.it.getGlobalTalentCityRefById(city)?.soulMateRefId ?? 0;
    return SoulmateProxy.re.getSoulmateInfo(soulmate)?.soulmateIntimacyInfoVO.intimacy ?? 0;
  }

  isUnlock(talentRefId: number): boolean {
    if (this.getTalent(talentRefId)) return true;
    const row = GlobalTalentRefMgr.it.getGlobalTalentRefById(talentRefId);
    const soulmate = GlobalTalentCityRefMgr.it.getGlobalTalentCityRefById(row?.cityRefId ?? 0)?.soulMateRefId ?? 0;
    const known = SoulmateProxy.re.getSoulmateInfo(soulmate);
    return !!row && !!known && known.soulmateIntimacyInfoVO.intimacy >= row.soulMateIntimacy;
  }

  get gains(): ReadonlyMap<number, number> {
    return this.state.gains;
  }
  get raised(): readonly CmdGlobalTalentVO[] {
    return this.state.raised;
  }

  sendGlobalTalentCityList = () =>
    request(CmdCode.GlobalTalentCityList, null, ({ cities }) => this.state.cities.fill(cities));

  sendGlobalTalentList = () =>
    request(CmdCode.GlobalTalentList, null, ({ talents }) => this.state.talents.fill(talents));

  /** Sends a gift to a friend. Without an id, sends gifts to all friends that the player follows. */
  sendGlobalTalentGift = (refId?: number) =>
    request(CmdCode.GlobalTalentGift, { refId }, ({ talents }) => this.onGift(talents));

  private onGift(talents: readonly CmdGlobalTalentVO[]): void {
    const before = new Map(talents.map(({ refId }) => [refId, this.getTalent(refId)?.levelVO]));
    this.state.gains = new Map(
      talents.map(({ refId, levelVO }) => {
        const known = before.get(refId);
        return [refId, known ? (levelVO?.intimacy ?? 0) - known.intimacy : 0];
      }),
    );
    this.state.raised = talents.filter(({ refId, levelVO }) => {
      const known = before.get(refId);
      return known && known.level !== levelVO?.level;
    });
    for (const talent of talents) this.setTalent(talent);
  }

  sendGlobalTalentFocus = (refId: number, focus: boolean) =>
    request(CmdCode.GlobalTalentFocus, { refId, focus }, (answer) => {
      const talent = this.getTalent(answer.refId);
      if (talent) talent.focus = answer.focus;
    });

  sendGlobalTalentBuyGiftStrength = (refId: number, count = 1) =>
    request(CmdCode.GlobalTalentBuyGiftStrength, { refId, count }, (answer) => {
      const talent = this.getTalent(answer.refId);
      if (talent) talent.giftVO = answer.giftVO;
    });

  async sendGlobalTalentLevelReward(refId: number, level: number) {
    const answer = await request(CmdCode.GlobalTalentLevelReward, { refId, level });
    await retryRequest(this.sendGlobalTalentList);
    return answer;
  }

  sendGlobalTalentChangeSoulMate = (cityRefId: number, soulMateRefId: number) =>
    request(CmdCode.GlobalTalentChangeSoulMate, { cityRefId, soulMateRefId }, ({ city }) => city && this.setCity(city));
}
