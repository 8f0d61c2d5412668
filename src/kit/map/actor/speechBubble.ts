import { BuildingBubbleItemUI } from '#ui/kit/map/BuildingBubbleItem';

/** Height of a speech bubble with one line of text, in pixels. Move taller bubbles up by the difference. */
export const MIN_BUBBLE_HEIGHT = 60;
const MARGIN = 20;

export function createSpeechBubble(text: string): BuildingBubbleItemUI {
  const bubble = new BuildingBubbleItemUI();
  bubble.lbContent.text = text;
  bubble.height = Math.max(bubble.lbContent.displayHeight + MARGIN, MIN_BUBBLE_HEIGHT);
  return bubble;
}
