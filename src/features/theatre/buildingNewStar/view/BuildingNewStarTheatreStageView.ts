/*
 * Loads the history of past weeks and shows one entry at a time, starting with the last. The
 * request only triggers the loading: the entries arrive through the message handler, which stores
 * them and calls show. The history dialog gets the same array and a callback, so its indexes match
 * the ones used here. A new week's message starts the loading again.
 */
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { retryRequest } from '#framework/net/retryRequest';
import { longToNumber } from '#framework/util/longToNumber';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { AccountManager } from '#platform/login/AccountManager';
import { CmdCode } from '#protocol/codes';
import type { CmdBuildingStarNewTopHistory } from '#protocol/net';
import { BuildingNewStarTheatreStageViewUI } from '#ui/buildingNewStar/BuildingNewStarTheatreStageView';
import { BuildingStarNewProxy } from '../BuildingStarNewProxy';
import { BuildingStarNewTimeRefMgr } from '../BuildingStarNewRefs';
import { showStageScenery } from './showStageScenery';

/** Stage that shows the winner of a past week's auditions, in the winning outfit. */
export class BuildingNewStarTheatreStageView extends view(BuildingNewStarTheatreStageViewUI, eOpenRefId.BuildingStar) {
  /**
   * Replaced as a whole by each history message, never edited.
   */
  private infos: readonly CmdBuildingStarNewTopHistory[] = [];
  /**
   * Index of the entry on stage. It is -1 before the first answer and also when the history is
   * empty.
   */
  private shown = -1;

  protected override listens(): EventHandlers {
    return {
      [CmdCode.BuildingStarNewRankTopHistory]: ({ infos }) => {
        this.infos = infos;
        // With 5 entries this shows index 4. An empty history gives -1, for which show finds no
        // entry and falls back to the current week.
        this.show(infos.length - 1);
      },
      // A new week has begun: load last week's winner.
      [CmdCode.BuildingStarNewInfoBc]: this.load,
    };
  }

  protected override onInitUI(): void {
    const { boxPrevious } = this.ui;
    const choose = (index: number): void => {
      // Choosing the week that is already on stage changes nothing, so the figure isn't dressed
      // again.
      if (index !== this.shown) this.show(index);
    };
    // The array is read at the time of the click, so the dialog gets the latest history.
    boxPrevious.clickHandler = () => pushView(boxPrevious, 'BuildingNewStarTheatrePast', [this.infos, choose]);
    this.load();
  }

  private load(): void {
    const { re } = BuildingStarNewProxy;
    // The scenery comes from the current week's style and can be drawn before the history arrives.
    showStageScenery(this.ui, re.getBuildingNewStarMainVO.getCurBuildingStarNewStyleRef()?.scriptId);
    void retryRequest(() => re.sendBuildingStarNewRankTopHistory(), 2);
  }

  private show(index: number): void {
    const { ui } = this;
    const info = this.infos[index];
    // Null covers two cases: there is no entry at all, or the week has an entry but no winner. The
    // texts below tell them apart by info.
    const top = info?.top ?? null;
    this.shown = index;
    for (const sign of [ui.imgShadow, ui.imgRankTips]) sign.visible = top === null;
    for (const sign of [ui.boxFemale, ui.imgName]) sign.visible = top !== null;
    const style = BuildingStarNewProxy.re.getBuildingNewStarMainVO.getCurBuildingStarNewStyleRef();
    // Prefers the title stored with the past week. Without an entry, the title and the time below
    // are those of the current week.
    ui.labTitle.text = StringUtil.format(Language.m257, info?.playName ?? style?.scriptName ?? '');
    ui.labTime.text = info
      ? TimerUtils.period(longToNumber(info.openTime), longToNumber(info.closeTime))
      : BuildingStarNewTimeRefMgr.it.getActivityTime();
    ui.lblRankTips.text = info ? Language.noNewStar : Language.m256;
    // The winner's name, server and outfit need a winner. The signs for an empty stage are already
    // visible at this point.
    if (!top) return;
    ui.labName.text = top.playerName;
    ui.lblServer.text = AccountManager.it.getServerById(top.serverId)?.getNameReplace() ?? '';
    void ui.boxFemale.wear(top.clothingRefId);
  }
}
