import { expect, it, vi } from 'vitest';
import { GlobalData } from '#data/player/GlobalData';
import { GuildProxy } from '#features/guilds/guild/GuildProxy';
import { chatLinkHandlers } from '#features/people/chat/links';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { SysLog } from '#framework/log/loggers';
import { GameMgr } from '#platform/procedure/GameMgr';
import { CmdCode } from '#protocol/codes';
import { CmdChatPlayer, CmdPlayerGuildPublicityType } from '#protocol/net';
import { signUp } from '#tests/driver/enter';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { returnToCity } from '#tests/driver/returnToCity';
import { DAY, MINUTE } from '#world/Clock';
import { addGuildMember, guildOf, guildsOnServer } from '#world/kit/guilds';
import { Client } from '#world/testing/Client';
import { setStartLevel } from '#world/testing/past';
import { GuildPublicityProxy } from './GuildPublicityProxy';
import { GuildPublicityState, publicityState } from './PublicityRules';

const {
  GuildPublicityType_None: none,
  GuildPublicityType_Single: single,
  GuildPublicityType_Coop: coop,
} = CmdPlayerGuildPublicityType;
const { NONE, NO_START, DOING, FINISH } = GuildPublicityState;
const { player } = await startTestGame((world) => setStartLevel(world, 15));
const { re } = GuildPublicityProxy;

it.each([
  ['task completed by the guild', 30, 30, null, FINISH],
  ['no data of the player', 5, 30, null, NONE],
  ['nothing chosen yet', 5, 30, { type: none }, NO_START],
  ['waiting for a partner', 5, 30, { type: coop }, NO_START],
  ['taking part with a partner', 5, 30, { type: coop, coopPlayer: {} }, DOING],
  ['taking part alone', 5, 30, { type: single }, DOING],
  ['unknown task', 99, undefined, { type: single }, DOING],
])("returns the player's state in the guild's publicity campaign: %s", (_, progress, goal, own, state) => {
  expect(publicityState(progress, goal, own)).toBe(state);
});

it('lets the player cancel an invitation to team up', async () => {
  addGuildMember(guildsOnServer(player)[0]!, player);
  await GuildProxy.re.sendGuildInfoReqMsg();
  await re.sendGuildPublicityInfo();
  await driver.open('GuildPublicityCooView');
  const isWaiting = () => re.hallInfos.some((one) => one.player?.playerId === player.id);
  await driver.tap('btnInvite');
  await driver.until(isWaiting);
  await driver.tap('btnCancel');
  await driver.until(() => !isWaiting());

  // The first member in the list is no longer available on the server, so choosing this member is refused.
  const first = () => re.hallInfos[0]?.player?.playerId;
  const taken = first();
  player.world.events.emit('leftGuild', player.world.players.get(taken!)!, guildOf(player)!);
  await driver.tap('GuildPublicityCooView/list/0/btnJoin');
  await driver.tap('btnConfirm');
  await driver.until(() => first() !== taken);
  await driver.closeView('GuildPublicityCooView');
});

it('pairs the player with the sender of an invitation in the chat', async () => {
  const { playerId, nickname } = re.hallInfos[0]!.player!;
  const type = eGameServerMsgRefId.guildPublicity;
  const sender = Object.assign(new CmdChatPlayer(), { playerId, playerName: '<b>花' });
  const follow = (id: number) => chatLinkHandlers.get(type)!({ type, coopPlayerId: id }, sender);
  follow(player.id);
  await driver.settle();
  expect(driver.views()).not.toContain('CommonAlertDialog');
  follow(playerId);
  await driver.sees('CommonAlertDialog');
  await driver.tap('btnConfirm');
  await driver.sees('GuildPublicityMainView');
  await driver.settle();
  expect([re.guildPublicityState, await driver.text('lbPartner')]).toEqual([DOING, nickname]);
  const before = re.progress;
  await driver.tap('btnStart');
  await driver.settle();
  expect([re.progress, re.playerGuildPublicityInfo!.freeUseCount]).toEqual([before + 1, 1]);
});

it('closes the publicity view without errors when the player leaves the guild', async () => {
  const faults = vi.spyOn(SysLog, 'error');
  await GuildProxy.re.sendGuildExitReqMsg();
  await driver.settle();
  expect([re.guildPublicityState, driver.views().includes('GuildPublicityMainView')]).toEqual([NONE, false]);
  expect(faults).not.toHaveBeenCalled();
});

it('keeps the partner who joins before the player confirms taking part alone', async () => {
  const [guild] = guildsOnServer(player);
  addGuildMember(guild!, player);
  const [other, member] = await Client.enter(player.world, 'b');
  addGuildMember(guild!, member);
  await driver.until(() => re.guildPublicityState === NO_START);
  // Skip the cooldown since the previous invitation.
  player.world.clock.skip(MINUTE);
  await re.sendGuildPublicityTypeChoose(coop);
  await driver.open('GuildPublicityMainView');
  await driver.tap('item2/btnOK');
  await other.send(CmdCode.GuildPublicityCoChoose, { targetId: player.id });
  await driver.until(() => re.hasCoopPlayer());
  const asked = vi.spyOn(re, 'sendGuildPublicityTypeChoose');
  await driver.tap('btnConfirm');
  await driver.sees('GuildPublicityMainView');
  expect([asked.mock.calls, re.guildPublicityState]).toEqual([[], DOING]);
  other.socket.close();
});

it("doesn't apply the invitation cooldown to the next player on the same device", async () => {
  for (const name of ['bela', 'cora']) {
    GameMgr.it.forceExitGame();
    await signUp(driver, name);
    await returnToCity(driver);
    const [next] = player.world.online();
    addGuildMember(guildsOnServer(next!)[0]!, next!);
    await driver.until(() => re.guildPublicityState === NO_START);
    await re.sendGuildPublicityInvite();
    expect(re.hallInfos.map((one) => one.player?.playerId)).toContain(next!.id);
  }
});

it("removes the player's invitation on the next day", async () => {
  const { playerId } = GlobalData.player;
  const waiting = () => re.hallInfos.map((one) => one.player?.playerId);
  expect(waiting()).toContain(playerId);
  player.world.clock.leap(DAY);
  await re.dealOClock();
  expect([waiting().length > 0, waiting().includes(playerId)]).toEqual([true, false]);
});
