import { BuildingBubbleItemUI } from '#ui/kit/map/BuildingBubbleItem';

/** Minimum height of a speech bubble, in pixels: enough for one line of text. */
export const MIN_BUBBLE_HEIGHT = 60;
const MARGIN = 20;

export function createSpeechBubble(text: string): BuildingBubbleItemUI {
  const bubble = new BuildingBubbleItemUI();
  bubble.lbContent.text = text;
  bubble.height = Math.max(bubble.lbContent.displayHeight + MARGIN, MIN_BUBBLE_HEIGHT);
  return bubble;
}
