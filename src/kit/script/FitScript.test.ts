import { expect, it } from 'vitest';
import { stage } from '#engine/Stage';
import { Box } from '#engine/ui/Box';
import { FitScript } from './FitScript';

it('scales a node down to the height of its parent, but never up', () => {
  const room = stage.addChild(new Box());
  const picture = room.addChild(new Box());
  room.size(700, 400);
  picture.size(600, 800);
  picture.addScript(FitScript);
  const scales = [400, 600, 1000].map((height) => {
    room.height = height;
    return picture.scaleY;
  });
  expect(scales).toEqual([0.5, 0.75, 1]);
  room.destroy();
});
