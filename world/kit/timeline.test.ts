import { expect, it, vi } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { ChatChannel } from '#protocol/net';
import { DAY, HOUR, MINUTE } from '../Clock';
import { setUpPlayer } from '../testing/setUpPlayer';
import { chatLinesOf } from './chat';
import { addGuildMember, guildsOnServer } from './guilds';
import { defineDelayedCall, defineRepeatingEvent } from './timeline';

const game = setUpPlayer();
const told: string[] = [];
const tell = (what: string): void =>
  void told.push(`${new Date(game.world.clock.now() + 8 * HOUR).toISOString().slice(5, 16)} ${what}`);

const echo = defineDelayedCall('test echo', (_, what: string) => tell(what));
defineRepeatingEvent('test bell', { every: 6 * HOUR }, (elder) => {
  if (elder.record.serverId !== game.player?.record.serverId) return;
  tell('bell');
  echo(elder, 'echo', HOUR);
});
defineRepeatingEvent('test year', { every: 2 * DAY, at: HOUR, reach: Number.POSITIVE_INFINITY }, () => tell('debt'));

it('runs missed events in order, as far back as each event allows', () => {
  told.length = 0;
  echo(game.player, 'promise', 2 * HOUR);
  game.clock.leap(4 * DAY + 3 * HOUR);
  expect(told).toEqual([
    '06-01T14:00 promise',
    '06-02T01:00 debt',
    '06-04T01:00 debt',
    '06-04T18:00 bell',
    '06-04T19:00 echo',
    '06-05T00:00 bell',
    '06-05T01:00 echo',
    '06-05T06:00 bell',
    '06-05T07:00 echo',
    '06-05T12:00 bell',
    '06-05T13:00 echo',
  ]);
});

it("continues regular events after the machine's clock was set back", async () => {
  const { client, clock, player } = game;
  const resetDaily = vi.fn();
  clock.each('day', resetDaily);
  clock.leap(30 * DAY);
  echo(player, 'promise', HOUR);
  clock.leap(-30 * DAY);
  await client.send(CmdCode.ItemList);
  expect(told).toContain('06-01T12:00 promise');
  told.length = 0;
  resetDaily.mockClear();
  clock.leap(12 * HOUR);
  expect(told).toContain('06-01T18:00 bell');
  expect(resetDaily).toHaveBeenCalledOnce();
});

it('lets bots chat while the player is away', async () => {
  const { client, clock, player } = game;
  addGuildMember(guildsOnServer(player)[0]!, player);
  clock.leap(22 * HOUR);
  for (const channel of [ChatChannel.World, ChatChannel.Guild]) {
    const lines = chatLinesOf(player, channel);
    const times = lines.map(({ sendTime }) => sendTime);
    expect(times).toEqual([...times].sort((a, b) => a - b));
    expect(clock.now() - times.at(-1)!).toBeLessThan(3 * HOUR);
    const repeated = lines.filter(({ msg }, i) => msg === lines[i - 1]?.msg);
    expect([lines.length > 10, repeated]).toEqual([true, []]);
    const answered = lines.filter(
      ({ sendTime, sender }, i) =>
        i > 0 && sendTime - times[i - 1]! < 2 * MINUTE && sender!.playerId !== lines[i - 1]!.sender!.playerId,
    );
    expect(answered.length).toBeGreaterThan(lines.length / 3);
    const { lastReadInfos } = await client.send(CmdCode.GetChat, { channel });
    expect(lastReadInfos[0]!.notReadCount).toBeLessThan(5);
  }
});
