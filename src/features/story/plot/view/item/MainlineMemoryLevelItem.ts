import { clock } from '#engine/Clock';
import type { StoryLevel } from '#features/story/mainline/MainlineRefs';
import { eBackgroundMusic } from '#framework/enums/views';
import { PathUtil } from '#framework/util/PathUtil';
import { trackTap } from '#kit/dialog/trackTap';
import { MainlineMemoryLevelItemUI } from '#ui/plot/item/MainlineMemoryLevelItem';
import type { PlotEndHandler } from '../../PlotArgs';
import { PlotUtil } from '../../PlotUtil';

/** List item for a passed story level. A tap replays the level's scenes. */
export class MainlineMemoryLevelItem extends MainlineMemoryLevelItemUI {
  private stage: StoryLevel | null = null;

  constructor() {
    super();
    this.on('click', this, this.replay);
  }

  set dataSource(stage: StoryLevel) {
    this.stage = stage;
    this.txtName.text = stage.name;
    this.lbStage.text = `${stage.chapterRefId}-${stage.levelId}`;
    this.imgHead.skin = PathUtil.getPaintingHeadBase(stage.levelIcon);
  }

  /** Replays the level's opening scene, then its closing one. */
  private replay(): void {
    const { enterScriptId = 0, passScriptId = 0 } = this.stage ?? {};
    const end = (): void => void (passScriptId > 0 && this.play(passScriptId));
    if (enterScriptId > 0) this.play(enterScriptId, () => clock.frameOnce(1, this, end));
    else end();
  }

  private play(scene: number, ended?: PlotEndHandler): void {
    trackTap(this, 'NewPlotDialog');
    const { stageRefId } = this.stage!;
    void PlotUtil.openPlotDialogView1(scene, eBackgroundMusic.Building, true, ended, stageRefId, true);
  }
}
