import { GlobalData } from '#data/player/GlobalData';
import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import type { PointerEvent } from '#engine/Stage';
import { openVipDialog } from '#features/payments/vip/ways';
import { MainlineProxy } from '#features/story/mainline/MainlineProxy';
import { StageRefMgr } from '#features/story/mainline/MainlineRefs';
import { ManorProxy } from '#features/story/manor/ManorProxy';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { FuncOpenProxy } from './FuncOpenProxy';

/** Unlock condition from the design tables that the client can check without the server. */
export interface OpenCondition {
  readonly type: string;
  readonly target?: number;
  /** Id of a story level or of an area in the manor, depending on `type`. */
  readonly condition?: number;
}

interface ConditionType {
  isMet(target: number, condition: number): boolean;
  /** Formats the player's progress towards the condition, such as "当前4级" (now level 4). */
  now?(target: number): string;
  /** Formats what the player must reach, such as "达到5级" (reach level 5). */
  text?(target: number, condition: number): string;
}

const { format } = StringUtil;
const stageLabel = (key: number): string => `${Math.floor(key / 100)}-${key % 100}`;

const CONDITION_TYPES: Readonly<Record<string, ConditionType>> = {
  targetLevel: {
    isMet: (target) => GlobalData.player.level >= target,
    now: () => format(Language.w173, GlobalData.player.level),
    text: (target) => format(Language.w180, target),
  },
  passThisChapter: {
    isMet: (target) => MainlineProxy.re.getPassedChapters() >= target,
    now: (target) => format(Language.w174, MainlineProxy.re.getPassedChapters(), target),
    text: (target) => format(Language.w178, target),
  },
  finishStage: {
    isMet: (_, stage) => MainlineProxy.re.getCurrentRefId() >= stage,
    now() {
      const current = MainlineProxy.re.getCurrentRefId();
      const finished = StageRefMgr.it.getStageRefByNextId(current)?.stageRefId ?? current;
      return format(Language.w175, stageLabel(finished));
    },
    text: (_, stage) => format(Language.w179, stageLabel(stage)),
  },
  vipLevel: { isMet: (target) => GlobalData.player.vipLevel >= target },
  homeAreaUnlock: { isMet: (_, area) => ManorProxy.re.isMyAreaUnlock(area) },
  prosperity: { isMet: (target) => ManorProxy.re.getProsperity() >= target },
};

/** Checks whether game features are open (unlocked) for the player, and explains why they are locked. */
export class OpenMgr {
  /**
   * Returns why a game feature is locked, or an empty text if it is unlocked. Locked features without an explanation in
   * the design table count as unlocked.
   */
  static checkOpen(id: number): string {
    const row = FunctionOpenRefMgr.it.getFunctionOpenRefById(id);
    const open = FuncOpenProxy.re.isOpen(id) && !(row?.wxGameHide && gameHooks.hideRecharge());
    return open ? '' : (row?.desc ?? '');
  }

  static checkOpenId(id: number): boolean {
    return OpenMgr.checkOpen(id) === '';
  }

  /** Returns whether a game feature is unlocked. If not, shows why, and offers a VIP level that unlocks it early. */
  static checkTipsOpen(id: number, tap?: PointerEvent): boolean {
    const reason = OpenMgr.checkOpen(id);
    if (reason) {
      openVipDialog(id, tap);
      gameHooks.showTips(reason);
    }
    return reason === '';
  }

  /** Checks on the client whether the player meets an unlock condition. Conditions of unknown type count as met. */
  static checkClientIsOpen({ type, target = 0, condition = 0 }: OpenCondition): boolean {
    return CONDITION_TYPES[type]?.isMet(target, condition) ?? true;
  }

  static checkClientIsOpens(conditions: readonly OpenCondition[]): boolean {
    return conditions.every(OpenMgr.checkClientIsOpen);
  }

  static curStateByCondition({ type, target = 0 }: OpenCondition): string {
    return CONDITION_TYPES[type]?.now?.(target) ?? '';
  }

  static conditionDesc({ type, target = 0, condition = 0 }: OpenCondition): string {
    return CONDITION_TYPES[type]?.text?.(target, condition) ?? '';
  }
}
