import type { Body } from '#protocol/message';
import { CmdItemType, type CmdItemVO } from '#protocol/net';
import { definePlayerState } from '#world/kit/defineState';
import type { Player } from '#world/Player';

const TICKET = 200181;

/** A gift in her bag with a code inside. */
interface CodeGift {
  readonly uuid: string;
  readonly expiration: number;
  /** What it reveals when it is opened. */
  readonly holds: string;
  isOpen: boolean;
}

/** Every gift that she was given, and the codes that she has typed. */
export const codesOf = definePlayerState<{ gifts: CodeGift[]; used: string[] }>('codes', () => ({
  gifts: [],
  used: [],
}));

/** The gifts that have not expired. */
export const codeGiftsOf = (player: Player): CodeGift[] =>
  codesOf(player).gifts.filter(({ expiration }) => expiration > player.world.clock.now());

/** As the bag holds it: the code only when it was revealed. */
export const codeGiftVO = ({ uuid, expiration, holds, isOpen }: CodeGift): Body<CmdItemVO> => ({
  itemRefId: TICKET,
  count: 1,
  itemType: CmdItemType.cdkeyGift,
  ext: JSON.stringify({ uuid, expiration: `${expiration}`, ...(isOpen && { cdkey: holds }) }),
});
