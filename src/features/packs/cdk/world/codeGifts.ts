import type { MessageBody } from '#protocol/message';
import { CmdItemType, type CmdItemVO } from '#protocol/net';
import { definePlayerState } from '#world/kit/defineState';
import type { Player } from '#world/Player';

const GIFT_ITEM = 200181;

/** Gift in the player's bag that contains a gift code. */
interface CodeGift {
  readonly uuid: string;
  readonly expiration: number;
  /** Code that is revealed when the player opens the gift. */
  readonly holds: string;
  isOpen: boolean;
}

/** All code gifts that the player has received, and the codes that the player has redeemed. */
export const giftCodeState = definePlayerState<{ gifts: CodeGift[]; used: string[] }>('codes', () => ({
  gifts: [],
  used: [],
}));

/** Gifts with a code that haven't expired yet. Includes gifts that the player has opened. */
export const validCodeGifts = (player: Player): CodeGift[] =>
  giftCodeState(player).gifts.filter(({ expiration }) => expiration > player.world.clock.now());

/** Creates the bag item of a gift. The item contains the code only after the gift was opened. */
export const codeGiftVO = ({ uuid, expiration, holds, isOpen }: CodeGift): MessageBody<CmdItemVO> => ({
  itemRefId: GIFT_ITEM,
  count: 1,
  itemType: CmdItemType.cdkeyGift,
  ext: JSON.stringify({ uuid, expiration: `${expiration}`, ...(isOpen && { cdkey: holds }) }),
});
