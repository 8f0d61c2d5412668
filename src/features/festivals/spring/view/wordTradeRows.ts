import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import type { Node } from '#engine/Node';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { newestFirst } from '#framework/util/newestFirst';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { ListedPlayer } from '#kit/cell/PersonRow';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import type { Int64 } from '#protocol/wire';
import { SpringProxy, type SpringRecord } from '../SpringProxy';
import { canGiveWord } from '../SpringRules';

/** Gives a word of the festival scrolls to a friend. If it is the player's last copy, only shows a message. */
export async function giveWord(
  control: Node,
  { activity }: SpringRecord,
  to: number,
  itemId: number,
  uid?: string,
): Promise<void> {
  if (canGiveWord(ItemUtils.getResItemNum(itemId)))
    await submit(control, () => SpringProxy.re.sendSpringFestivalScrollsItemGive(activity.activityId, to, itemId, uid));
  else UIHelper.showTips(Language.w250);
}

const formatTradeTime = (time: Int64): string => TimerUtils.format(longToNumber(time), Language.w235);

/** Rows for the history of festival words, newest first: gifts from and to friends, and friends' requests. */
export function wordTradeRows(record: SpringRecord): ListedPlayer[] {
  const { playerId: own } = GlobalData.player;
  const gifts = [...record.friendGiveList, ...record.myGiveList].map((gift) => {
    const isHers = gift.fromId === own;
    const [playerId, name, personality] = isHers
      ? [gift.toId, gift.toPlayerName, gift.toPlayerPersonality]
      : [gift.fromId, gift.fromPlayerName, gift.fromPlayerPersonality];
    const title = `${isHers ? Language.w242 : Language.w240}「${ItemUtils.getItemName(gift.itemId)}」`;
    return {
      time: longToNumber(gift.time),
      row: { playerId, name, personality, title, state: formatTradeTime(gift.time) },
    };
  });
  const wishes = record.askList.map(({ askId, askPlayerName, askPlayerPersonality, isGive, itemId, time, uid }) => {
    const row: ListedPlayer = {
      playerId: askId,
      name: askPlayerName,
      personality: askPlayerPersonality,
      title: `${Language.w241}「${ItemUtils.getItemName(itemId)}」`,
      state: `${formatTradeTime(time)}　${StringUtil.format(Language.springOwned, ItemUtils.getResItemNum(itemId))}`,
      buttons: [
        isGive
          ? { label: Language.springGiven, gray: true, tap: () => {} }
          : { label: Language.w237, tap: (button) => void giveWord(button, record, askId, itemId, uid) },
      ],
    };
    return { time: longToNumber(time), row };
  });
  return newestFirst([...gifts, ...wishes], ({ time }) => time).map(({ row }) => row);
}
