import type { Size, XY } from '#engine/Node';
import { EGuideTipLayout } from '../enums';
import type { Rect } from '../GuideUtils';

const { Top, Right, Left, ScreenTop, ScreenCenter, ScreenBottom, ScreenTopCenter, ScreenBottomCenter } =
  EGuideTipLayout;
/** Minimum distance in pixels between the text and the edges of the screen. */
const MARGIN = 8;

/** Calculates the position of a guide step's text: beside the control, or fixed on the screen. */
export function tipPosition(layout: EGuideTipLayout, { x, y, width, height }: Rect, tip: Size, screen: Size): XY {
  const middle = (screen.width - tip.width) / 2;
  const fixed: Partial<Record<EGuideTipLayout, number>> = {
    [ScreenTop]: 30,
    [ScreenTopCenter]: 180,
    [ScreenCenter]: (screen.height - tip.height) / 2,
    [ScreenBottomCenter]: screen.height - tip.height - 330,
    [ScreenBottom]: screen.height - tip.height - 50,
  };
  const top = fixed[layout];
  if (top !== undefined) return { x: middle, y: top };
  const beside = y + height / 2 - tip.height / 2;
  const around: Partial<Record<EGuideTipLayout, XY>> = {
    [Top]: { x: x + width / 2 - 55 - tip.width / 2, y: y - 40 - tip.height },
    [Right]: { x: x + width, y: beside },
    [Left]: { x: x - tip.width, y: beside },
  };
  const place = around[layout] ?? { x: x + width / 2 - tip.width / 2, y: y + height + 130 };
  const within = (at: number, room: number): number => Math.max(MARGIN, Math.min(at, room - MARGIN));
  return { x: within(place.x, screen.width - tip.width), y: within(place.y, screen.height - tip.height) };
}
