import { Animation } from '#engine/ani/Animation';
import { clock } from '#engine/Clock';
import { loader } from '#engine/load/Loader';
import type { Node } from '#engine/Node';
import { tween } from '#engine/Tween';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { longToNumber } from '#framework/util/longToNumber';
import { view } from '#framework/view/view';
import { ResLoading } from '#kit/loading/ResLoading';
import { CmdClothingStageBattleInfo, type CmdGuildNoctivagantClothingBattleRspMsg } from '#protocol/net';
import { GuildNoctivagantDressResultViewUI } from '#ui/guildNoctivagant/GuildNoctivagantDressResultView';
import { DressHelper } from '../../dress/DressHelper';
import type { DressResultScoreItem } from '../../dress/view/item/DressResultScoreItem';
import { sealFor } from '../grades';

const [LIGHT, GATHERING] = ['ani/dress/score/juqi1.ani', 'ani/dress/score/juqi2.ani'] as const;
const FRAME_MS = 83;
const [FIRST_MS, POP_MS, HOLD_MS, FADE_MS] = [50, 200, 500, 500] as const;
const CROWN = { x: 375, y: 430 };
/** Above the ground and its lamp. */
const BACKGROUND_AT = 3;

/** What the jury thinks of tonight's outfit: scores rise around her, and are added up. */
export class GuildNoctivagantDressResultView extends view(
  GuildNoctivagantDressResultViewUI,
)<CmdGuildNoctivagantClothingBattleRspMsg> {
  private isLoading = false;

  private get cells(): readonly DressResultScoreItem[] {
    const { itemScore0, itemScore1, itemScore2, itemScore3, itemScore4, itemScore5 } = this.ui;
    return [itemScore0, itemScore1, itemScore2, itemScore3, itemScore4, itemScore5];
  }
  private get scores() {
    return this.args.scoreInfo.slice(0, this.cells.length);
  }

  protected override onInitUI(): void {
    const { ui, args, scores } = this;
    for (const cell of this.cells) cell.visible = false;
    const total = scores.reduce((sum, { score }) => sum + longToNumber(score), 0);
    ui.boxScore.setData(new CmdClothingStageBattleInfo({ star: 1, scoreInfo: scores }), () => {
      ui.boxUI.visible = true;
    });
    ui.boxScore.img.skin = sealFor(total);
    ui.boxScore.alpha = 0;
    ui.boxUI.visible = false;
    const goOn = (): void => {
      this.destroy();
      AppFacade.it.tell(NotifyName.Noctivagant_Play_Left_To_Right);
    };
    ui.boxUI.on('click', this, goOn);
    DressHelper.putModelWithClothes(ui.boxAvatar, args.clothingRefId, () => {
      this.setFemaleBg(args.clothingRefId, BACKGROUND_AT);
    });
    this.load();
  }

  /** Without its lights, the verdict still comes. */
  private load(): void {
    this.isLoading = true;
    ResLoading.it.show();
    loader.load([LIGHT, GATHERING], { type: 'ani' }, (isComplete: boolean) => {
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
    const { scores } = this;
    const bubbles = this.cells.slice(0, scores.length);
    for (const [i, bubble] of bubbles.entries()) {
      bubble.setData(scores[i]!);
      bubble.addEffect();
      bubble.visible = true;
      Object.assign(bubble, { scaleX: 0, scaleY: 0, alpha: 0 });
      tween(bubble, { scaleX: 1, scaleY: 1, alpha: 1 }, POP_MS, { delay: FIRST_MS + POP_MS * i });
    }
    clock.once(2 * FIRST_MS + POP_MS * bubbles.length + HOLD_MS, this, () => {
      for (const bubble of bubbles) {
        this.play(LIGHT, bubble).scale(2);
        bubble.destroy();
      }
      this.play(GATHERING, CROWN).blend = 'lighter';
      this.showScores();
    });
  }

  private play(path: string, { x, y }: Node | typeof CROWN): Animation {
    const animation = this.ui.boxBar.addChild(new Animation()).pos(x, y);
    animation.interval = FRAME_MS;
    animation.load(path);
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
