import { BaseProxy } from '#framework/facade/BaseProxy';
import { request } from '#framework/net/request';
import type { Answer } from '#framework/net/SocketMgr';
import { CmdCode } from '#protocol/codes';
import { FightProxy } from './FightProxy';
import { FightType } from './FightType';

/** Replays past arena battles. `FightProxy` plays back the battles of all game features. */
export class BattleProxy extends BaseProxy {
  static override readonly NAME: string = 'BattleProxy';
  declare static readonly re: BattleProxy;

  async sendBattleReport(battleId: number | bigint): Promise<boolean> {
    return this.postBattleReport(await FightProxy.re.asking(() => request(CmdCode.BattleReport, { battleId })));
  }

  postBattleReport(answer: Answer<CmdCode.BattleReport>): Promise<boolean> {
    return FightProxy.re.playReport({ type: FightType.landBattle, report: answer.result, answer });
  }
}
