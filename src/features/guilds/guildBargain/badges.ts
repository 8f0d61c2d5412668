import { GlobalData } from '#data/player/GlobalData';
import { badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import { hasHaggled } from './BargainRules';
import { bargainEnd } from './GuildBargainGiftRefMgr';
import { GuildBargainProxy } from './GuildBargainProxy';

/** Names of the two stalls in `GuildMainView` that open guild bargains. Also used as keys of their red dots. */
export const BARGAIN_STALLS = ['boxGuildBargain1', 'boxGuildBargain2'] as const;

/** Path of the bargain's red dot for `RPMgr`. Empty from the third bargain on, since the view shows only two. */
export const bargainBadgePath = (place: number): string =>
  BARGAIN_STALLS[place] ? guildBargainBadges.path(BARGAIN_STALLS[place], 'imgBuy') : '';

/** Whether the player can still haggle. `place` is the bargain's index in `GuildBargainProxy.re.activity`. */
function canHaggle(place: number): boolean {
  const one = GuildBargainProxy.re.activity[place];
  if (!one || one.buy) return false;
  return TimerUtils.serverTime < bargainEnd(one) && !hasHaggled(one.info, GlobalData.player.playerId);
}

export const guildBargainBadges = badges({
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
  // Check every second: the server sends no message when a bargain ends.
  everySecond: true,
  lights: Object.fromEntries(BARGAIN_STALLS.map((stall, place) => [stall, () => ({ imgBuy: canHaggle(place) })])),
});
