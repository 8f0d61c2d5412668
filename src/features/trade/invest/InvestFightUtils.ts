import { longToNumber } from '#framework/util/longToNumber';
import { ViewMgr } from '#framework/view/ViewMgr';
import type {
  CmdInvestBattleLogVO,
  CmdInvestPlayerVO,
  CmdInvestRepelRspMsg,
  CmdInvestTeamTalentVO,
} from '#protocol/net';
import { InvestProxy } from './InvestProxy';
import { splitLoss } from './InvestRules';
import { InvestUtils } from './InvestUtils';

type Members = readonly CmdInvestTeamTalentVO[];

/** Data of one side in the replay of a battle: the player, the team and its money. */
export class InvestFightPlayerVO {
  isAtk = false;
  playInfo: CmdInvestPlayerVO | null = null;
  /** Total strength of the team. */
  atk = 0;
  /** The team's money before and after the battle, shown as health points. */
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

/** Money that a team has lost, from the amounts before and after the battle. */
export const moneyLost = (before: number | bigint, after: number | bigint): number =>
  longToNumber(before) - longToNumber(after);

export const InvestFightUtils = {
  getSumAtk: (members: Members): number => InvestUtils.getOperate(members),

  genHpResultList: (members: Members, total: number): number[] =>
    splitLoss(
      members.map(({ operate }) => longToNumber(operate)),
      total,
    ),

  /** Calculates how much money each partner lost in a battle. The result's `length` is the number of duels. */
  genHpResultByBattleLog(log: CmdInvestBattleLogVO, attackers: Members, defenders: Members) {
    return {
      atkResult: InvestFightUtils.genHpResultList(attackers, moneyLost(log.atkCoin, log.atkLossCoin)),
      defResult: InvestFightUtils.genHpResultList(defenders, moneyLost(log.defCoin, log.defLossCoin)),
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
