import { MainlineEventType, MainlineLevelType } from '#framework/enums/mainline';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { ViewMgr } from '#framework/view/ViewMgr';
import { MainlineEventInfo } from './MainlineEventInfo';
import { MainlineEventClothes } from './MainlineEvents';
import { MainlineProxy } from './MainlineProxy';

export const MainLineUtil = {
  /** Enters the level where she stands: the map, a contest, or nothing but its scene. */
  showMapView(): void {
    const stage = MainlineProxy.re.getCurrentChapterRef();
    if (!stage) return;
    void MainlineProxy.re.requestMainBeginStage(stage.stageRefId);
    if (stage.type === MainlineLevelType.Clothes) {
      const contest = MainlineEventInfo.create(MainlineEventType.CLOTHES, 0);
      new MainlineEventClothes().start(contest, (isPassed) => isPassed && MainlineProxy.re.checkShowEndDialog());
    } else if (stage.type === MainlineLevelType.Dialog) void MainlineProxy.re.requestMainDialogStage();
    else ViewMgr.it.push('MainlineMapView');
    AppFacade.it.eventAll(NotifyName.MAINLINE_START_LEVEL);
  },
};
