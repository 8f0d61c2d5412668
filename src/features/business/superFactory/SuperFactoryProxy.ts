import { getConstantRefNumber } from '#data/ref/constants';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { retryRequest } from '#framework/net/retryRequest';
import { SocketMgr } from '#framework/net/SocketMgr';
import { ExpireTimerProxy } from '#framework/time/ExpireTimerProxy';
import { KeyedList } from '#framework/util/KeyedList';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import { type CmdSuperFactoryInfo, type CmdTalentPlunderInfo, SuperFactoryState } from '#protocol/net';
import { SuperFactoryInfoVO, SuperFactoryPlunderInfoVO } from './SuperFactoryInfoVO';

interface Factories {
  readonly productions: KeyedList<SuperFactoryInfoVO>;
  readonly targets: KeyedList<SuperFactoryPlunderInfoVO>;
  /** Partners who joined raids today, with the number of raids that each has left. */
  readonly raiders: KeyedList<CmdTalentPlunderInfo>;
  /** Bonus to the partners' power in the next raid, in percent. */
  cheers: number;
  raids: number;
}

/** The player's factories, and productions of other players that can be raided. */
export class SuperFactoryProxy extends StateProxy<Factories> {
  static override readonly NAME: string = 'SuperFactoryProxy';
  declare static readonly re: SuperFactoryProxy;

  protected fresh(): Factories {
    return {
      productions: new KeyedList(({ refId }) => refId),
      targets: new KeyedList(({ playerId }) => playerId),
      raiders: new KeyedList(({ talentRefId }) => talentRefId),
      cheers: 0,
      raids: 0,
    };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.SuperFactoryPlunderRefreshBc, this);
    SocketMgr.it.on(CmdCode.SuperFactoryPlunderBc, this, (message) => {
      const target = new SuperFactoryPlunderInfoVO(message.info ?? {});
      if (!this.state.targets.has(target.playerId)) return;
      this.state.targets.patch([target]);
      AppFacade.it.tell(CmdCode.SuperFactoryPlunderBc, message);
    });
    AppFacade.it.listen(this, { [NotifyName.SuperFactoryEndTime]: () => void this.sendSuperFactoryInfo() });
  }

  /** Refreshes the factories at midnight, when the server resets the daily raid limits. */
  override async dealOClock(): Promise<void> {
    if (this.state.productions.size > 0) await this.sendSuperFactoryInfo();
  }

  getSuperFactoryInfoVO = (refId: number): SuperFactoryInfoVO | undefined => this.state.productions.get(refId);
  getSuperFactoryInfoVOs = (): SuperFactoryInfoVO[] => this.state.productions.all;
  /** State of a factory. Returns an idle state if the server hasn't sent any. */
  recordOf = (refId: number): SuperFactoryInfoVO =>
    this.getSuperFactoryInfoVO(refId) ?? new SuperFactoryInfoVO({ refId });

  getSuperFactoryPlunderInfos = (): SuperFactoryPlunderInfoVO[] => this.state.targets.all;
  getTalentPlunderInfo = (talentRefId: number): CmdTalentPlunderInfo | undefined => this.state.raiders.get(talentRefId);
  /** Number of raids that a partner can still join today. */
  raidsLeftOf = (talentRefId: number): number =>
    this.getTalentPlunderInfo(talentRefId)?.surplusCount ?? getConstantRefNumber('plunderMaxCount');
  getAddAtkCount = (): number => this.state.cheers;
  getPlunderedCount = (): number => this.state.raids;

  /** Stores the factories. Schedules a refresh for the end of each running production. */
  private storeFactories(records: readonly (CmdSuperFactoryInfo | null | undefined)[]): void {
    const productions = records.flatMap((record) => (record ? [new SuperFactoryInfoVO(record)] : []));
    this.state.productions.patch(productions);
    for (const { state, lastTime } of productions) {
      if (state === SuperFactoryState.producing && lastTime > TimerUtils.serverTime)
        ExpireTimerProxy.re.add(lastTime, { name: NotifyName.SuperFactoryEndTime });
    }
  }

  sendSuperFactoryInfo = () =>
    request(CmdCode.SuperFactoryInfo, null, ({ addAtkCount, plunderedCount, talentInfo, info }) => {
      this.state.cheers = addAtkCount;
      this.state.raids = plunderedCount;
      this.state.raiders.fill(talentInfo);
      this.state.productions.fill([]);
      this.storeFactories(info);
    });

  sendSuperFactoryStart = (refId: number, talentRefId: readonly number[], productId: number) =>
    request(CmdCode.SuperFactoryStart, { refId, talentRefId: [...talentRefId], productId }, ({ info }) =>
      this.storeFactories([info]),
    );

  /**
   * Collects a production's goods. `fastComplete` ends a running production early, for a fee and with fewer goods. Then
   * refreshes all factories: this factory may be locked now, if the privilege that unlocked it has expired.
   */
  async sendSuperFactoryComplete(refId: number, fastComplete: boolean): Promise<void> {
    await request(CmdCode.SuperFactoryComplete, { refId, fastComplete }, ({ info }) => this.storeFactories([info]));
    await retryRequest(() => this.sendSuperFactoryInfo());
  }

  sendSuperFactoryPlunderList = (refId: number) =>
    request(CmdCode.SuperFactoryPlunderList, { refId }, ({ info }) =>
      this.state.targets.fill(info.map((record) => new SuperFactoryPlunderInfoVO(record))),
    );

  sendSuperFactoryPlunder = (targetPlayerId: number, refId: number, talentRefId: readonly number[]) =>
    request(CmdCode.SuperFactoryPlunder, { targetPlayerId, refId, talentRefId: [...talentRefId] }, (answer) => {
      this.state.raids++;
      this.state.cheers = 0;
      this.state.raiders.fill(answer.talentPlunder);
    });

  sendSuperFactoryAddAtk = () =>
    request(CmdCode.SuperFactoryAddAtk, null, ({ addAtkCount }) => {
      this.state.cheers = addAtkCount;
    });

  sendSuperFactoryPlunderBuyCount = () =>
    request(CmdCode.SuperFactoryPlunderBuyCount, null, ({ talentInfo }) => {
      this.state.raiders.fill(talentInfo);
      this.state.raids = 0;
    });
}
