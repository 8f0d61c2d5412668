import { tween } from '#engine/Tween';
import { Markup } from '#engine/text/markup';
import { typeWriter } from '#kit/effect/typeWriter';
import { GuideDialogUI } from '#ui/guide/GuideDialog';

const FADE_MS = 100;
const MIN_BOX_HEIGHT = 156;
/** Sum of the spaces above and below the text, in pixels. */
const PADDING = 60;
/**
 * Portrait of the speaker. Set only with the first text: its atlas is large, and loading it earlier would delay the
 * opening animation.
 */
const PORTRAIT = 'ui/kit/head/101.png';

/** Speech box in which 阿梨, a partner of the player, explains a step. */
export class GuideDialog extends GuideDialogUI {
  private shownText = '';
  private finishWriting: (() => void) | null = null;

  constructor() {
    super();
    Object.assign(this.htmlContent, { fontSize: 24, color: '#644b37', font: 'hky' });
  }

  /** Types out a text unless it is shown already. An empty text hides the box. */
  talk(text: string): void {
    this.visible = text !== '';
    if (text === this.shownText) return;
    this.shownText = text;
    this.imgHead.skin = PORTRAIT;
    this.finishWriting?.();
    this.finishWriting = typeWriter(this.htmlContent, Markup.ours(text));
    this.height = Math.max(MIN_BOX_HEIGHT, this.htmlContent.height + PADDING);
    this.alpha = 0;
    tween(this, { alpha: 1 }, FADE_MS);
  }
}
