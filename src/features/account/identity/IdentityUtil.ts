import { GlobalData } from '#data/player/GlobalData';
import { PlayerIdentityRefMgr, type PlayerLevelRef, PlayerLevelRefMgr } from '#data/ref/tables/PlayerRefs';
import { Second } from '#framework/constants';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { whenIdle } from '#framework/view/whenIdle';
import { IdentityProxy } from './IdentityProxy';
import { levelLimits, levelsToShow } from './IdentityRules';

/** Promotion of the player to a new grade (social rank), or to a new level if `isGrading` is false. */
export interface Promotion {
  readonly isGrading: boolean;
  readonly old: number;
  readonly new: number;
}

/** Row of a promotion dialog: a benefit's name, and its value before (`countOne`) and after (`countTwo`). */
export interface CurrShowVO {
  readonly name: string;
  readonly countOne: string;
  readonly countTwo: string;
}

const percent = (effect: number): string => `${effect / 100}%`;

export const IdentityUtil = {
  /** Opens the dialog about a new grade or level, or waits if the player is busy, for example with a battle. */
  waitingShowLevelUp({ isGrading, old, new: now }: Promotion): void {
    whenIdle(
      () => !IdentityProxy.re.checkWaitingShow(),
      () => {
        const dialog = isGrading ? 'IdentityGradingPromoteDialog' : 'IdentityPromoteDialog';
        // Use the priority of `TalentGetDialog`: dialogs of the same priority open in the order in which they were
        // queued. A partner unlocked by the new level is thus introduced right after this dialog.
        DialogViewManager.ins().pushWithPriority(DialogViewManager.PriorityTalentActiveBC, dialog, [old, now]);
      },
    );
  },

  /** Opens dialogs that waited for the end of a battle or story level, such as those about promotions. */
  showWaitingLevelUp: (): void => IdentityProxy.re.lookUp(),

  /**
   * Lists the old and new value of each benefit of a grade (social rank), for the promotion dialog. If the new grade
   * has no row in the design table, both values are the old one.
   */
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
    return levelLimits(row(oldLevel), row(newLevel), column);
  },

  getPlayerLevelList(): PlayerLevelRef[] {
    const level = GlobalData.player.playerLevelRef?.level ?? 0;
    return levelsToShow(PlayerLevelRefMgr.it.getPlayerLevelRefList(), level);
  },
};
