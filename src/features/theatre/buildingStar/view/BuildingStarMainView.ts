/*
 * Draws the entrances of the theatre from the rows of a table and keeps them in step with the
 * season. Opening the view, or a change to the theatre's activity, sends a request for the current
 * state. The answer is one of the messages that call `updateUI`, which passes each row to its
 * control again and shows or hides the season bubble.
 */
import { RPMgr } from '#data/redpoint/RPMgr';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { RPPath } from '#framework/enums/RPPath';
import { BuildingStarMainName as Door } from '#framework/enums/troupe';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { BuildingStarMainViewUI } from '#ui/buildingStar/BuildingStarMainView';
import { BuildingStarProxy } from '../BuildingStarProxy';
import { BuildingStarMainRefMgr } from '../BuildingStarRefs';
import { buildingStarCtrl } from '../badges';

/** Front of the theatre with its entrances: costume shop, troupe, library and the stage of past winners. */
export class BuildingStarMainView extends view(BuildingStarMainViewUI, eOpenRefId.BuildingStar) {
  protected override listens(): EventHandlers {
    const { ACTIVITY_ADD_UPDATE, ACTIVITY_REMOVE } = DynamicActivityNames;
    const news = onAny(
      [
        CmdCode.BuildingStarGlobalInfoChangeBc,
        CmdCode.BuildingStarCastEndBc,
        CmdCode.BuildingStarCastSign,
        CmdCode.BuildingStarCastGiveUp,
        CmdCode.BuildingStarCastInfo,
        CmdCode.BuildingStarInfo,
        CmdCode.BuildingStarRankTopHistory,
        NotifyName.BUILDING_STAR_TIME_END_UPDATE,
      ],
      this.updateUI,
    );
    // Some entrances are open only while a season runs.
    const seasons = onAny([ACTIVITY_ADD_UPDATE, ACTIVITY_REMOVE], ({ activityType }) => {
      // Other activities send the same notices, so they are filtered out here. The view asks the
      // server for new data instead of redrawing with the old.
      if (activityType === CmdEnumActivityType.buildingStar) this.requestInfo();
    });
    return { ...news, ...seasons };
  }

  protected override onInitUI(): void {
    const { view2, view4, viewTitle } = this.ui;
    viewTitle.setData();
    // Badges are attached once, and each follows its own path in the badge tree. The callback
    // moves this icon to the right edge, 10 pixels down.
    RPMgr.setNode(view2.imgBg, buildingStarCtrl.path(Door.BuildingStar2), undefined, {
      callback: (icon) => Object.assign(icon, { right: 0, y: 10 }),
    });
    RPMgr.setNode(view4.imgBg, buildingStarCtrl.path(Door.BuildingStar4));
    RPMgr.setNode(viewTitle, buildingStarCtrl.path(RPPath.BUILDING_STAR_COFFEE_TABLE));
    this.requestInfo();
  }

  private requestInfo(): void {
    void BuildingStarProxy.re.sendBuildingStarInfo();
  }

  protected override updateUI(): void {
    const { ui } = this;
    // The id of the row picks the control, so row 2 goes to `view2`. A new row in the table
    // therefore needs a control with a matching name. The cast only satisfies the type checker.
    for (const row of BuildingStarMainRefMgr.it.getRefs()) ui[`view${row.refId}` as 'view1'].setData(row);
    if (DynamicActivityProxy.re.activityIsOpen(CmdEnumActivityType.buildingStar)) ui.theatreBubble.showSeason();
    else ui.theatreBubble.visible = false;
  }
}
