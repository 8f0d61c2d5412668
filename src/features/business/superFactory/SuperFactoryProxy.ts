import { getConstantRefNumber } from '#data/ref/constants';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { retryRequest } from '#framework/net/retryRequest';
import { SocketMgr } from '#framework/net/SocketMgr';
import { ExpireTimerProxy } from '#framework/time/ExpireTimerProxy';
import { Keyed } from '#framework/util/Keyed';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import { type CmdSuperFactoryInfo, type CmdTalentPlunderInfo, SuperFactoryState } from '#protocol/net';
import { SuperFactoryInfoVO, SuperFactoryPlunderInfoVO } from './SuperFactoryInfoVO';

interface Factories {
  readonly productions: Keyed<SuperFactoryInfoVO>;
  readonly targets: Keyed<SuperFactoryPlunderInfoVO>;
  /** Those who were on raids, and how many they can still join. */
  readonly raiders: Keyed<CmdTalentPlunderInfo>;
  /** Percent on top of the partners' power, for the next raid. */
  cheers: number;
  raids: number;
}

/** The player's factories, and those of others that she can raid. */
export class SuperFactoryProxy extends StateProxy<Factories> {
  static override readonly NAME: string = 'SuperFactoryProxy';
  declare static readonly re: SuperFactoryProxy;

  protected fresh(): Factories {
    return {
      productions: new Keyed(({ refId }) => refId),
      targets: new Keyed(({ playerId }) => playerId),
      raiders: new Keyed(({ talentRefId }) => talentRefId),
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

  /** Partners are rested, and raids can be made again. */
  override async dealOClock(): Promise<void> {
    if (this.state.productions.size > 0) await this.sendSuperFactoryInfo();
  }

  // What is known

  getSuperFactoryInfoVO = (refId: number): SuperFactoryInfoVO | undefined => this.state.productions.get(refId);
  getSuperFactoryInfoVOs = (): SuperFactoryInfoVO[] => this.state.productions.all;
  /** A factory that has never worked waits for its first production. */
  recordOf = (refId: number): SuperFactoryInfoVO =>
    this.getSuperFactoryInfoVO(refId) ?? new SuperFactoryInfoVO({ refId });

  getSuperFactoryPlunderInfos = (): SuperFactoryPlunderInfoVO[] => this.state.targets.all;
  getTalentPlunderInfo = (talentRefId: number): CmdTalentPlunderInfo | undefined => this.state.raiders.get(talentRefId);
  /** How many raids a partner can still join today. */
  raidsLeftOf = (talentRefId: number): number =>
    this.getTalentPlunderInfo(talentRefId)?.surplusCount ?? getConstantRefNumber('plunderMaxCount');
  getAddAtkCount = (): number => this.state.cheers;
  getPlunderedCount = (): number => this.state.raids;

  /** The end of a production is news: the server then says what became of it. */
  private keep(records: readonly (CmdSuperFactoryInfo | null | undefined)[]): void {
    const productions = records.flatMap((record) => (record ? [new SuperFactoryInfoVO(record)] : []));
    this.state.productions.patch(productions);
    for (const { state, lastTime } of productions) {
      if (state === SuperFactoryState.producing && lastTime > TimerUtils.serverTime)
        ExpireTimerProxy.re.add(lastTime, { name: NotifyName.SuperFactoryEndTime });
    }
  }

  // What is asked of the server

  sendSuperFactoryInfo = () =>
    request(CmdCode.SuperFactoryInfo, null, ({ addAtkCount, plunderedCount, talentInfo, info }) => {
      this.state.cheers = addAtkCount;
      this.state.raids = plunderedCount;
      this.state.raiders.fill(talentInfo);
      this.state.productions.fill([]);
      this.keep(info);
    });

  sendSuperFactoryStart = (refId: number, talentRefId: readonly number[], productId: number) =>
    request(CmdCode.SuperFactoryStart, { refId, talentRefId: [...talentRefId], productId }, ({ info }) =>
      this.keep([info]),
    );

  /**
   * Before its end a production can be completed for a fee, and brings less. Then a factory closes whose privilege has
   * ended meanwhile.
   */
  async sendSuperFactoryComplete(refId: number, fastComplete: boolean): Promise<void> {
    await request(CmdCode.SuperFactoryComplete, { refId, fastComplete }, ({ info }) => this.keep([info]));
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
