import { expect, it, vi } from 'vitest';
import { clock } from '#engine/Clock';
import { loader } from '#engine/load/Loader';
import { stage } from '#engine/Stage';
import { Box } from '#engine/ui/Box';
import { Image } from '#engine/ui/Image';
import { List } from '#engine/ui/List';
import { RoofsScript } from './RoofsScript';

vi.spyOn(loader, 'loadTexture').mockImplementation(() => {});

class Row extends Image {
  constructor() {
    super();
    this.size(690, 130);
  }
}

it('shows the roofs below a short list and hides them when the list grows', () => {
  const sheet = stage.addChild(new Box()).size(726, 1000);
  sheet.addChild(new Image()).size(726, 1000);
  const list = sheet.addChild(new Box()).addChild(new List()).size(700, 1000);
  list.itemRender = Row;
  sheet.addScript(RoofsScript);
  /** Visible height of the roofs; 0 if they are hidden. */
  const roofs = (rows: number): number => {
    list.array = Array.from({ length: rows }, (_, i) => i);
    for (let frame = 0; frame < 20; frame++) clock.step(50);
    const [, seen] = sheet.children;
    return seen !== list.parent && seen!.visible ? seen!.height : 0;
  };
  expect([0, 2, 5, 7, 50, 1].map(roofs)).toEqual([420, 420, 360, 0, 0, 420]);
  sheet.destroy();
});
