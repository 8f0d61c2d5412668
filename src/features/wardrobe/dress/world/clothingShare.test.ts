import { expect, it } from 'vitest';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { CmdCode } from '#protocol/codes';
import { ChatChannel } from '#protocol/net';
import { BASE_CLOTHES } from '#world/kit/clothes';
import { Client } from '#world/testing/Client';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const game = setUpPlayer();

it('shares an outfit of owned clothes in the chat, at most once a minute', async () => {
  const [other] = await Client.enter(game.world, 'b');
  const share = (clothingRefIds: readonly number[]) =>
    game.client.send(CmdCode.ClothingShare, {
      clothingRefIds: [...clothingRefIds],
      channel: ChatChannel.World,
      bg: 'bg/dress/600001.jpg',
    });
  await expect(share([501012, 506101, 508012])).rejects.toBeDefined();
  const heard = other.next(CmdCode.ChatBc);
  await share(BASE_CLOTHES);
  const { chat } = await heard;
  expect([chat!.sender!.playerId, JSON.parse(chat!.data)]).toEqual([
    game.player.id,
    { type: eGameServerMsgRefId.dressShare, clothingRefIds: BASE_CLOTHES, bg: 'bg/dress/600001.jpg' },
  ]);
  await expect(share(BASE_CLOTHES)).rejects.toBeDefined();
});
