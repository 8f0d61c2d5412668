import { GlobalData } from '#data/player/GlobalData';
import { elistType, eState } from '#framework/enums/investment';
import { ITEM_QUALITY } from '#framework/enums/items';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { KeyedList } from '#framework/util/KeyedList';
import { longToNumber } from '#framework/util/longToNumber';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import {
  type CmdInvestmentHistoryCount,
  type CmdInvestmentHistoryInfo,
  type CmdInvestmentInfo,
  type CmdInvestmentListingTogetherRspMsg,
  type CmdInvestmentQuickConfig,
  CmdInvestmentQuickResultType,
} from '#protocol/net';
import {
  InvestmentBaseInfoVO,
  InvestmentEndingInfoVO,
  InvestmentHistoryInfoVO,
  InvestmentInfoVO,
  InvestmentWorldInfoVO,
} from './InvestmentInfoVO';
import { compareOffersFor } from './InvestmentRules';

const ALL_STATES = [
  eState.notAccepted,
  eState.capitalInjection,
  eState.projectCompletion,
  eState.endOfProject,
  eState.listing,
];

interface Investments {
  /** The player's own projects. The most recently changed project is the last. */
  readonly projects: KeyedList<InvestmentInfoVO>;
  /**
   * Other players' projects that are offered for a joint market listing. `world` contains offers to the server or the
   * guild, `invitations` contains personal invitations.
   */
  readonly world: KeyedList<InvestmentWorldInfoVO>;
  readonly invitations: KeyedList<InvestmentWorldInfoVO>;
  readonly history: KeyedList<InvestmentHistoryInfoVO>;
  /** Number of the player's joint market listings with another player, by the id of that player. */
  readonly together: KeyedList<CmdInvestmentHistoryCount>;
  nextRefreshWorldTime: number;
  isFirst: boolean;
  quickConfig: CmdInvestmentQuickConfig | null;
  /** Project that was just finished, until the dialog about it opens. */
  completed: InvestmentInfoVO | null;
}

/** State of the investment projects: the player pays for a project in steps, then lists it on the market. */
export class InvestmentProxy extends StateProxy<Investments> {
  static override readonly NAME: string = 'InvestmentProxy';
  declare static readonly re: InvestmentProxy;

