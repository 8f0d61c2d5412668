import { type Art, art, group } from '../svg';

/** Size of the shop maps in pixels. */
export const SHOP_MAP_SIZE = { width: 3456, height: 1728 };

/** Draws a shop map at half size, which is enough for floors without fine details. The scene scales the map up. */
export const shopMap = (body: string): Art =>
  art(
    SHOP_MAP_SIZE.width / 2,
    SHOP_MAP_SIZE.height / 2,
    group(group(body, { x: SHOP_MAP_SIZE.width / 2 }), { scale: 0.5 }),
  );
