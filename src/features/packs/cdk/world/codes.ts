import { randomUUID } from 'node:crypto';
import { sendMail } from '#features/people/email/world/email';
import { CmdCode } from '#protocol/codes';
import { DAY } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { codeGiftVO, giftCodeState, validCodeGifts } from './codeGifts';

const GIFT_LEVEL = 5;
const GIFT_DURATION = 30 * DAY;

/** Rewards by gift code. Each player can redeem a code once, in capital or small letters. */
export const rewardsByCode: Record<string, string> = {
  PLUMSTREET: '1_100002_50,1_200012_1',
  TEATIME: '1_200305_3,1_200118_2',
  梅街开市: '1_200301_1,1_200180_1',
};
/** Gift code that each player gets once, as a gift, after reaching level `GIFT_LEVEL`. */
const FREE_CODE = 'TEATIME';

function giveCodeGift(player: Player): void {
  const { gifts } = giftCodeState(player);
  if (gifts.length > 0 || player.record.level < GIFT_LEVEL) return;
  const expiration = player.world.clock.now() + GIFT_DURATION;
  const gift = { uuid: randomUUID(), expiration, holds: FREE_CODE, isOpen: false };
  gifts.push(gift);
  player.tell(CmdCode.ItemBc, { itemList: [codeGiftVO(gift)] });
}

export const requestHandlers: Handlers = {
  [CmdCode.CdKeyGiftInfo]: (player) => ({
    infos: validCodeGifts(player)
      .filter(({ isOpen }) => isOpen)
      .map(({ uuid, holds }) => ({ uuid, cdkey: holds })),
  }),
  [CmdCode.CdKeyGiftOpen]: (player, { uuid }) => {
    const gift = validCodeGifts(player).find((one) => one.uuid === uuid);
    if (!gift) throw new Refusal('这份礼券已经过期了');
    gift.isOpen = true;
    player.tell(CmdCode.ItemBc, { itemList: [codeGiftVO(gift)] });
    return { info: { uuid, cdkey: gift.holds }, uuid };
  },
  [CmdCode.PlayerUseCdKey]: (player, { cdkey }) => {
    const wanted = cdkey.trim().toUpperCase();
    const code = Object.keys(rewardsByCode).find((one) => one.toUpperCase() === wanted);
    const { used } = giftCodeState(player);
    if (!code) throw new Refusal('没有这个礼品码');
    if (used.includes(code)) throw new Refusal('这个礼品码已经用过了');
    used.push(code);
    sendMail(player, 1, '礼品码兑换成功', '你兑换的礼物到了，快打开看看吧。', rewardsByCode[code]);
    return undefined;
  },
};

export function start(world: World): void {
  world.events.on('entered', giveCodeGift);
  world.events.on('rose', giveCodeGift);
}
