import { GlobalData } from '#data/player/GlobalData';
import { PlayerIdentityRefMgr, type PlayerLevelRef, PlayerLevelRefMgr } from '#data/ref/tables/PlayerRefs';
import { Second } from '#framework/constants';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { whenIdle } from '#framework/view/whenIdle';
import { IdentityProxy } from './IdentityProxy';
import { compareLevels, levelsToShow } from './IdentityRules';

/** A new grade, or a new level. */
export interface Promotion {
  readonly isGrading: boolean;
  readonly old: number;
  readonly new: number;
}

/** An old and a new value under a name. */
export interface CurrShowVO {
  readonly name: string;
  readonly countOne: string;
  readonly countTwo: string;
}

const percent = (effect: number): string => `${effect / 100}%`;

export const IdentityUtil = {
  /** At once, or when a battle or a story screen has closed. */
  waitingShowLevelUp({ isGrading, old, new: now }: Promotion): void {
    whenIdle(
      () => !IdentityProxy.re.checkWaitingShow(),
      () => {
        const dialog = isGrading ? 'IdentityGradingPromoteDialog' : 'IdentityPromoteDialog';
        // A partner whom the level brings comes right behind it.
        DialogViewManager.ins().pushWithPriority(DialogViewManager.PriorityTalentActiveBC, dialog, [old, now]);
      },
    );
  },

  /** A battle or a level ended that kept her busy. */
  showWaitingLevelUp: (): void => IdentityProxy.re.lookUp(),

  /** A grade that the table lacks changes nothing. */
  getIdentityGradingPromoteCount(oldId: number, newId: number): CurrShowVO[] {
    const before = PlayerIdentityRefMgr.it.getPlayerIdentityRefById(oldId);
    const after = PlayerIdentityRefMgr.it.getPlayerIdentityRefById(newId) ?? before;
    if (!before || !after) return [];
    const hours = (seconds: number): string => TimerUtils.leftTime3(seconds * Second);
    return [
      {
        name: `${Language.p122}:`,
        countOne: `${percent(before.effect)} →`,
        countTwo: percent(after.effect),
      },
      {
        name: `${Language.p123}:`,
        countOne: `${hours(before.lastOfflineTime)} →`,
        countTwo: hours(after.lastOfflineTime),
      },
    ];
  },

  getLevelInformationCount(oldLevel: number, newLevel: number, column: 'maxTalentLevel' | 'maxWorkerNum') {
    const row = (level: number): PlayerLevelRef | null => PlayerLevelRefMgr.it.getPlayerLevelRefById(level);
    return compareLevels(row(oldLevel), row(newLevel), column);
  },

  getPlayerLevelList(): PlayerLevelRef[] {
    const level = GlobalData.player.playerLevelRef?.level ?? 0;
    return levelsToShow(PlayerLevelRefMgr.it.getPlayerLevelRefList(), level);
  },
};
