import { ItemUtils } from '#data/item/ItemUtils';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import { eBackgroundMusic } from '#framework/enums/views';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { ResultsLagMgr } from '#framework/util/ResultsLagMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showReward } from '#kit/reward/showReward';
import { IdentityUtil } from '../identity/IdentityUtil';
import { PlotUtil } from '../plot/PlotUtil';
import { MainLineAutoFightMgr } from './MainLineAutoFightMgr';
import { MainLineUtil } from './MainLineUtil';
import { MainlineProxy } from './MainlineProxy';
import { type Stage, StageRefMgr } from './MainlineRefs';
import { endsChapter } from './MainlineRules';

declare module '#framework/facade/Bodies' {
  interface Bodies {
    [NotifyName.MAINLINE_ON_PASS_LEVEL]: readonly [newChapter: boolean, stageRefId: number];
  }
}

type SceneEnd = typeof NotifyName.MAINLINE_DIALOG_START_LEVEL | typeof NotifyName.MAINLINE_DIALOG_PASS_LEVEL;

/** Of the five price bands the first ones are dear. */
const DEAR_BANDS = 2;

/** Asks once a level whether a dear step isn't too dear; whoever walks by herself isn't asked. */
export function askForDearStep(band: number, goOn: () => void): void {
  const isAsked =
    band < DEAR_BANDS &&
    PlayerProxy.re.getTempData(TEMP_DATA_KEY.MAINLINE_COST_TIP) !== 'true' &&
    gameHooks.functionClosed(eOpenRefId.talent) === '' &&
    MainlineProxy.re.isFirstQuestion();
  if (isAsked) ViewMgr.it.push('MainlineForwardCostTipsView', [band, goOn]);
  else goOn();
}

/** The level's opening scene, unless she comes back into the level, and then the level itself. */
export function beginLevel(): void {
  const stage = MainlineProxy.re.getCurrentChapterRef();
  if (!stage) return;
  MainlineProxy.re.forgetPassed();
  const { enterScriptId } = stage;
  if (enterScriptId > 0 && MainlineProxy.re.lastDialogId !== enterScriptId) {
    playScene(stage, enterScriptId, NotifyName.MAINLINE_DIALOG_START_LEVEL);
  } else MainLineUtil.showMapView();
}

/** She has seen how the level ended. The server's word that it is passed may come before or after. */
export function endLevel(): void {
  MainlineProxy.re.whenPassed((stageRefId) => {
    const stage = StageRefMgr.it.getStageRefById(stageRefId);
    if (stage && stage.passScriptId > 0) {
      playScene(stage, stage.passScriptId, NotifyName.MAINLINE_DIALOG_PASS_LEVEL);
    } else passLevel(stageRefId);
  });
}

const playScene = ({ stageRefId }: Stage, scene: number, told: SceneEnd): void =>
  PlotUtil.openPlotDialogView(scene, eBackgroundMusic.Mainline, null, 1, stageRefId, false, told, true);

/** Closes a level: hands its reward out, and tells whether a chapter ended with it. */
export function passLevel(stageRefId = MainlineProxy.re.getCurrentRefId()): void {
  const stage = StageRefMgr.it.getStageRefById(stageRefId);
  if (!stage) return;
  const next = StageRefMgr.it.getStageRefById(stage.nextStageRefId);
  const isNewChapter = endsChapter(stage, next);
  MainlineProxy.re.addBox(stageRefId);
  void MainlineProxy.re.requestSceneInfo();
  ViewMgr.it.popByName('MainlineMapView');
  const items = ItemUtils.design2itemList(stage.passReward);
  const auto = MainLineAutoFightMgr.it;
  if (auto.isAway) auto.updateAwardList(items);
  showReward(items, {
    queued: true,
    origin: { name: auto.canAutoFight ? MainlineProxy.NAME : '' },
    closed() {
      IdentityUtil.showWaitingLevelUp();
      // The banner of the next chapter comes first.
      const isBannerDue = isNewChapter && next && ViewMgr.it.getMediator('MainlineChapterView');
      if (!isBannerDue) ResultsLagMgr.settle();
      AppFacade.it.eventAll(NotifyName.MAINLINE_ON_PASS_LEVEL, [isNewChapter, stageRefId]);
    },
  });
}
