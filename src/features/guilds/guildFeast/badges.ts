import { ItemUtils } from '#data/item/ItemUtils';
import { CommonName, CommonProxy } from '#data/player/CommonProxy';
import { GlobalData } from '#data/player/GlobalData';
import { badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { CmdGuildFeastStatus } from '#protocol/net';
import { GuildFeastProxy } from './GuildFeastProxy';
import { GuildFeastRefMgr } from './GuildFeastRefMgr';

const { GuildFeastInfo, GuildFeastApply, GuildFeatsVote, GuildFeastDonate, GuildFeastDonateCount, GuildExit } = CmdCode;

const isIn = (stage: CmdGuildFeastStatus): boolean =>
  GlobalData.player.guildId > 0 && GuildFeastProxy.re.getGuildFeastVO().status === stage;

/** Whether the player has votes left, and hasn't voted for all candidates yet. */
function canVote(): boolean {
  if (!isIn(CmdGuildFeastStatus.Guild_Feast_Vote)) return false;
  const { voteTimes = 0, votePlayerIds = [] } = GuildFeastProxy.re.getPlayerInfo() ?? {};
  const candidates = GuildFeastProxy.re.getGuildFeastVO().getVoteInfos();
  return voteTimes < GuildFeastRefMgr.it.getConfigRef().voteNum && votePlayerIds.length < candidates.length;
}

/** Badges (red dots) of the guild feast. While one of them is visible, the guild's badge is visible, too. */
export const RPGuildFeastCtrl = badges({
  fnId: eOpenRefId.guildFeast,
  below: () => RPPathMgr.p2(RPPathMgr.prePath(eOpenRefId.guild), 'Feast'),
  on: [
    GuildFeastInfo,
    GuildFeastApply,
    GuildFeatsVote,
    GuildFeastDonate,
    GuildFeastDonateCount,
    GuildExit,
    CmdCode.PlayerAppendInfoSave,
  ],
  bag: true,
  lights: {
    Apply: () =>
      isIn(CmdGuildFeastStatus.Guild_Feast_Apply) && CommonProxy.re.getIsDayFirst(CommonName.GuildFeastApply),
    Vote: canVote,
    btnDonateReward: () => {
      const mine = GuildFeastProxy.re.getPlayerInfo();
      const isDue = (refId: number, count: number): boolean =>
        !!mine && mine.donateCount >= count && !mine.rewardDonate.includes(refId);
      const rows = GuildFeastRefMgr.it.getFeastDonateRefs();
      return Object.fromEntries(rows.map(({ refId, count }) => [refId, isDue(refId, count)]));
    },
    '': () => {
      const isRaising = isIn(CmdGuildFeastStatus.Guild_Feast_Task);
      const dishes = GuildFeastRefMgr.it.getTaskRefs();
      return Object.fromEntries(
        dishes.map(({ refId, itemId }) => [refId, isRaising && ItemUtils.getResItemNum(itemId) > 0]),
      );
    },
  },
});
