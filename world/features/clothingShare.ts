import { constantRef } from '#data/ref/tables/tables';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { CmdCode } from '#protocol/codes';
import { ChatChannel, ChatType } from '#protocol/net';
import { type Handlers, Refusal } from '../handlers';
import { outfitOf } from '../kit/clothes';
import { habit } from '../kit/habits';
import { checkOutfit } from '../kit/judge';
import { anyone, cardOf, everybody, NEIGHBOURS } from '../kit/people';
import { remember } from '../kit/remember';
import { tableOf } from '../kit/tables';
import type { Player } from '../Player';

const SECOND = 1000;
const HALF_AN_HOUR = 1800 * SECOND;
const PAUSE = Number(tableOf(constantRef).get('SHARE_SOULMATE_AND_CLOTHING_CD')!.value) * SECOND;
const BACKDROP = 'bg/dress/600001.jpg';

const last = remember('clothingShare', () => ({ time: 0 }));

interface Shared {
  readonly clothingRefIds: readonly number[];
  readonly bg: string;
}

/** A line in the chat, which opens her outfit. */
function show(sender: Player, to: Iterable<Player>, channel: ChatChannel, outfit: Shared, time: number): void {
  const { nickname: playerName, playerPersonality, ...card } = cardOf(sender);
  const chat = {
    channel,
    type: ChatType.GameServerMsg,
    msg: `${playerName}今天穿的是这一身`,
    data: JSON.stringify({ type: eGameServerMsgRefId.dressShare, ...outfit }),
    sendTime: time,
    sender: { ...card, playerName, playerPersonality },
  };
  for (const player of to) if (player.isOnline) player.tell(CmdCode.ChatBc, { chat });
}

const street = ({ world, record }: Player): Player[] => everybody(world, record.serverId);

export const handlers: Handlers = {
  [CmdCode.ClothingShare]: (player, { clothingRefIds, channel, bg, friendId }) => {
    const now = player.world.clock.now();
    const own = last(player);
    checkOutfit(player, clothingRefIds);
    if (now < own.time + PAUSE) throw new Refusal('刚刚才分享过，歇一会儿吧');
    if (channel === ChatChannel.Guild) throw new Refusal('还没有加入商会');
    const to = channel === ChatChannel.Private ? [player, anyone(player.world, friendId)] : street(player);
    own.time = now;
    show(player, to, channel, { clothingRefIds, bg }, now);
    return {};
  },
};

// Every half hour a neighbour shows what she wears.
habit('clothingShare', HALF_AN_HOUR * NEIGHBOURS, (neighbour, time) =>
  show(neighbour, street(neighbour), ChatChannel.World, { clothingRefIds: outfitOf(neighbour), bg: BACKDROP }, time),
);
