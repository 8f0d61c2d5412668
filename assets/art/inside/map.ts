import { type Art, art, group } from '../svg';

/** Size at which scenes show the pictures of a shop's room and its surroundings, in pixels. */
export const SHOP_MAP_SIZE = { width: 3456, height: 1728 };

/** Creates the picture of a shop's room or surroundings, at half size. The scene scales the picture up. */
export const shopMap = (body: string): Art =>
  art(
    SHOP_MAP_SIZE.width / 2,
    SHOP_MAP_SIZE.height / 2,
    group(group(body, { x: SHOP_MAP_SIZE.width / 2 }), { scale: 0.5 }),
  );
