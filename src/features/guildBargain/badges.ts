import { GlobalData } from '#data/player/GlobalData';
import { badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { Second } from '#framework/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import { hasCut } from './BargainRules';
import { GuildBargainGiftRefMgr } from './GuildBargainGiftRefMgr';
import { GuildBargainProxy } from './GuildBargainProxy';

/** As the guild's own screen calls the places for them. */
const BOXES = ['boxGuildBargain1', 'boxGuildBargain2'] as const;

/** Where the badge of a bargain hangs, by its place in the list: no third one has any. */
export const buyBadge = (place: number): string => (BOXES[place] ? guildBargainCtrl.path(BOXES[place], 'imgBuy') : '');

/** She could still help to bring the price down. */
function isWaiting(place: number): boolean {
  const one = GuildBargainProxy.re.activity[place];
  const [goods] = GuildBargainGiftRefMgr.it.getAllRefs();
  if (!one || !goods || one.buy) return false;
  const end = longToNumber(one.startTime) + goods.duration * Second;
  return TimerUtils.serverTime < end && !hasCut(one.info, GlobalData.player.playerId);
}

const {
  GuildBargainActivityInfo,
  GuildBargainActivity,
  GuildBargainActivityBuy,
  GuildBargainActivityBc,
  GuildBargainBuy,
  GuildExit,
} = CmdCode;

export const guildBargainCtrl = badges({
  fnId: eOpenRefId.guildBargain,
  below: () => RPPathMgr.prePath(eOpenRefId.guild),
  on: [
    GuildBargainActivityInfo,
    GuildBargainActivity,
    GuildBargainActivityBuy,
    GuildBargainActivityBc,
    GuildBargainBuy,
    GuildExit,
  ],
  lights: Object.fromEntries(BOXES.map((box, place) => [box, () => ({ imgBuy: isWaiting(place) })])),
});
