import { GlobalData } from '#data/player/GlobalData';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { type CmdBargainFinishRspMsg, CmdBargainStage, type CmdStageInfo } from '#protocol/net';
import { BargainRefMgr } from './BargainRefMgr';
import { GRADE_SS } from './BargainRules';
import { proposalCount } from './proposals';

interface Deals {
  /** Id of the deal that is being negotiated; 0 for none. */
  stage: number;
  info: CmdStageInfo | null;
  /** Ids of the one-time rewards for finished deals that the player has claimed. */
  claimed: readonly number[];
  /** Unlocked deals, sorted by id, with the player's best grades. Null until the list has arrived. */
  stages: readonly CmdBargainStage[] | null;
  /** Id of the deal that `BargainMainView` shows. 0 selects the newest deal. */
  idx: number;
  finishCmd: CmdBargainFinishRspMsg | null;
}

const GRADES = ['', 'C', 'B', 'A', 'S', 'SS'] as const;
const GRADE_PICTURES = [
  '',
  'ui/bargain/szxt_pj_C.png',
  'ui/bargain/szxt_pj_B.png',
  'ui/bargain/szxt_pj_A.png',
  'ui/bargain/szxt_pj_S.png',
  'ui/bargain/szxt_pj_SS.png',
] as const;
const A = 3;

/** Unlocked deals with the player's best grades, and the current negotiation, a card game about one deal. */
export class BargainProxy extends StateProxy<Deals> {
  static override readonly NAME: string = 'BargainProxy';
  declare static readonly re: BargainProxy;

  protected fresh(): Deals {
    return { stage: 0, info: null, claimed: [], stages: null, idx: 0, finishCmd: null };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.BargainStageUnlockBc, this, ({ stageRefId }) => {
      const news = stageRefId.filter((id) => !this.getLevelList().some((stage) => stage.stageRefId === id));
      this.state.stages = [
        ...this.getLevelList(),
        ...news.map((id) => new CmdBargainStage({ stageRefId: id, star: -1 })),
      ];
    });
  }

  sendBargainInfo = () =>
    request(CmdCode.BargainInfo, null, ({ currStageRefId, progressIds }) => {
      this.state.stage = currStageRefId;
      this.state.claimed = progressIds;
    });

  sendBargainStageList = () =>
    request(CmdCode.BargainStageList, null, ({ stage }) => {
      this.state.stages = [...stage].sort((a, b) => a.stageRefId - b.stageRefId);
      this.state.idx ||= stage.length;
    });

  sendBargainIntoStage = (stageRefId: number) =>
    request(CmdCode.BargainIntoStage, { stageRefId }, ({ stageInfo }) => this.keep(stageInfo));

  sendBargainSelectTrick = (trickRefId: number) =>
    request(CmdCode.BargainSelectTrick, { trickRefId }, ({ stageInfo }) => this.keep(stageInfo));

  sendBargainBargainSkip = (skip: boolean) =>
    request(CmdCode.BargainBargainSkip, { skip }, (answer) => {
      if (this.state.info) this.state.info.skip = answer.skip;
    });

  /**
   * Ends the negotiation and grades the score. If `attackBoss` is true, the player fights the boss first; after a
   * defeat, the negotiation continues.
   */
  sendBargainFinish = (attackBoss: boolean) =>
    request(CmdCode.BargainFinish, { attackBoss }, (answer) => {
      const { result, stageRefId, star } = answer;
      if (!result || result.isVictory) this.keep(null);
      this.raiseBestGrade(stageRefId, star);
      this.state.finishCmd = answer;
    });

  /**
   * Finishes a deal `count` times at once, without playing cards. The deal then counts as graded SS. The response
   * doesn't contain this grade, so reload the list if the deal had a lower one.
   */
  sendBargainFastFinish = (stageRefId: number, count: number) =>
    request(CmdCode.BargainFastFinish, { stageRefId, count }, () => {
      if (this.getLevelStar(stageRefId) < GRADE_SS) void this.sendBargainStageList();
    });

  sendBargainOneKeyPass = (stageRefId: number) =>
    request(CmdCode.BargainOneKeyPass, { stageRefId }, ({ star }) => this.raiseBestGrade(stageRefId, star));

  sendBargainProgressReward = (refId: number) =>
    request(CmdCode.BargainProgressReward, { refId }, ({ progressIds }) => {
      this.state.claimed = progressIds;
    });

  /** Stores the state of the negotiation in progress, or null when the negotiation has ended. */
  keep(info: CmdStageInfo | null | undefined): void {
    this.state.stage = info?.stageRefId ?? 0;
    this.state.info = info ?? null;
  }

  private raiseBestGrade(stageRefId: number, star: number): void {
    const stage = this.getLevel(stageRefId);
    if (stage && star > stage.star) stage.star = star;
  }

  getCurStage = (): number => this.state.stage;
  getIds = (): readonly number[] => this.state.claimed;
  getLevelList = (): readonly CmdBargainStage[] => this.state.stages ?? [];
  getLevel = (stage: number): CmdBargainStage | undefined => this.getLevelList()[stage - 1];
  getLevelStar = (stage: number): number => this.getLevel(stage)?.star ?? 0;
  getLevelTotalCount = (): number => BargainRefMgr.it.getStages().length;

  get info(): CmdStageInfo | null {
    return this.state.info;
  }
  get finishCmd(): CmdBargainFinishRspMsg | null {
    return this.state.finishCmd;
  }

  get idx(): number {
    return this.state.idx;
  }
  set idx(stage: number) {
    this.state.idx = stage;
  }

  isLevelOpen(stage: number): boolean {
    const row = BargainRefMgr.it.getStage(stage);
    return row !== null && GlobalData.player.level >= row.targetLevel;
  }

  /**
   * Returns the newest deal if its start button gets a badge: grade below A, enough power, and a proposal to pay with.
   */
  canStartLastBargainVo(): CmdBargainStage | undefined {
    const newest = this.getLevelList().at(-1);
    const row = newest && BargainRefMgr.it.getStage(newest.stageRefId);
    const isDue =
      row && newest.star < A && row.recommendPower <= TalentProxy.re.serverTotalPower && proposalCount() > 0;
    return isDue ? newest : undefined;
  }

  /**
   * Id of the latest deal with the best grade, SS. Undefined if there is none, 0 until the list of deals has arrived.
   */
  findLast5starStage(): number | undefined {
    if (!this.state.stages) return 0;
    return this.state.stages.findLast(({ star }) => star >= GRADE_SS)?.stageRefId;
  }

  getStarStr = (star: number): string => GRADES[star] ?? '';
  getStarSkin = (star: number): string => GRADE_PICTURES[star] ?? '';
}
