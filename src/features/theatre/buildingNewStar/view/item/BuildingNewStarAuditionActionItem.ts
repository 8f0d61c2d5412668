/*
 * Draws one act according to how far the player has come, and plays it when the button is tapped.
 * The state is derived from the play in the proxy on each assignment of data: played, next in
 * line, or still locked. Playing runs through the shared stage flow, with this week's requests
 * plugged in, and ends in a success or failure dialog.
 */
import { RPMgr } from '#data/redpoint/RPMgr';
import type { Image } from '#engine/ui/Image';
import { playStage } from '#features/theatre/buildingStar/playStage';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { ViewMgr } from '#framework/view/ViewMgr';
import { submit } from '#kit/view/tap';
import type { CmdClothingStageBattleInfo } from '#protocol/net';
import { BuildingNewStarAuditionActionItemUI } from '#ui/buildingNewStar/item/BuildingNewStarAuditionActionItem';
import type { NewStarAct } from '../../BuildingNewStarMainVO';
import { BuildingStarNewProxy } from '../../BuildingStarNewProxy';

/**
 * Number of star cells per act, lit or not.
 */
const STARS = 3;

/** List item for an act of the week's play, with a button to play or repeat the act. */
export class BuildingNewStarAuditionActionItem extends BuildingNewStarAuditionActionItemUI {
  override $varName = 'BuildingStarPearOrchardShowItem';

  set dataSource(stage: NewStarAct) {
    this.setData(stage);
  }

  setData(stage: NewStarAct): void {
    const play = BuildingStarNewProxy.re.getBuildingStarNewPlayVO;
    // Without a play there is nothing to compare with, so the item stays as it was.
    if (!play) return;
    const played = play.getStage(stage.stageId);
    // An act with a stage id of 0 has no outfit contest, so it never gets the badge.
    const hasContest = stage.clothingStageRefId > 0;
    // Only the act that the play names as its latest can be next, and only while it has no result.
    const isNext = !played && play.getLatestRef()?.stageId === stage.stageId;
    // An act without a contest counts as completed once the whole play has ended. Acts with a
    // contest keep their button and can be repeated.
    const isOver = !hasContest && play.end;
    this.lblName.text = stage.stageTitle;
    this.lblDesc.text = stage.stageDesc;
    this.box1.visible = hasContest;
    // With 2 stars, cells 0 and 1 are lit and cell 2 is not. An unplayed act counts as 0 stars.
    this.star.renderHandler = (cell: Image, index: number) => {
      cell.skin = `ui/kit/${index < (played?.star ?? 0) ? 'star' : 'starOff'}.png`;
    };
    // The cells use only their index, so the repeated value merely sets their number.
    this.star.array = Array(STARS).fill(stage);
    this.labScore.text = `${longToNumber(played?.score)}`;
    this.imgCompleted.visible = isOver;
    this.btnStartShow.visible = !isOver;
    // A gray button still reacts to taps, because the click handler uses this flag to show a tip
    // instead of starting the act.
    this.btnStartShow.gray = !played && !isNext;
    this.btnStartShow.skin = `ui/kit/small${played ? 'Violet' : 'Gold'}.png`;
    this.btnStartShow.label = played ? Language.m247 : Language.x59;
    RPMgr.setIcon(isNext && hasContest, this.btnStartShow);
    this.btnStartShow.clickHandler = () => {
      if (this.btnStartShow.gray) gameHooks.showTips(Language.x113);
      else void submit(this.btnStartShow, () => performStage(stage));
    };
  }
}

/** Plays an act of the week's play and shows the result. Resumes an act that the player left unfinished. */
async function performStage(stage: NewStarAct): Promise<void> {
  const { re } = BuildingStarNewProxy;
  const play = re.getBuildingStarNewPlayVO;
  // If the play already stands at this act, playStage is told that it has begun and whether the
  // plot was passed.
  const begun = play?.curStage === stage.stageId;
  let info: CmdClothingStageBattleInfo | undefined;
  const isWon = await playStage(stage, {
    begun,
    told: begun && play.passPlot,
    start: () => re.sendBuildingStarNewPlayStart(stage.stageId),
    process: re.sendBuildingStarNewPlayProcess,
    // Keeps the battle details in the outer variable, because the result of playStage only says
    // how the act ended, and the success dialog needs the scores.
    async battle(clothes) {
      const verdict = await re.sendBuildingStarNewPlayBattle(clothes);
      info = verdict?.info;
      return verdict;
    },
  });
  // The strict comparison matters: a result that is neither true nor false opens no dialog. A win
  // without battle details opens none either.
  if (isWon && info) ViewMgr.it.push('BuildingStarPlaySuccess', info);
  else if (isWon === false) ViewMgr.it.push('BuildingStarPlayFail');
}
