import { DressType } from '#features/wardrobe/dress/DressUtil';
import { runContest } from '#features/wardrobe/dress/runContest';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { numberToChinese } from '#framework/util/NumberFormat';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { confirmAction } from '#kit/view/ask';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdBuildingStarTopImage } from '#protocol/net';
import { BuildingStarTheatreStageViewUI } from '#ui/buildingStar/BuildingStarTheatreStageView';
import { BuildingStarProxy } from '../BuildingStarProxy';
import { BuildingStarPlayRefMgr } from '../BuildingStarRefs';
import { formatSeasonDates } from './formatSeasonDates';
import { showWinners } from './showWinners';

/** Number of plays. Each season's stage shows the scenery of another play, in a fixed order. */
const PLAYS = 4;

/** Stage with the winners of a season. Each winner can choose a stage outfit once. */
export class BuildingStarTheatreStageView extends view(BuildingStarTheatreStageViewUI, eOpenRefId.BuildingStar) {
  /** Index of the selected winner; -1 until the winners are loaded. */
  private selected = -1;

  protected override listens(): EventHandlers {
    return onAny([CmdCode.BuildingStarRankTopHistory, CmdCode.BuildingStarChangeRankTopImage], this.updateUI);
  }

  private get history() {
    return BuildingStarProxy.re.buildingStarRankTopHistoryVO;
  }
  private get images(): readonly CmdBuildingStarTopImage[] {
    return this.history.getBuildingStarRankTopSeasonInfo(this.history.season)?.images ?? [];
  }

  protected override onInitUI(): void {
    const { boxModelling, boxPrevious } = this.ui;
    const { re } = BuildingStarProxy;
    this.history.season = this.history.getCurSeason(re.buildingStarMainVO.season);
    boxPrevious.on('click', this, () => pushView(boxPrevious, 'BuildingStarTheatrePastDialog'));
    boxModelling.on('click', this, () => this.chooseOutfit());
    void re.sendBuildingStarRankTopHistoryReq(this.history.season);
  }

  protected override updateUI(): void {
    const { ui, history, images } = this;
    const { buildingStarMainVO: now } = BuildingStarProxy.re;
    const play = BuildingStarPlayRefMgr.it.getBuildingStarPlayRefById(((history.season - 1) % PLAYS) + 1);
    if (play) {
      ui.imgPoster.skin = PathUtil.getBuildingStar(play.poster3);
      ui.imgStage.skin = PathUtil.getBuildingStarStage(play.refId);
    }
    ui.labTitle.text = StringUtil.format(Language.x67, numberToChinese(history.season));
    const { openTime, closeTime } = history.getBuildingStarRankTopSeasonInfo(history.season) ?? now;
    ui.labTime.text = formatSeasonDates(openTime, closeTime);
    // Select the player's own image first if the player still has to choose a stage outfit.
    if (this.selected < 0) this.selected = images.findIndex((image) => this.isOwn(image) && !hasLook(image));
    showWinners(ui, images, Math.max(0, this.selected), (index) => {
      const image = images[index];
      if (image) this.selected = index;
      ui.boxModelling.visible = image !== undefined && this.isOwn(image) && !images.every(hasLook);
    });
  }

  /**
   * Whether the player won this ranking in the last season. Only winners of the last season can still choose a stage
   * outfit.
   */
  private isOwn({ rankType }: CmdBuildingStarTopImage): boolean {
    const { buildingStarMainVO: season } = BuildingStarProxy.re;
    const isLatest = this.history.season === this.history.getCurSeason(season.season);
    return isLatest && season.getCmdBuildingStarCastRankInfo(rankType)?.rank === 1;
  }

  private async chooseOutfit(): Promise<void> {
    const image = this.images[this.selected];
    if (!image) return;
    if (hasLook(image)) {
      gameHooks.showTips(Language.x68);
      return;
    }
    const screen = { type: DressType.BuildingStarTheatre, from: 'BuildingStarTheatreStageView', extra: [] };
    await runContest(screen, async (clothes) => {
      if (!(await confirmAction(Language.x69))) return false;
      await BuildingStarProxy.re.sendBuildingStarChangeRankTopImageReq(image.rankType, clothes);
      return null;
    });
  }
}

const hasLook = ({ clothingRefId }: CmdBuildingStarTopImage): boolean => clothingRefId.length > 0;
