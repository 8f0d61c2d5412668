import { type Art, art, group } from '../svg';

/** The shops' maps. */
export const SIZE = { width: 3456, height: 1728 };

/** Drawn at half size: the scene stretches it, and nobody looks for fine lines on a floor. */
export const scene = (body: string): Art =>
  art(SIZE.width / 2, SIZE.height / 2, group(group(body, { x: SIZE.width / 2 }), { scale: 0.5 }));
