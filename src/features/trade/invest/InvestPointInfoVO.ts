import { GlobalData } from '#data/player/GlobalData';
import { isOwnGuild } from '#data/player/isOwnGuild';
import { Minute } from '#framework/constants';
import { BaseVO } from '#framework/util/BaseVO';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { CmdInvestPlayerVO, CmdInvestPointVO, CmdInvestTeamVO } from '#protocol/net';
import { InvestProxy } from './InvestProxy';
import { InvestRefMgr } from './InvestRefMgr';
import { InvestUtils } from './InvestUtils';

/** Map point: a place in a town that a team can occupy. `coin` is the team's remaining money. */
export class InvestPointInfoVO extends BaseVO {
  refId = 0;
  playerInfo: CmdInvestPlayerVO | null = null;
  coin = 0;
  private team: CmdInvestTeamVO | null = null;

  setData(record: CmdInvestPointVO): void {
    this.refId = record.refId;
    this.playerInfo = record.playerInfo;
    this.coin = longToNumber(record.coin);
    this.teamInfo = record.teamInfo;
  }

  /** Sets the team on this map point. If it's a team of the player, its partners are marked as busy here. */
  set teamInfo(team: CmdInvestTeamVO | null) {
    this.team = team;
    const info = InvestProxy.re.getInvestInfoVO;
    if (!info || !this.refId) return;
    info.resetTalentPointId(this.refId);
    if (!this.isMine) return;
    for (const { talentId } of team?.talents ?? []) {
      const talent = info.getTalentVO(talentId);
      if (talent) Object.assign(talent, { pointId: this.refId, teamId: longToNumber(team!.id) });
    }
  }
  get teamInfo(): CmdInvestTeamVO | null {
    return this.team;
  }

  get isMine(): boolean {
    return this.playerInfo?.playerId === GlobalData.player.playerId;
  }

  /** Whether a member of the player's guild holds this map point. Includes the player. */
  get isOfGuild(): boolean {
    return isOwnGuild(this.playerInfo?.guildId);
  }

  getPointRef = () => InvestRefMgr.it.getPointRef(this.refId);
  getCityId = (): number => InvestRefMgr.it.getPointCityId(this.refId);
  getCityRef = () => InvestRefMgr.it.getCityRef(this.getCityId());
  getInvestCityInfoVO = () => InvestProxy.re.getCityInfoVO(this.getCityId());
  getCityPointName = (): string => InvestUtils.getCityPointName(this.refId);
  getOperate = (): number => (this.playerInfo ? InvestUtils.getOperate(this.team?.talents ?? []) : 0);

  /** Server time in milliseconds at which the team's money on this map point will be used up. */
  get outputEndTime(): number {
    const last = InvestProxy.re.getInvestInfoVO?.getOutputInfo(this.refId)?.lastOutputTime;
    const minutes = Math.floor(this.coin / InvestUtils.investCostCoin(this.refId));
    return (last === undefined ? TimerUtils.serverTime : longToNumber(last)) + minutes * Minute;
  }
}
