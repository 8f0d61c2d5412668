import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { setUpPlayer } from '#world/testing/setUpPlayer';
import { rewardsByCode } from './codes';

const game = setUpPlayer();

it('accepts a gift code in capital or small letters, but only once', async () => {
  rewardsByCode.Spring27 = '1_100002_50';
  try {
    await game.client.send(CmdCode.PlayerUseCdKey, { cdkey: ' spring27' });
    expect(await game.client.refuses(CmdCode.PlayerUseCdKey, { cdkey: 'SPRING27' })).toBe(true);
    const { email } = await game.client.send(CmdCode.EmailList, {});
    expect(email.map(({ attachment }) => attachment)).toContain('1_100002_50');
  } finally {
    delete rewardsByCode.Spring27;
  }
});
