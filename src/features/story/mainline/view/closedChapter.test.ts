import { expect, it } from 'vitest';
import { MainlineProxy } from '#features/story/mainline/MainlineProxy';
import { driver } from '#tests/driver/headless';
import { backTo, play, reads } from '#tests/driver/play';
import { grant, RENOWN } from '#world/kit/goods';

const { player } = await play((world) => {
  world.events.prependListener('created', ({ record }) => {
    record.level = 7;
    // The second chapter asks for level 8.
    record.features.story = { stage: 201 };
  });
});

it('opens a chapter on the page that showed what her level lacks', async () => {
  await driver.open('MainlineChapterView');
  await reads('listLevel/0/lbRenown', '0');
  grant(player, [{ id: RENOWN, count: 100 }]);
  await reads('listLevel/0/lbRenown', '100');
  grant(player, [{ id: RENOWN, count: 3000 }]);
  await driver.until(() => MainlineProxy.re.chapterUnlock().unlock);
  await backTo('MainlineChapterView');
  expect(await driver.text('listLevel/0/listDesc')).not.toBe('');
});
