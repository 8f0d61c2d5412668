import { GlobalData } from '#data/player/GlobalData';
import { badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import { hasCut } from './BargainRules';
import { endOf } from './GuildBargainGiftRefMgr';
import { GuildBargainProxy } from './GuildBargainProxy';

/** As the guild's own screen calls the places for them. */
export const STALLS = ['boxGuildBargain1', 'boxGuildBargain2'] as const;

/** Where the badge of a bargain hangs, by its place in the list: no third one has any. */
export const buyBadge = (place: number): string =>
  STALLS[place] ? guildBargainCtrl.path(STALLS[place], 'imgBuy') : '';

/** She could still help to bring the price down. */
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
  // A bargain ends by itself.
  everySecond: true,
  lights: Object.fromEntries(STALLS.map((stall, place) => [stall, () => ({ imgBuy: isWaiting(place) })])),
});
