import { expect, it, vi } from 'vitest';
import { clock } from '#engine/Clock';
import { loader } from '#engine/load/Loader';
import { stage } from '#engine/Stage';
import { Box } from '#engine/ui/Box';
import { Image } from '#engine/ui/Image';
import { Hour, Minute } from '#framework/constants';
import { TimerManager } from '#framework/time/TimerManager';
import { DayOrEveningPictures } from './DayOrEveningPictures';

vi.spyOn(loader, 'loadTexture').mockImplementation(() => {});

const at = (hour: number): void => TimerManager.instance.syncTime(Date.UTC(2026, 5, 1) + (hour - 8) * Hour);

it.each([
  ['morning', 6, 'shop.png'],
  ['late afternoon', 17.9, 'shop.png'],
  ['evening', 18, 'shop-evening.png'],
  ['small hours', 5.9, 'shop-evening.png'],
])('shows the street picture for the %s (hour %d): %s', (_, hour, skin) => {
  at(hour);
  const picture = new Image();
  new Box().addScript(DayOrEveningPictures).show(picture, 'shop.png');
  expect(picture.skin).toBe(skin);
});

it('switches to evening pictures only while the street is visible', () => {
  at(17);
  const street = stage.addChild(new Box());
  const picture = street.addChild(new Image());
  street.addScript(DayOrEveningPictures).show(picture, 'shop.png');
  street.visible = false;
  clock.step(2 * Hour);
  expect(picture.skin).toBe('shop.png');
  street.visible = true;
  clock.step(Minute);
  expect(picture.skin).toBe('shop-evening.png');
  street.destroy();
});