  protected fresh(): Investments {
    return {
      projects: new KeyedList(({ uniqueId }) => uniqueId),
      world: new KeyedList(({ uniqueId }) => uniqueId),
      invitations: new KeyedList(({ uniqueId }) => uniqueId),
      history: new KeyedList(({ investmentRefId }) => investmentRefId),
      together: new KeyedList(({ playerId }) => playerId),
      nextRefreshWorldTime: 0,
      isFirst: false,
      quickConfig: null,
      completed: null,
    };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.InvestmentInfoBc, this, ({ info }) => {
      const project = this.getInvestmentInfoVO(longToNumber(info?.uniqueId));
      if (!project) return;
      project.baseInfo = new InvestmentBaseInfoVO(info);
      this.moveToEnd(project);
    });
    handleBroadcast(CmdCode.InvestmentHistoryBc, this, ({ info }) => this.keepHistory(info));
    handleBroadcast(CmdCode.InvestmentInvitedBc, this, ({ invited }) => {
      if (invited) this.state.invitations.patch([new InvestmentWorldInfoVO(invited)]);
    });
  }

  // The player's own projects, by state

  getTypeInvestmentInfoVOs1 = (state: eState): readonly InvestmentInfoVO[] =>
    this.state.projects.all.filter(({ baseInfo }) => baseInfo.state === state);

  getTypeInvestmentInfoVOs = (states: readonly eState[]): InvestmentInfoVO[] =>
    states.flatMap(this.getTypeInvestmentInfoVOs1);

  getInvestmentInfoVO = (uniqueId: number | string): InvestmentInfoVO | undefined =>
    this.state.projects.get(Number(uniqueId));

  /** Whether the player has a project of orange or higher quality in this state. */
  isInvestmentInfoVO = (state: eState): boolean =>
    this.getTypeInvestmentInfoVOs1(state).some(({ baseInfo }) => baseInfo.investmentOrder >= ITEM_QUALITY.ORANGE);

  /** Finished projects that count towards the capacity: not yet listed on the market, or with an unclaimed reward. */
  get waiting(): readonly InvestmentInfoVO[] {
    return this.getTypeInvestmentInfoVOs([eState.listing, eState.endOfProject]);
  }

  /** True until the player has finished a project. The first project takes fewer payments. */
  get isFirst(): boolean {
    return this.state.isFirst;
  }

  /** Returns the project that was just finished, but only once, so that its dialog doesn't open again. */
  takeCompleted(): InvestmentInfoVO | null {
    const { completed } = this.state;
    this.state.completed = null;
    return completed;
  }

  private moveToEnd(project: InvestmentInfoVO): void {
    this.state.projects.drop([project.uniqueId]);
    this.state.projects.patch([project]);
  }

  private replace(record: CmdInvestmentInfo | null): InvestmentInfoVO | null {
    if (!record) return null;
    const project = new InvestmentInfoVO(record);
    this.moveToEnd(project);
    return project;
  }

  /** Replaces all cached projects of one state, such as `notAccepted`. The new records must all have this state. */
  private refill(records: readonly CmdInvestmentInfo[]): void {
    const news = records.map((record) => new InvestmentInfoVO(record)).sort((a, b) => a.uniqueId - b.uniqueId);
    const [first] = news;
    if (!first) return;
    this.state.projects.drop(this.getTypeInvestmentInfoVOs1(first.baseInfo.state).map(({ uniqueId }) => uniqueId));
    this.state.projects.patch(news);
  }

  sendInvestmentList = (states: readonly eState[] = ALL_STATES) =>
    request(CmdCode.InvestmentList, { state: [...states] }, ({ info, firstFinishFlag, historyCount }) => {
      const { projects, together } = this.state;
      projects.fill(info.map((record) => new InvestmentInfoVO(record)).sort((a, b) => a.uniqueId - b.uniqueId));
      together.fill(historyCount);
      this.state.isFirst = !firstFinishFlag;
    });

  sendInvestmentBegin = (uniqueId: number) =>
    request(CmdCode.InvestmentBegin, { uniqueId }, ({ Info }) => this.replace(Info));

  sendInvestmentRefresh = () =>
    request(CmdCode.InvestmentRefresh, null, ({ info, firstFinishFlag }) => {
      this.refill(info);
      this.state.isFirst = !firstFinishFlag;
    });

  sendInvestmentInjection = (uniqueId: number) =>
    request(CmdCode.InvestmentInjection, { uniqueId }, ({ info }) => this.replace(info));

  /** Accepts a project, makes all its payments at once and finishes it. Used in quick mode. */
  sendInvestmentQuickInjection = async (uniqueId: number) => {
    await request(CmdCode.InvestmentQuickInjection, { uniqueId }, ({ Info }) => {
      this.state.completed = this.replace(Info);
    });
    await this.sendInvestmentList();
  };

  sendInvestmentEnd = async (uniqueId: number) => {
    await request(CmdCode.InvestmentEnd, { uniqueId }, ({ info }) => {
      this.state.completed = this.replace(info);
    });
    await this.sendInvestmentList();
  };

  sendInvestmentAutoFlag = (uniqueId: number, autoFlag: boolean) =>
    request(CmdCode.InvestmentAutoFlag, { uniqueId, autoFlag }, (answer) => {
      const project = this.getInvestmentInfoVO(longToNumber(answer.uniqueId));
      if (project) project.injectionInfo.autoFlag = answer.autoFlag;
    });

  // Other players' projects that are offered for joint market listings

  /** Offers of joint market listings by guild members (`isGuildOnly`) or by other players, highest quality first. */
  getWorldInfoVOs(isGuildOnly = false): InvestmentWorldInfoVO[] {
    const own = longToNumber(GlobalData.player.guildId);
    return this.state.world.all
      .filter(({ guildId }) => (own > 0 && guildId === own) === isGuildOnly)
      .sort(compareOffersFor(own));
  }

  getInvestmentWorldInfoVO = (uniqueId: number | string): InvestmentWorldInfoVO | undefined =>
    this.state.world.get(Number(uniqueId));
  getInvitedsInfoVO = (uniqueId: number | string): InvestmentWorldInfoVO | undefined =>
    this.state.invitations.get(Number(uniqueId));
  get getInvitedsInfoVOs(): readonly InvestmentWorldInfoVO[] {
    return this.state.invitations.all;
  }

  /** Whether a project, the player's own or another player's, can still be chosen for a joint market listing. */
  isOffered = (uniqueId: number | string): boolean =>
    this.getInvestmentInfoVO(uniqueId)?.baseInfo.state === eState.endOfProject ||
    (this.getInvestmentWorldInfoVO(uniqueId) ?? this.getInvitedsInfoVO(uniqueId)) !== undefined;

  get nextRefreshWorldTime(): number {
    return this.state.nextRefreshWorldTime;
  }

  getCount = (playerId: number): number => this.state.together.get(playerId)?.historyCount ?? 0;

  sendInvestmentInWorld = () =>
    request(CmdCode.InvestmentInWorld, null, ({ info, nextRefreshWorldTime }) => {
      this.state.world.fill(info.map((record) => new InvestmentWorldInfoVO(record)));
      this.state.nextRefreshWorldTime = longToNumber(nextRefreshWorldTime);
    });

  sendInvestmentCheck = () =>
    request(CmdCode.InvestmentPersonalInvited, null, ({ inviteds }) =>
      this.state.invitations.fill(inviteds.map((record) => new InvestmentWorldInfoVO(record))),
    );

  /** Invites the whole server, the guild or a friend to a joint market listing with a finished project. */
  sendInvestmentSendInvitation = (type: elistType, uniqueId: number, friendId = 0) =>
    request(
      CmdCode.InvestmentSendInvitation,
      { type, uniqueId, ...(friendId && { friendId }) },
      ({ uniqueId: id, endingInfo }) => {
        const project = this.getInvestmentInfoVO(longToNumber(id));
        if (project && endingInfo) project.endingInfo = new InvestmentEndingInfoVO(endingInfo);
      },
    );

  sendInvestmentCancelInvitation = (uniqueId: number, targetId: number) =>
    request(CmdCode.InvestmentCancelInvitation, { uniqueId, targetId }, () => {
      const ending = this.getInvestmentInfoVO(uniqueId)?.endingInfo;
      if (ending) ending.Infos = ending.Infos.filter(({ playerId }) => playerId !== targetId);
    });

  /** Lists one of the player's projects on the market together with another player's project. */
  sendInvestmentListingTogether = async (myUniqueId: number, targetPlayerId: number, targetUniqueId: number) => {
    await request(
      CmdCode.InvestmentListingTogether,
      { myUniqueId, targetPlayerId, targetUniqueId, cooperation: true },
      (answer) => this.forget(answer),
    );
    await this.sendInvestmentInWorld();
  };

  decline = async (invitations: readonly InvestmentWorldInfoVO[]) => {
    await Promise.all(
      invitations.map(({ playerId: targetPlayerId, uniqueId: targetUniqueId }) =>
        request(CmdCode.InvestmentListingTogether, { targetPlayerId, targetUniqueId, cooperation: false }),
      ),
    );
    await this.sendInvestmentCheck();
  };

  /** Claims the reward of a project that another player has listed on the market. */
  sendInvestmentReward = (myUniqueId: number) =>
    request(CmdCode.InvestmentReward, { myUniqueId }, (answer) => this.forget(answer));

  /** Removes both projects of a joint market listing from the cached state. */
  private forget({ myInvestment, targetInfo }: MessageBody<CmdInvestmentListingTogetherRspMsg>): void {
    const { projects, world, invitations } = this.state;
    projects.drop([longToNumber(myInvestment?.uniqueId)]);
    for (const offers of [world, invitations]) offers.drop([longToNumber(targetInfo?.baseInfo?.uniqueId)]);
  }

  sendInvestmentTogether = (targetPlayerId: number, targetUniqueId: number) =>
    request(CmdCode.InvestmentTogether, { targetPlayerId, targetUniqueId });

  // The player's progress in each trade

  get verInvestmentHistoryInfoVOs(): readonly InvestmentHistoryInfoVO[] {
    return this.state.history.all;
  }
  getInvestmentHistoryInfoVO = (investmentRefId: number): InvestmentHistoryInfoVO | undefined =>
    this.state.history.get(investmentRefId);

  private keepHistory(records: readonly CmdInvestmentHistoryInfo[]): void {
    this.state.history.patch(records.map((record) => new InvestmentHistoryInfoVO(record)));
  }

  sendInvestmentHistory = () => request(CmdCode.InvestmentHistory, null, ({ info }) => this.keepHistory(info));

  // Automatic investment, called "quick" in the names below

  getQuickConfig(): CmdInvestmentQuickConfig | null {
    return this.state.quickConfig;
  }

  sendInvestmentQuickConfig = () =>
    request(CmdCode.InvestmentQuickConfig, null, ({ quickConfig }) => {
      this.state.quickConfig = quickConfig;
    });

  sendInvestmentQuickConfigSave = (config: MessageBody<CmdInvestmentQuickConfig>) =>
    request(CmdCode.InvestmentQuickConfigSave, { quickConfig: config }, ({ quickConfig }) => {
      this.state.quickConfig = quickConfig;
    });

  sendInvestmentQuickStart = async () => {
    const { results } = await request(CmdCode.InvestmentQuickStart, null, (answer) => {
      for (const { resultType, investmentInfo } of answer.results) {
        if (investmentInfo) this.state.isFirst = false;
        if (resultType === CmdInvestmentQuickResultType.Quick_Result_Type_Success) this.replace(investmentInfo);
      }
      this.refill(answer.info);
    });
    if (results.some(({ coopType }) => coopType.includes(elistType.Friend))) await this.sendInvestmentCheck();
    return results;
  };
}
