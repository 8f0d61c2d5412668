import { expect, it, vi } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { DAY, HOUR } from '#world/Clock';
import { DIAMONDS, ownedCount } from '#world/kit/goods';
import { Client } from '#world/testing/Client';
import { setUpPlayer } from '#world/testing/setUpPlayer';
import { sendMail } from './email';

const game = setUpPlayer();

it('deletes no in-game mails with unclaimed attachments', async () => {
  const { email } = await game.client.send(CmdCode.EmailList, {});
  const gift = email.find(({ attachment }) => attachment)!;
  const before = ownedCount(game.player, DIAMONDS);
  await expect(game.client.send(CmdCode.EmailDelete, { emailId: gift.emailId })).rejects.toBeDefined();
  await game.client.send(CmdCode.EmailReceive, { emailId: gift.emailId });
  await expect(game.client.send(CmdCode.EmailReceive, { emailId: gift.emailId })).rejects.toBeDefined();
  expect(ownedCount(game.player, DIAMONDS) - before).toBe(50);
  const { deleteIds } = await game.client.send(CmdCode.EmailDelete, {});
  expect(deleteIds).toEqual([gift.emailId]);
});

it('grants the attachments of all mails only once', async () => {
  const before = ownedCount(game.player, DIAMONDS);
  const { receiveIds } = await game.client.send(CmdCode.EmailReceive, {});
  expect([receiveIds.length, ownedCount(game.player, DIAMONDS) - before]).toEqual([5, 50]);
  expect((await game.client.send(CmdCode.EmailReceive, {})).receiveIds).toEqual([]);
  expect(ownedCount(game.player, DIAMONDS) - before).toBe(50);
});

it('sends an in-game mail every morning', async () => {
  const letters = async () => (await game.client.send(CmdCode.EmailList, {})).email.length;
  game.clock.advance(HOUR);
  expect(await letters()).toBe(4);
  game.clock.advance(DAY);
  expect(await letters()).toBe(5);
  game.clock.advance(HOUR);
  expect(await letters()).toBe(5);
});

it('gives players a week to claim old attachments after a long absence', async () => {
  const { clock, player, world } = game;
  game.client.socket.close();
  await vi.waitFor(() => expect(player.isOnline).toBe(false));
  clock.leap(DAY);
  sendMail(player, 1, 'soon', '', '1_100002_20');
  clock.leap(45 * DAY);
  const client = await Client.login(world, 'a', { isNew: false });
  const titles = async () => (await client.send(CmdCode.EmailList, {})).email.map(({ title }) => title);
  const kept = ['梅街开市贺礼', '一点茶点', 'soon'];
  expect(await titles()).toEqual(expect.arrayContaining(kept));
  clock.leap(7 * DAY);
  for (const title of kept) expect(await titles()).not.toContain(title);
});
