import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { DAY, HOUR } from '#world/Clock';
import { DIAMONDS, owned } from '#world/kit/goods';
import { newPlayer } from '#world/testing/newPlayer';

const game = newPlayer();

it('pays an attachment once, and deletes only what holds nothing any more', async () => {
  const { email } = await game.client.send(CmdCode.EmailList, {});
  const gift = email.find(({ attachment }) => attachment)!;
  const before = owned(game.player, DIAMONDS);
  await expect(game.client.send(CmdCode.EmailDelete, { emailId: gift.emailId })).rejects.toBeDefined();
  await game.client.send(CmdCode.EmailReceive, { emailId: gift.emailId });
  await expect(game.client.send(CmdCode.EmailReceive, { emailId: gift.emailId })).rejects.toBeDefined();
  expect(owned(game.player, DIAMONDS) - before).toBe(50);
  const { deleteIds } = await game.client.send(CmdCode.EmailDelete, {});
  expect(deleteIds).toEqual([gift.emailId]);
});

it('pays all attachments once, also to who asks for all again', async () => {
  const before = owned(game.player, DIAMONDS);
  const { receiveIds } = await game.client.send(CmdCode.EmailReceive, {});
  expect([receiveIds.length, owned(game.player, DIAMONDS) - before]).toEqual([5, 50]);
  expect((await game.client.send(CmdCode.EmailReceive, {})).receiveIds).toEqual([]);
  expect(owned(game.player, DIAMONDS) - before).toBe(50);
});

it('brings one letter each morning, and takes away what has expired', async () => {
  const letters = async () => (await game.client.send(CmdCode.EmailList, {})).email.length;
  game.clock.advance(HOUR);
  expect(await letters()).toBe(4);
  game.clock.advance(DAY);
  expect(await letters()).toBe(5);
  game.clock.advance(HOUR);
  expect(await letters()).toBe(5);
});
