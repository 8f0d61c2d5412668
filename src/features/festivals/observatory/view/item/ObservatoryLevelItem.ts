import { whilePlaying } from '#features/activities/activity/view/whilePlaying';
import { PlotUtil } from '#features/story/plot/PlotUtil';
import { eBackgroundMusic } from '#framework/enums/views';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { pushView, submit } from '#kit/view/tap';
import { ObservatoryLevelItemUI } from '#ui/observatory/item/ObservatoryLevelItem';
import { ObservatoryProxy } from '../../ObservatoryProxy';
import type { ObservatoryStage } from '../../ObservatoryRefMgr';
import { isStoryStage, STORY_STAGE_TYPE } from '../../ObservatoryRules';

/** Stage on the star map: a story, or a contest with up to three stars. */
export class ObservatoryLevelItem extends ObservatoryLevelItemUI {
  activityId = '';

  set dataSource(stage: ObservatoryStage) {
    const record = ObservatoryProxy.re.getObservatoryVO(this.activityId);
    if (!record) return;
    const isLocked = !record.isStageOpen(stage);
    const isStory = stage.type === STORY_STAGE_TYPE;
    const stars = record.getStageInfo(stage.refId)?.starCount ?? 0;
    this.lblName.text = stage.barrierName;
    this.imgName.visible = !isLocked;
    this.imgLock.visible = isLocked;
    this.imgItem1.visible = isStory;
    this.imgItem2.visible = !isStory;
    this.imgItem1.skin = isLocked ? 'ui/observatory/gxl_img_02_1.png' : 'ui/observatory/gxl_img_02.png';
    this.imgItem2.skin = isLocked ? 'ui/observatory/gxl_img_03_1.png' : 'ui/observatory/gxl_img_03.png';
    this.boxStar.visible = !isLocked && !isStory;
    for (const [i, star] of [this.imgStar1, this.imgStar2, this.imgStar3].entries())
      star.skin = i < stars ? 'ui/kit/star.png' : 'ui/kit/starOff.png';
    this.clickHandler = isLocked
      ? () => gameHooks.showTips(Language.m98)
      : whilePlaying(record, () => {
          // Register this observatory's tables again: another observatory may have replaced them.
          record.refMgr.setDialogueAndStage();
          if (isStoryStage(stage)) this.playStory(stage);
          else pushView(this, 'ObservatoryLevelDetails', [stage, this.activityId]);
        });
  }

  private playStory({ conditionRefId, refId }: ObservatoryStage): void {
    const { activityId } = this;
    PlotUtil.openPlotDialogView(conditionRefId, eBackgroundMusic.Home, () => {
      void submit(this, () => ObservatoryProxy.re.sendObservatoryStagePass(activityId, refId));
    });
  }
}
