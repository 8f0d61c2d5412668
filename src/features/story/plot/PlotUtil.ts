import { StageRefMgr } from '#features/story/mainline/MainlineRefs';
import { SoulmateProxy } from '#features/story/soulmate/SoulmateProxy';
import { SoulmateClothingRefMgr, SoulmateRefMgr } from '#features/story/soulmate/SoulmateRefs';
import type { eBackgroundMusic } from '#framework/enums/views';
import { AppFacade } from '#framework/facade/AppFacade';
import { GameLog } from '#framework/log/loggers';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { ViewMgr } from '#framework/view/ViewMgr';
import { DialogueRefMgr } from './DialogueRefMgr';
import type { PlotArgs, PlotChoiceHandler, PlotEndEvent, PlotEndHandler } from './PlotArgs';
import type { DialogueRow } from './tables';

/** Opens story scenes. Use these functions rather than `NewPlotDialog` itself. */
export const PlotUtil = {
  /** Returns all dialogue lines of the scene `group`; an empty list if the scene doesn't exist or isn't loaded. */
  getGroudIdDialogueRef: (group: number): DialogueRow[] => DialogueRefMgr.it.getDialogueRefsByGroupId(group) ?? [],

  /** Returns only the first line of the scene `group`. Logs an error if the scene doesn't exist or isn't loaded. */
  getSelectGroudIdDialogueRef(group: number): DialogueRow | undefined {
    const [first] = PlotUtil.getGroudIdDialogueRef(group);
    if (!first) GameLog.error(`数据错误，请检查----${group}`);
    return first;
  },

  /** Queues a scene behind other automatic dialogs. `handler` is called even if the scene doesn't exist. */
  openPlotDialogView(...opening: Opening): void {
    const args = argsOf(opening);
    const [, , , priority = 1] = opening;
    if (args.dialogueId) DialogViewManager.ins().pushWithPriority(priority, 'NewPlotDialog', args);
    else notifyPlotEnd(args, false);
  },

  /** Plays a scene at once, without loading its chapter first. `handler` is called even if the scene doesn't exist. */
  openPlotDialogView2(...opening: Opening): void {
    const args = argsOf(opening);
    if (args.dialogueId) ViewMgr.it.push('NewPlotDialog', args);
    else notifyPlotEnd(args, false);
  },

  /** Loads the scenes of the level `stage`, then opens the scene `group` at once. Rejects if either doesn't exist. */
  async openPlotDialogView1(
    group: number,
    music: eBackgroundMusic,
    skipReward: boolean,
    handler?: PlotEndHandler | null,
    stage = 0,
    ...more: More
  ): Promise<void> {
    const level = StageRefMgr.it.getStageRefById(stage);
    if (level) await DialogueRefMgr.it.loadDialogueMainRef(level.chapterRefId);
    const args = argsOf([group, music, handler, 1, stage, ...more], skipReward);
    if (!args.dialogueId || (stage > 0 && !level)) {
      throw new Error(`openPlotDialogView1: there is no scene ${group} of level ${stage}`);
    }
    ViewMgr.it.push('NewPlotDialog', args);
  },

  /**
   * Returns the id of the clothes that the soulmate wears in a dialogue line: those given in the line, or else his
   * current ones. 0 if the line shows no soulmate.
   */
  getMaleClothesId({ icon, clothId }: DialogueRow): number {
    if (!icon) return 0;
    return (
      SoulmateClothingRefMgr.it.getSoulmateClothingRefById(clothId)?.refId ||
      SoulmateProxy.re.getSoulmateInfo(Number(icon))?.clothingRefId ||
      SoulmateRefMgr.it.getSoulmateRefById(icon)?.clothingRefId ||
      0
    );
  },
};

type More = [backSee?: boolean, notifyName?: PlotEndEvent, isAutoSkip?: boolean, chosen?: PlotChoiceHandler | null];
type Opening = [
  group: number,
  /** Music to play after the scene. */
  music: eBackgroundMusic,
  handler?: PlotEndHandler | null,
  priority?: number,
  /** Id of the story level that the scene belongs to. */
  stage?: number,
  ...more: More,
];

function argsOf([groupId, upperMusicById, handler, , stageRefId = 0, ...more]: Opening, skipReward = false): PlotArgs {
  const [backSee = false, notifyName = '', isAutoSkip = false, chosen] = more;
  return {
    groupId,
    dialogueId: PlotUtil.getSelectGroudIdDialogueRef(groupId)?.dialogueId ?? 0,
    upperMusicById,
    handler: handler ?? null,
    stageRefId,
    backSee,
    skipReward,
    notifyName,
    isAutoSkip,
    selectOptionCallback: chosen ?? null,
  };
}

/** Called when a scene has ended. Calls the scene's `handler`, then sends the event `notifyName`. */
export function notifyPlotEnd(args: PlotArgs, skipped: boolean): void {
  args.handler?.(skipped);
  if (args.notifyName) AppFacade.it.eventAll(args.notifyName, args);
}
