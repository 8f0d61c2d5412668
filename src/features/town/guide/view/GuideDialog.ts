import { tween } from '#engine/Tween';
import { Markup } from '#engine/text/markup';
import { typeWriter } from '#kit/effect/typeWriter';
import { GuideDialogUI } from '#ui/guide/GuideDialog';

const FADE_MS = 100;
const LEAST_HEIGHT = 156;
/** Above and below the words. */
const AROUND = 60;
/** Its atlas is large, and comes when she first speaks: the film's pictures are needed before. */
const FACE = 'ui/kit/head/101.png';

/** What 阿梨 from next door says to a step. */
export class GuideDialog extends GuideDialogUI {
  private said = '';
  private finishWriting: (() => void) | null = null;

  constructor() {
    super();
    Object.assign(this.htmlContent, { fontSize: 24, color: '#644b37', font: 'hky' });
  }

  /** Says it once; nothing to be silent. */
  talk(text: string): void {
    this.visible = text !== '';
    if (text === this.said) return;
    this.said = text;
    this.imgHead.skin = FACE;
    this.finishWriting?.();
    this.finishWriting = typeWriter(this.htmlContent, Markup.ours(text));
    this.height = Math.max(LEAST_HEIGHT, this.htmlContent.height + AROUND);
    this.alpha = 0;
    tween(this, { alpha: 1 }, FADE_MS);
  }
}
