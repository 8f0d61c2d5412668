import { pictureOf } from '#assets/art/catalogue';
import type { NodeDescription } from '#engine/scene/description';
import { expandScene, readScenes } from '../ui/scenes';
import type { Obstacle } from './ground';

/** Finds the obstacles in a scene: all nodes whose name matches `names`, with their position and displayed size. */
export function findObstacles(scene: string, names: RegExp): Obstacle[] {
  const description = expandScene(readScenes(), scene);
  return description ? findObstaclesIn(description, names) : [];
}

function findObstaclesIn({ props = {}, children = [] }: NodeDescription, names: RegExp, left = 0, top = 0): Obstacle[] {
  const value = (name: string): number => Number(props[name] ?? 0);
  const [x, y] = [left + value('x'), top + value('y')];
  if (names.test(String(props.name ?? props.var ?? ''))) {
    const picture = typeof props.skin === 'string' ? pictureOf(props.skin) : { width: 0, height: 0 };
    return [{ x, y, width: value('width') || picture.width, height: value('height') || picture.height }];
  }
  return children.flatMap((child) => findObstaclesIn(child, names, x, y));
}
