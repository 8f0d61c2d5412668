import { BuildingBubbleItemUI } from '#ui/kit/map/BuildingBubbleItem';

/**
 * Height of a bubble with one line. The picture lies above the node's position: move the node up by any extra height.
 */
export const MIN_BUBBLE_HEIGHT = 60;
const MARGIN = 20;

export function createSpeechBubble(text: string): BuildingBubbleItemUI {
  const bubble = new BuildingBubbleItemUI();
  bubble.lbContent.text = text;
  bubble.height = Math.max(bubble.lbContent.displayHeight + MARGIN, MIN_BUBBLE_HEIGHT);
  return bubble;
}
