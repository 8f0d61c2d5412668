import { BuildingBubbleItemUI } from '#ui/kit/map/BuildingBubbleItem';

/** Of a bubble with one line. Its picture hangs above its own place. */
export const BUBBLE_HEIGHT = 60;
const MARGIN = 20;

/** What somebody says. The bubble grows with it. */
export function speechBubble(text: string): BuildingBubbleItemUI {
  const bubble = new BuildingBubbleItemUI();
  bubble.lbContent.text = text;
  bubble.height = Math.max(bubble.lbContent.displayHeight + MARGIN, BUBBLE_HEIGHT);
  return bubble;
}
