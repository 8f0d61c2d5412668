import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { DIAMONDS, owned } from '../kit/goods';
import { newPlayer } from '../testing/newPlayer';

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
