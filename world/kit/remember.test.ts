import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { setUpPlayer } from '../testing/setUpPlayer';
import { definePlayerState, defineServerState } from './defineState';
import { DIAMONDS } from './goods';
import { botsOf } from './people';

const garden = definePlayerState(
  'test garden',
  () => ({ beds: 1, water: 5 }),
  ({ record }) => ({ beds: record.level }),
);
const fountain = defineServerState('test fountain', () => ({ coins: 0 }));

const game = setUpPlayer();

it('fills fields that are missing in an older save with their initial value', async () => {
  game.player.record.features['test garden'] = { beds: 3 };
  expect(garden(game.player)).toEqual({ beds: 3, water: 5 });
  garden(game.player).water--;
  expect(game.player.record.features['test garden']).toEqual({ beds: 3, water: 4 });

  // Save from a version that didn't count name changes yet. The next name change must be free of charge, since the
  // player has no diamonds.
  game.player.record.features.person = { declaration: '早' };
  game.player.record.items[DIAMONDS] = 0;
  await game.client.send(CmdCode.PlayerRename, { nickname: '', newNickname: '小满', isCheckNickname: true });
  expect(game.player.record.nickname).toBe('小满');
});

it('rejects two saved states with the same name', () => {
  expect(() => definePlayerState('test garden', () => ({}))).toThrow('test garden');
  expect(() => defineServerState('test garden', () => ({}))).toThrow('test garden');
});

it('gives bots initial progress that fits their level', () => {
  const [strongest, next] = botsOf(game.player);
  expect([garden(strongest!), garden(next!)]).toEqual([
    { beds: 30, water: 5 },
    { beds: 29, water: 5 },
  ]);
  fountain(game.player).coins++;
  expect(fountain(strongest!).coins).toBe(1);
  expect(fountain(game.world.createRole('b', 127)).coins).toBe(0);
});
