import { GlobalData } from '#data/player/GlobalData';
import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { SpokesmanProxy } from './SpokesmanProxy';
import { SpokesmanCountRefMgr } from './SpokesmanRefs';

const { SpokesmanGlobalRedPackage, SpokesmanGuildRedPackage, SpokesmanInfo, SpokesmanRedPackage } = CmdCode;
const {
  FuncOpenBc,
  GuildExit,
  GuildInfo,
  SpokesmanRedPacketBc,
  SpokesmanRedPacketGet,
  SpokesmanReward,
  SpokesmanWish,
} = CmdCode;

const inOffice = (isLit: (info: SpokesmanProxy['infoVO']) => boolean) => (): boolean =>
  SpokesmanProxy.re.isSpokesman && isLit(SpokesmanProxy.re.infoVO);
/** Creates the condition of a red dot for players other than the spokesman. False while there is no spokesman. */
const others = (isLit: () => boolean) => (): boolean =>
  SpokesmanProxy.re.curVO !== null && !SpokesmanProxy.re.isSpokesman && isLit();

/**
 * Badge controller: the spokesman sees rewards to claim and red packets to send. Other players see red packets to open
 * and the daily worship.
 */
export const spokesmanCtrl = badges({
  fnId: eOpenRefId.spokesman,
  on: [
    SpokesmanInfo,
    SpokesmanRedPackage,
    SpokesmanGuildRedPackage,
    SpokesmanGlobalRedPackage,
    SpokesmanReward,
    SpokesmanWish,
    SpokesmanRedPacketBc,
    SpokesmanRedPacketGet,
    FuncOpenBc,
    GuildInfo,
    GuildExit,
  ],
  lights: {
    reward: inOffice(({ getIsGetReward, serveCount }) =>
      SpokesmanCountRefMgr.it.getAllRefs().some(({ refId, count }) => count <= serveCount && !getIsGetReward(refId)),
    ),
    rp: inOffice(({ dailyRPCount }) => dailyRPCount > 0),
    global: inOffice(({ dailyGlobalCount }) => dailyGlobalCount > 0),
    guild: inOffice(({ dailyGuildCount }) => dailyGuildCount > 0 && GlobalData.player.guildId > 0),
    rp2: others(() => SpokesmanProxy.re.rpNum > 0),
    wish: others(() => !SpokesmanProxy.re.infoVO.wish),
  },
});
