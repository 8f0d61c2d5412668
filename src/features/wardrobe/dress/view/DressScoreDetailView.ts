import { ease } from '#engine/ease';
import { clearTweens, tweenFrom } from '#engine/Tween';
import { longToNumber } from '#framework/util/longToNumber';
import type { CmdClothingStageBattleInfo } from '#protocol/net';
import { DressScoreDetailViewUI } from '#ui/dress/DressScoreDetailView';
import { DressUtil } from '../DressUtil';

/** Pictures of the rating, by number of stars from 0 to 3. */
const RATINGS = [
  'ui/dress/suit/fontui_suit_img_score_04.png',
  'ui/dress/suit/fontui_suit_img_score_03.png',
  'ui/dress/suit/fontui_suit_img_score_02.png',
  'ui/dress/suit/fontui_suit_img_score_01.png',
] as const;
const LINE_MS = 300;
/** Distance in pixels that each line slides in from the left. */
const FROM_LEFT = 200;

/** Lists an outfit's score in each style, and the total. */
export class DressScoreDetailView extends DressScoreDetailViewUI {
  private ended: (() => void) | null = null;
  private isFilled = false;

  private readonly restingX = this.lines.map(({ x }) => x);

  private get lines() {
    return [this.txtScore0, this.txtScore1, this.txtScore2, this.txtScore3, this.txtScore4, this.txtScore5];
  }

  /** Sets the scores and the callback for the end of the animation. Later calls are ignored. */
  setData({ star, scoreInfo }: CmdClothingStageBattleInfo, ended: () => void): void {
    if (this.isFilled) return;
    this.isFilled = true;
    this.ended = ended;
    this.img.skin = RATINGS[star] ?? '';
    this.gray = star === 0;
    for (const [i, line] of this.lines.entries()) {
      const info = scoreInfo[i];
      line.text = info ? `${DressUtil.getStyleRefById([info.styleRefId])[0]?.name}:${info.score}` : '';
      line.visible = false;
    }
    this.txtTotalScore.text = `${scoreInfo.reduce((sum, { score }) => sum + longToNumber(score), 0)}`;
    this.boxTotalScore.visible = false;
  }

  showScoreAnimation(): void {
    const { lines, boxTotalScore } = this;
    const showTotal = (): void => {
      boxTotalScore.visible = true;
      tweenFrom(boxTotalScore, { scaleX: 3, scaleY: 3, alpha: 0 }, LINE_MS, {
        ease: ease.backOut,
        done: () => this.end(),
      });
    };
    const showLine = (index: number): void => {
      const line = lines[index];
      if (!line) {
        showTotal();
        return;
      }
      line.visible = true;
      tweenFrom(line, { x: line.x - FROM_LEFT, alpha: 0 }, LINE_MS, {
        ease: ease.cubicOut,
        done: () => showLine(index + 1),
      });
    };
    showLine(0);
  }

  /** Shows all scores without animation. Stops the animation if it is running. */
  showAllScore(): void {
    const { lines, boxTotalScore } = this;
    for (const [i, line] of lines.entries()) {
      clearTweens(line);
      Object.assign(line, { x: this.restingX[i], alpha: 1, visible: true });
    }
    clearTweens(boxTotalScore);
    Object.assign(boxTotalScore, { scaleX: 1, scaleY: 1, alpha: 1, visible: true });
    this.end();
  }

  private end(): void {
    const { ended } = this;
    this.ended = null;
    ended?.();
  }
}
