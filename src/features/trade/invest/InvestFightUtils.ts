import { longToNumber } from '#framework/util/longToNumber';
import { ViewMgr } from '#framework/view/ViewMgr';
import type {
  CmdInvestBattleLogVO,
  CmdInvestPlayerVO,
  CmdInvestRepelRspMsg,
  CmdInvestTeamTalentVO,
} from '#protocol/net';
import { InvestProxy } from './InvestProxy';
import { sharesOf } from './InvestRules';
import { InvestUtils } from './InvestUtils';

type Members = readonly CmdInvestTeamTalentVO[];

/** One side of a battle, as it is played back. */
export class InvestFightPlayerVO {
  isAtk = false;
  playInfo: CmdInvestPlayerVO | null = null;
  /** Their strength together. */
  atk = 0;
  /** The money before the battle, and what is kept of it. */
  hpBefore = 0;
  hpAfter = 0;
  private members: Members = [];

  set talents(members: Members) {
    this.members = members;
    this.atk = InvestFightUtils.getSumAtk(members);
  }
  get talents(): Members {
    return this.members;
  }
}

/** The money that a battle cost one side. */
export const lost = (before: number | bigint, after: number | bigint): number =>
  longToNumber(before) - longToNumber(after);

export const InvestFightUtils = {
  getSumAtk: (members: Members): number => InvestUtils.getOperate(members),

  genHpResultList: (members: Members, total: number): number[] =>
    sharesOf(
      members.map(({ operate }) => longToNumber(operate)),
      total,
    ),

  /** What each member costs its side, bout by bout. */
  genHpResultByBattleLog(log: CmdInvestBattleLogVO, attackers: Members, defenders: Members) {
    return {
      atkResult: InvestFightUtils.genHpResultList(attackers, lost(log.atkCoin, log.atkLossCoin)),
      defResult: InvestFightUtils.genHpResultList(defenders, lost(log.defCoin, log.defLossCoin)),
      length: Math.min(attackers.length, defenders.length),
    };
  },

  getTeamByInvestPoint: (pointId: number): Members => InvestProxy.re.getPointInfoVO(pointId)?.teamInfo?.talents ?? [],
  getMyTeamById: (teamId: number | bigint): Members =>
    InvestProxy.re.getInvestInfoVO?.getTeamInfo(longToNumber(teamId))?.talents ?? [],

  getFightPlayerVO(members: Members, log: CmdInvestBattleLogVO, isAtk: boolean): InvestFightPlayerVO {
    const [before, after] = isAtk ? [log.atkCoin, log.atkLossCoin] : [log.defCoin, log.defLossCoin];
    return Object.assign(new InvestFightPlayerVO(), {
      isAtk,
      playInfo: isAtk ? log.atkInfo : log.defInfo,
      talents: members,
      hpBefore: longToNumber(before),
      hpAfter: longToNumber(after),
    });
  },

  repelFight({ battleLog, teamId }: CmdInvestRepelRspMsg): void {
    if (!battleLog) return;
    const attacker = InvestFightUtils.getFightPlayerVO(InvestFightUtils.getMyTeamById(teamId), battleLog, true);
    const defender = InvestFightUtils.getFightPlayerVO(InvestProxy.re.defenders, battleLog, false);
    ViewMgr.it.push('InvestFightView', [battleLog.win, battleLog, attacker, defender]);
  },
};
