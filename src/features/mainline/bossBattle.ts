import { ItemUtils } from '#data/item/ItemUtils';
import { MainlineAutoFightState } from '#framework/enums/mainline';
import { Language } from '#framework/Language';
import { request } from '#framework/net/request';
import type { Answer } from '#framework/net/SocketMgr';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import { FightProxy } from '../battle/FightProxy';
import { FightType, ResultType } from '../battle/FightType';
import { GameLogic } from '../battle/GameLogic';
import { TalentProxy } from '../talent/TalentProxy';
import { MainLineAutoFightMgr } from './MainLineAutoFightMgr';

/** Fights whoever waits at a step, and answers once that is over: true when she won. */
export async function reqMainLineFight(stageId: number, step: number): Promise<boolean> {
  if (!TalentProxy.re.isEnableToFight()) {
    UIHelper.showCommonTipsView(Language.p13);
    return false;
  }
  return FightProxy.re.asking(async () => postMainBossBattle(await request(CmdCode.MainBossBattle, { stageId, step })));
}

/** While the story plays by itself behind other screens, only what came of it counts. */
async function postMainBossBattle(answer: Answer<typeof CmdCode.MainBossBattle>): Promise<boolean> {
  const { result: report, reward } = answer;
  const auto = MainLineAutoFightMgr.it;
  if (!auto.isAway) return FightProxy.re.playReport({ type: FightType.mainline, report, answer, reward });
  const isWon = report?.isVictory ?? false;
  if (isWon) auto.gain(ItemUtils.server2itemList(reward));
  else auto.autoState = MainlineAutoFightState.Fail;
  GameLogic.ins().postFightOver(isWon ? ResultType.win : ResultType.lose);
  return isWon;
}
