import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { singleton } from '#framework/singleton';
import type { BattleTalentInfo } from '#protocol/net';
import type { ResultType } from './FightType';

export type SkillCast = readonly [
  caster: BattleTalentInfo | undefined,
  skill: number,
  level: number,
  targets: readonly BattleTalentInfo[],
];

declare module '#framework/facade/EventMap' {
  interface EventMap {
    [NotifyName.POST_PLAY_NEXT_SKILL]: SkillCast;
    [NotifyName.FIGHT_OVER]: ResultType;
    [NotifyName.postFightOver]: ResultType;
    [NotifyName.postViewAssetsLoaded]: unknown;
  }
}

/** Notifies all listeners of events, such as the end of a battle. Contains no game logic, despite the name. */
export class GameLogic {
  static ins(): GameLogic {
    return singleton(this);
  }

  postPlaySkillDone(): void {
    AppFacade.it.eventAll(NotifyName.POST_PLAY_SKILL_DONE);
  }

  postPlayNextSkill(cast: SkillCast): SkillCast {
    AppFacade.it.tell(NotifyName.POST_PLAY_NEXT_SKILL, cast);
    return cast;
  }

  postFightOver(result: ResultType): ResultType {
    AppFacade.it.eventAll(NotifyName.FIGHT_OVER, result);
    AppFacade.it.eventAll(NotifyName.postFightOver, result);
    return result;
  }

  postViewAssetsLoaded<T>(loaded: T): T {
    AppFacade.it.eventAll(NotifyName.postViewAssetsLoaded, loaded);
    return loaded;
  }

  postBuildingMakeMoney(amount: number): number {
    AppFacade.it.eventAll(NotifyName.postBuildingMakeMoney, amount);
    return amount;
  }

  postCloseTalentBattleView(): void {
    AppFacade.it.eventAll(NotifyName.postCloseTalentBattleView);
  }

  postCloseTalentTrainingDialog(): void {
    AppFacade.it.eventAll(NotifyName.postCloseTalentTrainingDialog);
  }

  postTalentGetPlayFinish(): void {
    AppFacade.it.sendNotification(NotifyName.POST_TALENT_GET_PLAY_FINISH);
  }

  postRefreshHorseTeam(): void {
    AppFacade.it.sendNotification(NotifyName.postRefreshHorseTeam);
  }
}
