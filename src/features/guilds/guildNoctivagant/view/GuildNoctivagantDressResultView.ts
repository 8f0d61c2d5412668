import type { Animation } from '#engine/ani/Animation';
import { clock } from '#engine/Clock';
import { loader } from '#engine/load/Loader';
import type { XY } from '#engine/Node';
import { tween } from '#engine/Tween';
import { DressHelper } from '#features/wardrobe/dress/DressHelper';
import {
  addScoreAnimation,
  BUBBLE_LIGHT_ANIMATION,
  GATHERING_ANIMATION,
  scoreBubblesOf,
  showScoreBubbles,
  TREE_CROWN,
} from '#features/wardrobe/dress/view/scoreLights';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { longToNumber } from '#framework/util/longToNumber';
import { view } from '#framework/view/view';
import { ResLoading } from '#kit/loading/ResLoading';
import { CmdClothingStageBattleInfo, type CmdGuildNoctivagantClothingBattleRspMsg } from '#protocol/net';
import { GuildNoctivagantDressResultViewUI } from '#ui/guildNoctivagant/GuildNoctivagantDressResultView';
import { scoreSealPath } from '../grades';

const FADE_MS = 500;
/**
 * Index at which the outfit's backdrop is inserted among the view's children: above the ground and its lamp, behind the
 * figure.
 */
const BACKDROP_INDEX = 3;

/** Shows the scores of the player's outfit in the guild patrol: they rise as bubbles and add up to the total. */
export class GuildNoctivagantDressResultView extends view(
  GuildNoctivagantDressResultViewUI,
)<CmdGuildNoctivagantClothingBattleRspMsg> {
  protected override _atlasNames = [BUBBLE_LIGHT_ANIMATION, GATHERING_ANIMATION];
  private isLoading = false;

  private get scores() {
    return this.args.scoreInfo.slice(0, scoreBubblesOf(this.ui).length);
  }

  protected override onInitUI(): void {
    const { ui, args, scores } = this;
    for (const cell of scoreBubblesOf(ui)) cell.visible = false;
    const total = scores.reduce((sum, { score }) => sum + longToNumber(score), 0);
    ui.boxScore.setData(new CmdClothingStageBattleInfo({ star: 1, scoreInfo: scores }), () => {
      ui.boxUI.visible = true;
    });
    ui.boxScore.img.skin = scoreSealPath(total);
    ui.boxScore.alpha = 0;
    ui.boxUI.visible = false;
    const goOn = (): void => {
      this.destroy();
      AppFacade.it.tell(NotifyName.Noctivagant_Play_Left_To_Right);
    };
    ui.boxUI.on('click', this, goOn);
    DressHelper.putModelWithClothes(ui.boxAvatar, args.clothingRefId, () => {
      this.setFemaleBg(args.clothingRefId, BACKDROP_INDEX);
    });
    this.load();
  }

  /** Loads the light animations. If that fails, the scores appear without them. */
  private load(): void {
    this.isLoading = true;
    ResLoading.it.show();
    loader.load([BUBBLE_LIGHT_ANIMATION, GATHERING_ANIMATION], { type: 'ani' }, (isComplete: boolean) => {
      if (!this.isLoading) return;
      this.endLoading();
      if (isComplete && this.scores.length > 0) this.showBubbles();
      else this.showScores();
    });
  }

  private endLoading(): void {
    if (this.isLoading) ResLoading.it.hide();
    this.isLoading = false;
  }

  private showBubbles(): void {
    const bubbles = showScoreBubbles(this, scoreBubblesOf(this.ui), this.scores, () => {
      for (const bubble of bubbles) {
        this.play(BUBBLE_LIGHT_ANIMATION, bubble).scale(2);
        bubble.destroy();
      }
      this.play(GATHERING_ANIMATION, TREE_CROWN).blend = 'lighter';
      this.showScores();
    });
  }

  private play(path: string, at: XY): Animation {
    const animation = addScoreAnimation(path, this.ui.boxBar, at);
    animation.once('complete', this, () => animation.destroy());
    animation.play(0, false);
    return animation;
  }

  private showScores(): void {
    const { boxScore } = this.ui;
    tween(boxScore, { alpha: 1 }, FADE_MS, { done: () => boxScore.showScoreAnimation() });
  }

  protected override onClose(): void {
    this.endLoading();
    clock.clearAll(this);
  }
}
