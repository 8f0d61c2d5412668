import { GlobalData } from '#data/player/GlobalData';
import { badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import { hasCut } from './BargainRules';
import { endOf } from './GuildBargainGiftRefMgr';
import { GuildBargainProxy } from './GuildBargainProxy';

/** Controls for bargains in `GuildMainView`. Their names are also part of the badge paths. */
export const STALLS = ['boxGuildBargain1', 'boxGuildBargain2'] as const;

/** Badge path of a bargain by its index in the list; empty from the third bargain on. */
export const buyBadge = (place: number): string =>
  STALLS[place] ? guildBargainCtrl.path(STALLS[place], 'imgBuy') : '';

/** Whether the bargain at this index is still running, and the player has neither haggled nor bought. */
function isWaiting(place: number): boolean {
  const one = GuildBargainProxy.re.activity[place];
  if (!one || one.buy) return false;
  return TimerUtils.serverTime < endOf(one) && !hasCut(one.info, GlobalData.player.playerId);
}

export const guildBargainCtrl = badges({
  fnId: eOpenRefId.guildBargain,
  below: () => RPPathMgr.prePath(eOpenRefId.guild),
  on: [
    CmdCode.GuildBargainActivityInfo,
    CmdCode.GuildBargainActivity,
    CmdCode.GuildBargainActivityBuy,
    CmdCode.GuildBargainActivityBc,
    CmdCode.GuildBargainBuy,
    CmdCode.GuildExit,
  ],
  // The server sends no message when a bargain ends.
  everySecond: true,
  lights: Object.fromEntries(STALLS.map((stall, place) => [stall, () => ({ imgBuy: isWaiting(place) })])),
});
