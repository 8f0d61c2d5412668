import { expect, it, vi } from 'vitest';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { AvatarFrameRefMgr, ChatBubbleMgr } from '#data/ref/tables/PlayerRefs';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdPlayerPersonalityType } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';

await startTestGame();

it.each([
  ['月榜前十可得', '获取方式：月榜前十可得'],
  ['', ''],
])('shows how to get a locked avatar frame, unless its description is empty: "%s"', async (desc, told) => {
  const frames = AvatarFrameRefMgr.it.getAllAvatarFrameRef();
  const { avatarFrameRefId: last } = frames.at(-1)!;
  vi.spyOn(AvatarFrameRefMgr.it, 'getAllAvatarFrameRef').mockReturnValue(frames.map((row) => ({ ...row, desc })));
  await driver.open('PlayerPersonalityView', [1, last]);
  expect(await driver.text('txtDesc')).toBe(told);
  await driver.closeView('PlayerPersonalityView');
  vi.restoreAllMocks();
});

it('shows the duration of a chat bubble that is in use', async () => {
  const [bubble] = ChatBubbleMgr.it.getAllBubbleRef();
  vi.spyOn(PlayerProxy.re, 'isWearPersonality').mockReturnValue(true);
  await driver.open('PlayerPersonalityView', [2, bubble!.chatFaceRefId]);
  expect(await driver.text('txtTime')).toBe(`${bubble!.validDays > 0 ? '限时使用' : '永久有效'} · 正在使用`);
  await driver.closeView('PlayerPersonalityView');
});

it('previews the default chat bubble if none is in use', async () => {
  GlobalData.player.setPersonality({ type: CmdPlayerPersonalityType.chatBubble, refId: 0 });
  await driver.open('PlayerPersonalityView', [2]);
  expect(ViewMgr.it.getMediator('PlayerPersonalityView')!.ui.imgBubble.skin).toBe('icon/chatBubble/130001.png');
  await driver.closeView('PlayerPersonalityView');
});
