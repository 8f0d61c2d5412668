import { expect, it } from 'vitest';
import { MainlineProxy } from '#features/story/mainline/MainlineProxy';
import { StageRefMgr } from '#features/story/mainline/MainlineRefs';
import { ChapterBanner } from '#features/story/mainline/view/ChapterBanner';
import { MainlineLevelItem } from '#features/story/mainline/view/item/MainlineLevelItem';
import { driver } from '#tests/driver/headless';
import { closeViewsAbove, startTestGame, waitForText } from '#tests/driver/play';
import { grant, RENOWN } from '#world/kit/goods';

const { player } = await startTestGame((world) => {
  world.events.prependListener('created', ({ record }) => {
    record.level = 7;
    // Start at the second chapter, which requires player level 8.
    record.features.story = { stage: 201 };
  });
});

it('shows the description of a story level once the player has unlocked the chapter', async () => {
  await driver.open('MainlineChapterView');
  await waitForText('listLevel/0/lbRenown', '0');
  grant(player, [{ id: RENOWN, count: 100 }]);
  await waitForText('listLevel/0/lbRenown', '100');
  grant(player, [{ id: RENOWN, count: 3000 }]);
  await driver.until(() => MainlineProxy.re.chapterUnlock().unlock);
  await closeViewsAbove('MainlineChapterView');
  expect(await driver.text('listLevel/0/listDesc')).not.toBe('');
});

it('cancels the banner of a new chapter when the player starts a level', () => {
  const banner = new ChapterBanner(() => {});
  banner.completed(StageRefMgr.it.getChapter(1)!.at(-1)!.stageRefId);
  expect(banner.chapter).toBe(2);
  banner.passed(true);
  banner.forget();
  // Auto-play opens no further level until `chapter` is 0.
  expect(banner.chapter).toBe(0);
  banner.clear();
});

it("never starts a column of a level's description with a punctuation mark", () => {
  const item = new MainlineLevelItem();
  for (const { stageRefId, levelDesc } of [1, 2, 3].flatMap((chapter) => StageRefMgr.it.getChapter(chapter)!)) {
    item.setData({ ...StageRefMgr.it.getStageRefById(201)!, levelDesc });
    const columns = [...(item.listDesc.array as string[])].reverse();
    expect(columns.join('').replaceAll('\n', ''), `${stageRefId}`).toBe(levelDesc);
    for (const column of columns) expect(column).not.toMatch(/^[，。？]/);
  }
});
