/*
 * Draws the stages of an observatory as a path: `begin` places a cell for each stage and stretches
 * an image between each pair of neighbours, and `show` fills the cells and lights the lines. Both
 * use `stagesOf`, so an index means the same stage in each, and `threads` links the two steps. The
 * daily bonus has its own countdown and hides itself at the end.
 */
import { Image } from '#engine/ui/Image';
import { Day } from '#framework/constants';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { getAngle3 } from '#framework/util/geometry';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { ObservatorySeekUI } from '#ui/observatory/ObservatorySeek';
import type { ObservatoryRefMgr, ObservatoryStage } from '../ObservatoryRefMgr';
import { ObservatoryUtils } from '../ObservatoryUtils';
import type { ObservatoryVO } from '../ObservatoryVO';
import { astrologyBonusIcon, formatAstrologyBonus } from './addition';
import type { ObservatoryLevelItem } from './item/ObservatoryLevelItem';
import { ObservatoryPage } from './ObservatoryPage';
import { showFreeAttempts } from './showFreeAttempts';

/**
 * Thickness of a line in pixels.
 */
const THREAD = 12;

/** Star map: stages connected by lines. The line to the next stage lights up when the player completes a stage. */
export class ObservatorySeek extends view(ObservatorySeekUI, 0, ObservatoryPage)<string> {
  /**
   * The line at index i joins stage i to stage i + 1, so there is one line fewer than there are
   * stages.
   */
  private threads: readonly Image[] = [];

  protected override begin({ refMgr }: ObservatoryVO): void {
    const { boxBuff, boxLines, imgBg } = this.ui;
    const { title, type } = refMgr.getConfigRef();
    this.setTitle(StringUtil.format(Language.m116, title));
    ObservatoryUtils.setViewSkin(type, imgBg);
    boxBuff.clickHandler = () => gameHooks.showTips(Language.m118);
    const stages = this.stagesOf(refMgr);
    // Hide all cells first; the loop below shows only those that have a stage.
    for (const stage of Object.values(this.levels)) stage.visible = false;
    // A place such as "120#340" becomes [120, 340].
    const points = ObservatoryUtils.getLevelCoordinate(type).map((place) => place.split('#').map(Number));
    for (const [i, stage] of stages.entries()) {
      // A stage without a place lands at 0, 0.
      const [x = 0, y = 0] = points[i] ?? [];
      const cell = this.levelOf(stage);
      cell.visible = true;
      cell.pos(x, y);
    }
    // Leaving out the first stage gives one round per line, with i as the index of its starting
    // point.
    this.threads = stages.slice(1).map((_, i) => {
      const [[x = 0, y = 0] = [], [toX = 0, toY = 0] = []] = [points[i], points[i + 1]];
      const thread = boxLines.addChild(new Image());
      // From (100, 200) to (400, 600) the length is hypot(300, 400) = 500. The line starts at the
      // first point and is turned towards the second.
      thread.size(Math.hypot(toX - x, toY - y), THREAD).pos(x, y);
      // Centres the thickness on the starting point, so that the turned line runs through the
      // middle of both points.
      thread.anchorY = 0.5;
      thread.rotation = getAngle3({ x, y }, { x: toX, y: toY });
      return thread;
    });
  }

  private get levels(): Readonly<Record<string, ObservatoryLevelItem>> {
    const { level1, level2, level3, level4, level5, level6, level7 } = this.ui;
    return { level1, level2, level3, level4, level5, level6, level7 };
  }
  /** Returns the stages to show. The map has room for seven; further stages are left out. */
  private readonly stagesOf = (refMgr: ObservatoryRefMgr): readonly ObservatoryStage[] =>
    refMgr.getStageRefs().slice(0, Object.keys(this.levels).length);
  /**
   * The cell is chosen by `sort`, not by list position: a `sort` of 3 gives `level3`. Shown stages
   * therefore need a different `sort` each, from 1 to 7.
   */
  private readonly levelOf = ({ sort }: ObservatoryStage): ObservatoryLevelItem => this.levels[`level${sort}`]!;

  protected override show(record: ObservatoryVO): void {
    const { activityId, refMgr } = record;
    const stages = this.stagesOf(refMgr);
    for (const [i, stage] of stages.entries()) {
      const cell = this.levelOf(stage);
      // Set before `dataSource`, so that the cell already knows its activity when it receives the
      // stage.
      cell.activityId = activityId;
      cell.dataSource = stage;
      // The last stage has no line after it, so this is undefined there.
      const thread = this.threads[i];
      if (thread)
        thread.skin = record.getStageInfo(stage.refId)?.passed
          ? 'ui/observatory/thread-lit.png'
          : 'ui/observatory/thread-dim.png';
    }
    showFreeAttempts(this.ui, record);
    this.showBuff(record);
  }

  /** Shows today's astrology bonus, with a countdown to midnight. */
  private showBuff({ addition }: ObservatoryVO): void {
    const { boxBuff, imgBuff, lblBuff, lblBuffTime } = this.ui;
    boxBuff.visible = addition !== 0;
    if (!addition) return;
    imgBuff.skin = astrologyBonusIcon(addition);
    lblBuff.text = `${formatAstrologyBonus(addition)}%`;
    countdown(
      boxBuff,
      TimerUtils.getNowZeroPoint() + Day,
      (left) => {
        lblBuffTime.text = TimerUtils.leftTime(left);
      },
      () => {
        // Hides the box directly, without waiting for the record to change.
        boxBuff.visible = false;
      },
    );
  }
}
